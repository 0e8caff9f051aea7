#pragma once

#include "boosters/booster_name.h"
#include "engine/base/ordered_map.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Shows how many tokens of each booster the player has, and how many are missing for the next one.
class TokensInfoWindow : public WindowController {
 public:
  struct TokenSettings {
    static void Describe(engine::Type<TokenSettings>& type);

    engine::Ref<engine::Image> bar;
    engine::Ref<engine::Text> text;
  };

  static void Describe(engine::Type<TokensInfoWindow>& type);

 protected:
  void HandleWindowShown() override;

 private:
  engine::OrderedMap<BoosterName, TokenSettings> tokenSettings;
};

}  // namespace Corvane
