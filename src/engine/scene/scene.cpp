#include "engine/scene/scene.h"

#include "engine/base/log.h"

namespace engine {

Scene::Scene(std::string sceneName, bool active) : name(std::move(sceneName)), top(SceneObject::New(name)) {
  top->scene = this;
  top->activeSelf = top->activeInHierarchy = active;
}

Scene::~Scene() = default;

void Scene::End() {
  // Last steps may still make objects here. These never wake, and a few rounds are plenty to tidy them up.
  top->activeInHierarchy = false;
  for (int round = 0; round < 16 && !top->children.empty(); ++round) top->DestroyChildrenNow();
  if (!top->children.empty()) Log::Error("objects of the scene {} make new ones without end while it closes", name);
}

}  // namespace engine
