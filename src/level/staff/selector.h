#pragma once

#include <functional>

#include "engine/describe/listeners.h"
#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

/// A mark on a thing of which the player is to choose one.
class Selector : public engine::Component, public engine::PointerDownHandler {
 public:
  using Callback = std::function<void()>;
  /// What the player is told of a choice.
  enum class Advice { Best, Possible, Fatal };

  static void Describe(engine::Type<Selector>& type);

  bool IsSelectable() const { return isSelectable; }
  /// What is best is green, and what would lose the level has a warning. All else has no frame, so that none means two
  /// things.
  void SetSelectable(bool value, Advice advice = Advice::Best);

  void OnPointerDown(engine::PointerEvent&) override;

  Callback onSelected;  ///< Of whoever asks the player to choose.
  engine::Listeners<bool> onSelectionChangd;

 private:
  engine::Ref<engine::SceneObject> greenSelector, openSelector, fatalSelector;
  bool isSelectable = false;
};

}  // namespace Corvane
