#include "menu/prompts/vote_us_controller.h"

#include "configuration/build_configs_settings.h"
#include "configuration/confs_controller.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

/// After a no, so many levels are won before the next request.
static constexpr int winsBetweenRequests = 15;

/// Who has come so far has seen enough of the game to be asked at any level.
static bool IsFarAlong() {
  const LevelId level = ProgressController::Instance()->LevelId();
  return level.region == 1 && level.location == 2 && level.level >= 80;
}

bool VoteUsController::IsVoteRequired() const {
  return IsCampaign() && !state.isVoter && !state.isOfferedOnLevel &&
         state.levelsPlayedSinceVoteOffered >= winsBetweenRequests && IsConnected() &&
         (ConfsController::Instance()->IsOnRateUsLevel() || state.isUpdated || IsFarAlong());
}

void VoteUsController::SetOfferedOnLevel(bool value) {
  state.levelsPlayedSinceVoteOffered = 0;
  PromptController::SetOfferedOnLevel(value);
}

void VoteUsController::ShowVoteUsActivity() {
  state.isVoter = true;
  ChangeState();
  BuildConfigsSettings::OpenVote();
}

void VoteUsController::HandleLevelEnd(const Level_End& end) {
  if (end.Win) ++state.levelsPlayedSinceVoteOffered;
  PromptController::HandleLevelEnd(end);
}

}  // namespace Corvane
