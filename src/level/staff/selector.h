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
  void SetSelectable(bool value);

  void OnPointerDown(engine::PointerEvent&) override;

  Callback onSelected;  ///< Of whoever asks the player to choose.
  engine::Listeners<bool> onSelectionChangd;

 private:
  engine::Ref<engine::SceneObject> greenSelector, redSelector;  ///< Seen while it can be chosen, or cannot.
  bool isSelectable = false;
};

}  // namespace Corvane
