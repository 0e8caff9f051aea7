#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/scene/scene_object.h"

namespace engine {

/// A loaded scene: a name and the objects at its root.
class Scene {
 public:
  /// An inactive scene only keeps things; none of them takes a step.
  Scene(std::string name, bool active);
  ~Scene();

  const std::string& Name() const { return name; }
  std::span<const std::unique_ptr<SceneObject>> Roots() const { return top->Children(); }

 private:
  friend class SceneObject;
  friend class Scenes;

  /// Destroys all its objects, also those that their last steps still make.
  void End();

  std::string name;
  std::unique_ptr<SceneObject> top;  ///< The invisible parent of the roots.
};

}  // namespace engine
