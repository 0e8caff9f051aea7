#pragma once

#include "engine/describe/operation.h"
#include "engine/ui/selectable.h"

namespace engine {

/// A switch that each click turns over.
class Toggle : public Selectable, public PointerClickHandler {
 public:
  static void Describe(Type<Toggle>& type);

  bool IsOn() const { return isOn; }
  void SetOn(bool value) { SetOn(value, Notify::Yes); }
  void SetOn(bool value, Notify notify);

  Signal<bool> changed;

  void OnActivate() override { Show(); }
  void OnPointerClick(PointerEvent& event) override;

 private:
  void Show();

  bool isOn = false;
  Ref<SceneObject> on, off;  ///< Active in one of the states only.
};

}  // namespace engine
