#pragma once

#include "menu/prompts/prompt_controller.h"
#include "menu/prompts/prompt_states.h"

namespace Corvane {

/// Knows when to ask the player to vote for the game, which is possible while the campaign "vote_us" is on.
class VoteUsController : public PromptController<VoteUsState> {
 public:
  using PromptController::PromptController;

  bool IsVoteRequired() const;
  void SetOfferedOnLevel(bool value) override;
  /// Opens the page where players vote. Who has been there is not asked again.
  void ShowVoteUsActivity();

  std::string debugName() const override { return "VoteUsController"; }

 private:
  void HandleLevelEnd(const Level_End& end) override;
};

}  // namespace Corvane
