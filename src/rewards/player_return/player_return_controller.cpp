/*
 * Runs the welcome for returning players as a cycle of two stages, with baseRewardConfirmed
 * telling which one is running. PostLoad measures the absence before the saved time is renewed.
 * Once enough days have passed, GetReward offers the present, and OnRewardConfirmed pays it and
 * starts the counting of wins. With enough wins the same two calls hand out the chest and close
 * the cycle. Each change of stage is saved and announced by an event.
 */
#include "rewards/player_return/player_return_controller.h"

#include <algorithm>
#include <chrono>

#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "events/meta_events.h"
#include "events/window_events.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "values/time_delta.h"
#include "values/xml_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

using enum ReturnedPlayerType;

static const PlayerReturnInfo& Info() { return ConfsController::Instance()->playerReturn; }

// What is saved

void PlayerReturn::State::Load(pugi::xml_node node) {
  // A save without this attribute counts as a first time, which spares the player the additional
  // days in MissingTime; a state never loaded starts with false.
  isFirstTime = XmlUtils::GetAttrValue(node, "is_first_time", true);
  const int type = XmlUtils::GetAttrValue(node, "player_type", 0);
  // Only 1 to 3 pass; 0, 4 or 9 become None. Ghost is kept apart in isGhost and has no entry among
  // the players.
  playerType = type > int(None) && type < int(Ghost) ? ReturnedPlayerType(type) : None;
  lastSessionTime = XmlUtils::GetAttrValue(node, "last_session_time", engine::LocalNow());
  // Whoever the chest is for is needed to fill it.
  baseRewardConfirmed = playerType != None && XmlUtils::GetAttrValue(node, "base_reward_confirmed", false);
  wins = std::max(0, XmlUtils::GetAttrValue(node, "wins", 0));
  shownWins = XmlUtils::GetAttrValue(node, "shown_wins", -1);
  isGhost = XmlUtils::GetAttrValue(node, "is_ghost", false);
}

void PlayerReturn::State::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "is_first_time", isFirstTime);
  XmlUtils::AddAttrValue(element, "player_type", int(playerType));
  XmlUtils::AddAttrValue(element, "last_session_time", lastSessionTime);
  XmlUtils::AddAttrValue(element, "base_reward_confirmed", baseRewardConfirmed);
  XmlUtils::AddAttrValue(element, "wins", wins);
  XmlUtils::AddAttrValue(element, "shown_wins", shownWins);
  XmlUtils::AddAttrValue(element, "is_ghost", isGhost);
}

void PlayerReturnController::Init() {
  EventManager::Subscribe(this, &PlayerReturnController::OnLevelPrepare);
  EventManager::Subscribe(this, &PlayerReturnController::OnLevelEnd);
  EventManager::Subscribe(this, &PlayerReturnController::OnProgressWindowClosed);
}

void PlayerReturnController::PostLoad() {
  // Must come before the saved time is renewed below, because DaysPassed counts from this copy for
  // the rest of the run.
  lastSessionTime = state.lastSessionTime;
  lastCompletedLevelInPreviousGameSession = ProgressController::Instance()->LastHotelLevelCompletedCount();
  // None has to be ruled out before MissingTime, which looks up the type's entry. With 7 missing
  // days and 30 for the ghost, 37 days away make a ghost, and the flag stays until the chest is
  // paid.
  const ReturnedPlayerType type = PlayerType();
  if (type != None && type != Bustler && !InProgress() && DaysPassed() >= MissingTime() + Info().ghost.missingTime)
    state.isGhost = true;
  // Who leaves again before the present is taken is still welcome next time.
  if (InProgress() || !IsRewardAwailable()) state.lastSessionTime = engine::LocalNow();
  Owner.Save();
}

// Who comes back

bool PlayerReturnController::IsLocked() { return ConfsController::Instance()->IsLocked("PlayerReturn"); }

const ReturnedPlayerInfo& PlayerReturnController::InfoOf(ReturnedPlayerType type) const {
  return Info().players.At(engine::EnumName(type));
}

// Tries the furthest type first, so a player past the first levels of Bustler and Unstable but
// short of Mysterio's is Unstable.
ReturnedPlayerType PlayerReturnController::PlayerType() const {
  const LevelId level = ProgressController::Instance()->LevelId();
  for (ReturnedPlayerType type : {Mysterio, Unstable, Bustler})
    if (level >= InfoOf(type).firstLevel) return type;
  return None;
}

// Part days are cut off: 47 hours are 1 day.
int PlayerReturnController::DaysPassed() const {
  return int(std::chrono::duration_cast<std::chrono::days>(engine::LocalNow() - lastSessionTime).count());
}

int PlayerReturnController::MissingTime() const {
  return InfoOf(PlayerType()).missingTime + (IsFirstTime() ? 0 : Info().additionalMissingTime);
}

// The rewards

bool PlayerReturnController::IsRewardAwailable() const {
  // Who has only now come far enough in the first hotel was nobody to miss before.
  const LevelId here = ProgressController::Instance()->LevelId(), first = InfoOf(Bustler).firstLevel;
  // If Bustler begins at level 10 and this run began with 8 completed, nothing is due in that
  // hotel, even once the player passes level 10.
  if (here.region == first.region && here.location == first.location &&
      lastCompletedLevelInPreviousGameSession < first.level)
    return false;
  if (PlayerType() == None) return false;
  return InProgress() ? Wins() >= WinsForMainReward : DaysPassed() >= MissingTime();
}

// The bundle is a copy, so additions leave the configuration alone, and it is kept until paid, so
// everybody who asks shares it. The chest goes by the type stored at the start, even if the player
// has since reached another.
std::shared_ptr<RewardContent> PlayerReturnController::GetReward() {
  if (reward) return reward;
  const ReturnedPlayerInfo& info = IsGhost() ? Info().ghost : InfoOf(InProgress() ? state.playerType : PlayerType());
  return reward = std::make_shared<RewardContent>(InProgress() ? info.mainReward : info.baseReward);
}

// Pays before flipping the stage, since GetReward chooses by it, and drops the bundle so that the
// next stage makes its own. Call it once for each reward that is due; it does not check that
// itself.
void PlayerReturnController::OnRewardConfirmed() {
  GetReward()->ApplyReward({"player_return"});
  reward = nullptr;
  lastSessionTime = state.lastSessionTime = engine::LocalNow();
  state.baseRewardConfirmed = !state.baseRewardConfirmed;
  if (InProgress()) {
    state.playerType = PlayerType();
    state.isFirstTime = false;
    EventManager::Fire(PlayerReturn_Start{});
  } else {
    state.wins = state.shownWins = 0;
    state.isGhost = false;
    EventManager::Fire(PlayerReturn_Finish{});
  }
  Owner.Save();
}

// Moves both times back, so 24 hours count as one more day in this run and in the save.
void PlayerReturnController::PlusTime(float hours) {
  const engine::Ticks span = TimeDelta::FromHours(hours).Span();
  state.lastSessionTime -= span;
  lastSessionTime -= span;
  Owner.Save();
}

void PlayerReturnController::OnLevelPrepare(const Level_Prepare&) {
  EventManager::Fire(Menu_ShowReturnProgress{false});
}

void PlayerReturnController::OnLevelEnd(const Level_End& event) {
  // Wins are not capped; a fourth keeps the chest due.
  if (!event.Win || !InProgress() || IsLocked()) return;
  ++state.wins;
  EventManager::Fire(Menu_ShowReturnProgress{true});
  Owner.Save();
}

void PlayerReturnController::OnProgressWindowClosed(const Window_Hide& event) {
  if (event.Window && event.Window->Type == WindowType::PlayerReturnProgressWindow) state.shownWins = state.wins;
}

}  // namespace Corvane
