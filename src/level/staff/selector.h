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

  static void Describe(engine::Type<Selector>& type);

  bool IsSelectable() const { return isSelectable; }
  /// An arrow points at what is best.
  void SetSelectable(bool value, bool isBest = true);

  void OnPointerDown(engine::PointerEvent&) override;

  Callback onSelected;  ///< Of whoever asks the player to choose.
  engine::Listeners<bool> onSelectionChangd;

 private:
  engine::Ref<engine::SceneObject> greenSelector, redSelector;  ///< Seen while it can be chosen, or cannot.
  engine::Ref<engine::SceneObject> arrow;
  bool isSelectable = false;
};

}  // namespace Corvane
