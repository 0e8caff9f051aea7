#pragma once

#include "menu/prompts/prompt_controller.h"
#include "menu/prompts/prompt_states.h"

namespace Corvane {

/// Knows when to ask the player to rate the game.
class RateUsController : public PromptController<RateUsState> {
 public:
  using PromptController::PromptController;

  bool IsRateRequired() const;
  /// Opens the page where the game is rated. Who has been there is not asked again.
  void ShowRateUsActivity();

  std::string debugName() const override { return "RateUsController"; }
};

}  // namespace Corvane
