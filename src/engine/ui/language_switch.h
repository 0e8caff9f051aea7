#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace engine {

/// A click on its object changes the language of the game.
class LanguageSwitch : public Component, public PointerClickHandler {
 public:
  static void Describe(Type<LanguageSwitch>& type);

  std::string language;  ///< By code or name.

  void OnPointerClick(PointerEvent& event) override;
};

}  // namespace engine
