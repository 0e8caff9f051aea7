#pragma once

#include <utility>

#include "engine/base/enum_names.h"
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

template <>
struct engine::EnumNames<Corvane::ButtonSoundClicker::Clicks> {
  using enum Corvane::ButtonSoundClicker::Clicks;
  static constexpr std::pair<const char*, Corvane::ButtonSoundClicker::Clicks> names[] = {
      {"CommonButtonTap", CommonButtonTap}, {"AcceptButtonTap", AcceptButtonTap}, {"CancelButtonTap", CancelButtonTap}};
};
