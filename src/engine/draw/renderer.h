#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/single.h"
#include "engine/draw/painter.h"

namespace engine {

class Camera;
class Component;
class Renderable;
class SortingGroup;
class SpriteMask;

/// The one place that draws a frame: what each camera sees, one after the other, then the interface over it. It knows
/// what there is to draw in every run, and begins with graphics only when a frame is wanted.
class Renderer : public Single<Renderer> {
 public:
  Renderer();
  ~Renderer();

  /// Draws a frame; the window shows it afterwards.
  void Draw();
  /// Draws a frame, and gives back the picture.
  Picture Shot();

  /// Draws after all cameras, over the whole screen.
  using Overlay = std::function<void(Painter&)>;
  void SetOverlay(Overlay value) { overlay = std::move(value); }

  /// Draws what a camera sees into a target, also when the camera is not at work. Without a background it draws over
  /// what is there. The replacement is used for everything, in place of its own material.
  void DrawInto(Target& target, const Camera& camera, const Color* background, const Material* replacement = nullptr);

  /// Made, with the graphics context, when it is first asked for.
  engine::Painter& Painter();

  const std::vector<Camera*>& Cameras();

  void Add(Renderable& one);
  void Remove(Renderable& one);
  void Add(SpriteMask& mask) { masks.push_back(&mask); }
  void Remove(SpriteMask& mask) { std::erase(masks, &mask); }
  void Add(Camera& camera) { cameras.push_back(&camera); }
  void Remove(Camera& camera) { std::erase(cameras, &camera); }

 private:
  /// A renderable, or a group with all that is in it.
  struct Item {
    const Component* component;
    Renderable* renderable;
    int layer, order;
    float distance;
    std::vector<Item>* inner;
  };
  struct Group {
    const SortingGroup* group;
    std::vector<Item> items;
  };

  void DrawWorld(const Camera& camera, const Rect& pixels);
  void Collect(const Camera& camera, const Rect& view);
  std::vector<Item>& ItemsAround(const SceneObject& object, bool& inGroup);
  void DrawItems(std::vector<Item>& items);

  std::vector<Renderable*> renderables;
  std::vector<SpriteMask*> masks;
  std::vector<Camera*> cameras;
  Overlay overlay;

  std::vector<Item> items;
  std::vector<std::unique_ptr<Group>> groups;  ///< Kept from frame to frame for their memory.
  size_t groupsInUse = 0;
  std::unique_ptr<engine::Painter> painter;
};

}  // namespace engine
