/*
 * Leads one win streak at a time from its start to its reward, and saves at the turning points.
 * The loading screen tells when to compare the streak with where the player is; the preparation
 * and end of a level give out golden orders and decide on a win or a loss. Leaving the streak's
 * location makes it inactive, and coming back resumes it. An ended streak keeps its configuration
 * until the reward is applied, and no other can begin before that.
 */
#include "streak/win_streak_controller.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "level/flow/level_controller.h"
#include "menu/level_starter.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "streak/golden_orders_logic.h"
#include "tutor/lesson.h"
#include "tutor/tutors.h"

namespace Corvane {

using engine::UtcTime;

static const LevelId& PlayersLevel() { return ProgressController::Instance()->LevelId(); }

WinStreakController::WinStreakController(GameState& owner)
    : StateController(owner), goldenOrders(std::make_unique<GoldenOrdersLogic>()) {}
// Defined here because the unique_ptr needs the complete GoldenOrdersLogic to destroy it.
WinStreakController::~WinStreakController() = default;

void WinStreakController::Init() {
  EventManager::Subscribe(this, &WinStreakController::HandleLevelPrepare);
  EventManager::Subscribe(this, &WinStreakController::HandleLoading);
}

void WinStreakController::PostLoad() {
  // A level that the program did not see to its end is a lost one.
  if (std::exchange(state.levelInProgress, false)) HandleStreakEnd(StreakState::Lose);
}

// What there is

const WinStreakConfig* WinStreakController::ActiveStreakConfig() const {
  // An ended streak is given here too, since only the inactive state hides it.
  return CurrentState() == StreakState::Inactive ? nullptr : state.activeStreakConfig.get();
}

const WinStreakConfig* WinStreakController::EndedStreakConfig() const {
  return IsRewardAvailable() ? state.activeStreakConfig.get() : nullptr;
}

std::shared_ptr<RewardContent> WinStreakController::EndedStreakReward() const {
  if (!EndedStreakConfig()) return nullptr;
  WinStreakConfig& config = *state.activeStreakConfig;
  // The pointer shares ownership of the whole configuration while it points to one reward in it,
  // so the reward outlives ResetStreak. Running out of time brings the same reward as losing.
  return {state.activeStreakConfig, CurrentState() == StreakState::Win ? &config.winReward : &config.loseReward};
}

const WinStreakConfig* WinStreakController::AvailableToStartStreakConfig() const {
  // The last level must have been won, and no streak may be stored, not even an inactive one or
  // one whose reward is unclaimed.
  if (!state.streakStartAvailableOnLevel || state.activeStreakConfig) return nullptr;
  const LevelId& level = PlayersLevel();
  const LocationInfo* location = ConfsController::Instance()->TryGetLocationInfo(level.region, level.location);
  if (!location) return nullptr;
  // The start level must match exactly: a streak from level 5 is not offered at level 6.
  const auto config = std::ranges::find(location->winStreakConfigs, level.level, &WinStreakConfig::startLevel);
  return config == location->winStreakConfigs.end() ? nullptr : &*config;
}

UtcTime WinStreakController::StreakEndDate() const {
  if (!state.activeStreakConfig) return {};
  return state.streakStartDate + std::chrono::minutes(state.activeStreakConfig->timeMinutes);
}

TimeDelta WinStreakController::StreakTimeLeft() const {
  // A date already passed gives zero and not a negative time.
  return TimeDelta::FromSpan(std::max(engine::Ticks(), StreakEndDate() - engine::UtcNow()));
}

bool WinStreakController::IsMilestoneLevel() const {
  return state.activeStreakConfig && state.activeStreakConfig->IsMilestoneLevel(PlayersLevel().level);
}

bool WinStreakController::IsOnStartedStreakLocation() const {
  const LevelId &now = PlayersLevel(), &start = state.streakStartLevel;
  return now.region == start.region && now.location == start.location;
}

// Beginning

void WinStreakController::StartStreak() {
  const WinStreakConfig* config = AvailableToStartStreakConfig();
  if (!config) return;
  // A copy, so the running streak does not depend on the location's list any more.
  state.activeStreakConfig = std::make_shared<WinStreakConfig>(*config);
  state.streakStartLevel = PlayersLevel();
  state.streakStartDate = engine::UtcNow();
  state.currentStreakState = StreakState::InProgress;
  state.streakStartAvailableOnLevel = false;
  // Fired when the state is complete, so that listeners already find the streak running.
  EventManager::Fire(StartEvent{});
  AnalyticsController::WinStreakStarted();
  Owner.Save();
}

void WinStreakController::HandleLoading(const LoadingScreenAction& event) {
  if (event.Subj != LoadingScreenAction::Subject::Shown) return;
  if (CurrentState() > StreakState::Inactive && !state.activeStreakConfig)
    engine::Log::Error("Active streak config == null, but winStreak state is {}!", engine::EnumName(CurrentState()));
  // What is left of one that nobody can finish would keep the next one from beginning.
  const bool canEnd = IsRewardAvailable() || !state.streakStartLevel.IsUnknown();
  if (!state.activeStreakConfig || !canEnd) ResetStreak();
  // Comes before the check of the level, which looks only at a streak in progress: one that is
  // resumed here can be won at once.
  FollowPlayer();
  CheckWinStreakEndByLevel();
}

// Results such as Win or Lose are left alone wherever the player goes. An inactive streak does not
// run out, but its start date stays, so the time away counts once it is resumed.
void WinStreakController::FollowPlayer() {
  if (IsOnStartedStreakLocation()) {
    if (CurrentState() == StreakState::Inactive) state.currentStreakState = StreakState::InProgress;
  } else if (CurrentState() == StreakState::InProgress) {
    state.currentStreakState = StreakState::Inactive;
  }
}

// Ending

void WinStreakController::CheckWinStreakEndByLevel() {
  if (CurrentState() != StreakState::InProgress) return;
  // The configuration knows its end only as a level number, so region and location are those of
  // the start.
  const LevelId end{state.streakStartLevel.region, state.streakStartLevel.location, state.activeStreakConfig->endLevel};
  if (PlayersLevel() >= end) HandleStreakEnd(StreakState::Win);
}

void WinStreakController::CheckWinStreakEndByTime() {
  if (CurrentState() != StreakState::InProgress) return;
  // Nobody gains time by setting the clock back.
  state.streakStartDate = std::min(state.streakStartDate, engine::UtcNow());
  // At the exact end date the streak still runs.
  if (engine::UtcNow() <= StreakEndDate()) return;
  // Not between the player's wish to play and the level.
  const LevelStarter* starter = LevelStarter::Instance();
  // While the starter has PlayWindowConfirm set the streak stays in progress, and a later call can
  // end it.
  if (!starter || !starter->PlayWindowConfirm) HandleStreakEnd(StreakState::TimeOver);
}

void WinStreakController::HandleStreakEnd(StreakState result) {
  using Parameter = AnalyticsUtils::Parameter;
  // Without a known start level there is no streak, so nothing is set, fired or saved.
  if (state.streakStartLevel.IsUnknown()) return;
  // The configuration and start level are kept, because the reward is still to be claimed from
  // them.
  state.currentStreakState = result;
  EventManager::Fire(EndEvent{});
  AnalyticsController::WinStreakEnd({{Parameter::WinStreakResult, result == StreakState::Win    ? "win"
                                                                  : result == StreakState::Lose ? "loss"
                                                                                                : "end"}});
  Owner.Save();
}

// The reset after the reward drops the configuration, so a second call finds no reward and does
// nothing.
void WinStreakController::ApplyEndedStreakReward() {
  const std::shared_ptr<RewardContent> reward = EndedStreakReward();
  if (!reward) return;
  reward->ApplyReward({AnalyticsUtils::Source::WinStreakPresent});
  ResetStreak();
  Owner.Save();
}

// Leaves streakStartAvailableOnLevel as it is, so the next streak can begin right after the reward
// if the last level was won.
void WinStreakController::ResetStreak() {
  state.streakStartLevel = LevelId::Unknown;
  state.activeStreakConfig = nullptr;
  state.streakStartDate = {};
  state.currentStreakState = StreakState::Inactive;
}

// Levels

void WinStreakController::HandleLevelPrepare(const Level_Prepare&) {
  // Last of all who hear of the level's end.
  EventManager::Subscribe(this, &WinStreakController::HandleLevelEnd);
  // The level's end is listened to by now, because a win in any location can make a new streak
  // available.
  if (!IsOnStartedStreakLocation()) return;
  // Saved at once, so that PostLoad can tell if the program stopped in the middle of the level.
  state.levelInProgress = true;
  Owner.Save();
  if (CurrentState() != StreakState::InProgress) return;
  // Orders are watched for the lesson only until the player has completed it once.
  if (!state.levelTutorShown) {
    EventManager::Subscribe(this, &WinStreakController::OnOrderStateChange);
    EventManager::Subscribe(this, &WinStreakController::OnOrderLockChange);
    if (LevelController* level = LevelController::Instance()) level->Start(Tutors::WinStreakLevelStartedTutor());
  }
  // The count is set before the subscriptions, so the first order of the level already meets the
  // new number.
  goldenOrders->Reset(state.activeStreakConfig->GetOrdersCount(PlayersLevel().level));
  EventManager::Subscribe(this, goldenOrders.get(), &GoldenOrdersLogic::HandleOrderAssigned);
  EventManager::Subscribe(this, goldenOrders.get(), &GoldenOrdersLogic::TellPay);
}

void WinStreakController::HandleLevelEnd(const Level_End& event) {
  // A lost level takes back the chance that an earlier win gave.
  state.streakStartAvailableOnLevel = event.Win;
  EventManager::Unsubscribe(this, &WinStreakController::HandleLevelEnd);
  EventManager::Unsubscribe(goldenOrders.get(), &GoldenOrdersLogic::HandleOrderAssigned);
  EventManager::Unsubscribe(goldenOrders.get(), &GoldenOrdersLogic::TellPay);
  ForgetTutor();
  if (IsOnStartedStreakLocation()) {
    if (CurrentState() == StreakState::InProgress) AnalyticsController::WinStreakLevel();
    ApplyLevelEnd(event.Win);
  }
  state.levelInProgress = false;
  Owner.Save();
}

void WinStreakController::ApplyLevelEnd(bool win) {
  if (!win) return HandleStreakEnd(StreakState::Lose);
  if (CurrentState() == StreakState::Inactive) return;
  // Given before the check below, so the level that completes the streak still brings its own
  // reward.
  if (const RewardContent* reward = state.activeStreakConfig->TryGetLevelReward(PlayersLevel().level))
    reward->ApplyReward({AnalyticsUtils::Source::WinStreakLevelReward});
  CheckWinStreakEndByLevel();
}

// The first golden order

void WinStreakController::ShowFirstGoldenOrderTutor(const std::shared_ptr<Order>& order) {
  // The order must be golden, servable and unlocked at once. Either a change of state or one of
  // the lock can complete this, which is why HandleLevelPrepare listens to both.
  if (!order->IsGolden() || order->GetState() != Order::State::SERVABLE || order->IsLocked()) return;
  if (Lesson::IsUnderWay()) return;  // A later one will do, in this level or the next.
  // Stops listening before the lesson starts, so a second golden order does not start another one.
  ForgetTutor();
  if (LevelController* level = LevelController::Instance()) level->Start(TeachGoldenOrder(order));
}

void WinStreakController::ForgetTutor() {
  EventManager::Unsubscribe(this, &WinStreakController::OnOrderStateChange);
  EventManager::Unsubscribe(this, &WinStreakController::OnOrderLockChange);
}

// Takes the order by value, so it lives as long as the routine does.
engine::Routine WinStreakController::TeachGoldenOrder(std::shared_ptr<Order> order) {
  co_await Tutors::GoldenOrderTutor(order);
  // The controller is looked up anew, since it may have gone or been replaced during the lesson.
  WinStreakController* streak = Instance();
  // Unless the order was completed the lesson does not count, and the next level of the streak
  // listens for a golden order again.
  if (!streak || order->GetState() != Order::State::COMPLETE) co_return;
  streak->state.levelTutorShown = true;
  streak->Owner.Save();
}

// For testers

void WinStreakController::PlusTime(float hours) {
  if (!state.activeStreakConfig || !GeneralConfigs::IsCheater()) return;
  // Moves the start back, so the end comes nearer: with 5 hours left, an argument of 2 leaves 3.
  state.streakStartDate -= TimeDelta::FromHours(hours).Span();
  Owner.Save();
}

void WinStreakController::SetStreakStartAvailableDebug() {
  // Lifts only the condition of a won level; the start level must still match and no streak may be
  // stored.
  if (GeneralConfigs::IsCheater() && CurrentState() == StreakState::Inactive) state.streakStartAvailableOnLevel = true;
}

}  // namespace Corvane
