#pragma once

#include <list>
#include <vector>

#include "engine/describe/type.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
class Sprite;
class Template;
}  // namespace engine

namespace Corvane {

class Interactable;

/// Shows what a servant will do: each task has a marker, with its number if that has a label.
class TaskMarkers {
 public:
  static void Describe(engine::Type<TaskMarkers>& type);

  /// In this order. `wobble` is the task that was tapped just now.
  void Show(const std::list<engine::Ref<Interactable>>& tasks, const Interactable* wobble);
  /// There are enough.
  void Shake() const;

 private:
  /// The display that they hang in may be there later than the queue.
  void Make(size_t count);

  engine::Template* markerTemplate = nullptr;
  std::vector<const engine::Sprite*> specialSprites;  ///< Pictures of the markers, by their place.
  std::vector<engine::Ref<engine::SceneObject>> markers;
};

}  // namespace Corvane
