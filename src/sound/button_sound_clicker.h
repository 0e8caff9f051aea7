#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Makes the button on its object heard.
class ButtonSoundClicker : public engine::Component {
 public:
  enum class Clicks { CommonButtonTap, AcceptButtonTap, CancelButtonTap };

  static void Describe(engine::Type<ButtonSoundClicker>& type);
  void OnStart() override;

 private:
  void OnClick();

  Clicks sound = Clicks::CommonButtonTap;
};

}  // namespace Corvane
