#pragma once

#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace Corvane {

/// A button that shows whether something is on, by tinting a picture, by showing another one over it, or by changing
/// the sprite, or by its clips "on" and "off". What a click does is up to those that derive from it.
class ToggleButton : public engine::Component {
 public:
  static void Describe(engine::Type<ToggleButton>& type);

  bool IsOn() const { return isOn; }
  void SetIsOn(bool value);

  void OnStart() override;

 protected:
  engine::Ref<engine::Button> button;

 private:
  void Redraw();

  engine::Ref<engine::Image> on, off;
  engine::Color offColor{0.7264151f, 0.7264151f, 0.7264151f, 1};
  engine::Ref<engine::Image> spriteSwapTarget;
  const engine::Sprite* onSprite = nullptr;
  const engine::Sprite* offSprite = nullptr;
  bool isOn = false;
};

}  // namespace Corvane
