#pragma once

#include <functional>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Warns a player who is about to give up a win streak.
class StreakLoseConfirmWindow : public WindowController {
 public:
  static void Describe(engine::Type<StreakLoseConfirmWindow>& type);

  /// Goes on at once when no streak runs, else once the player has agreed to lose it. `occasion` chooses the words.
  static void Ask(const std::string& occasion, std::function<void()> goOn);

 protected:
  void Init() override;
  void HandleWindowShown() override;

 private:
  void OnGiveUpClick();

  engine::Ref<engine::Button> giveUpButton;
  engine::Ref<engine::Image> rewardImage;
  engine::Ref<engine::Text> words, stayLabel;
  std::function<void()> confirmed;
};

}  // namespace Corvane
