#pragma once

#include "engine/time/routine.h"
#include "level/orders/order.h"
#include "save/state_controller.h"
#include "streak/win_streak_state.h"
#include "values/time_delta.h"

namespace Corvane {

class GoldenOrdersLogic;
struct Level_End;
struct Level_Prepare;
struct LoadingScreenAction;

/// A timed event of wins in a row, which some levels begin. While it runs each win is rewarded, and some orders turn
/// golden. It ends with a lost level, with its time, or at its last level, and a chest waits in the end.
class WinStreakController : public StateController<WinStreakController> {
 public:
  struct StartEvent {};
  struct EndEvent {};

  explicit WinStreakController(GameState& owner);
  ~WinStreakController() override;

  StreakState CurrentState() const { return state.currentStreakState; }
  /// It has ended, and its chest waits.
  bool IsRewardAvailable() const { return state.currentStreakState >= StreakState::TimeOver; }
  /// That of the streak that runs or has ended; null when there is none.
  const WinStreakConfig* ActiveStreakConfig() const;
  const WinStreakConfig* EndedStreakConfig() const;
  /// What is in the chest of the ended streak; null when there is none. What somebody adds to it is paid, too.
  std::shared_ptr<RewardContent> EndedStreakReward() const;
  /// What the player's level offers after a win; null when it offers nothing.
  const WinStreakConfig* AvailableToStartStreakConfig() const;
  bool IsStreakStartAvailable() const { return AvailableToStartStreakConfig() != nullptr; }
  /// 1970 without a streak.
  engine::UtcTime StreakEndDate() const;
  TimeDelta StreakTimeLeft() const;
  /// The player stands at one of its milestones.
  bool IsMilestoneLevel() const;

  void StartStreak();
  /// Pays what is in the chest of the ended streak. The next one can begin then.
  void ApplyEndedStreakReward();

  // For testers

  void SetStreakStartAvailableDebug();

  void Init() override;
  void Load(pugi::xml_node node) override { state.Load(node); }
  void PostLoad() override;
  void PlusTime(float hours) override;
  void Save(pugi::xml_node element) override { state.Save(element); }
  void Update() override { CheckWinStreakEndByTime(); }

 private:
  bool IsOnStartedStreakLocation() const;
  /// It pauses while the player is on another location.
  void FollowPlayer();
  void CheckWinStreakEndByLevel();
  void CheckWinStreakEndByTime();
  void HandleStreakEnd(StreakState result);
  void ApplyLevelEnd(bool win);
  void ResetStreak();

  void HandleLoading(const LoadingScreenAction& event);
  void HandleLevelPrepare(const Level_Prepare&);
  void HandleLevelEnd(const Level_End& event);

  void OnOrderStateChange(const Order::StateChange& event) { ShowFirstGoldenOrderTutor(event.order); }
  void OnOrderLockChange(const Order::LockChange& event) { ShowFirstGoldenOrderTutor(event.order); }
  void ShowFirstGoldenOrderTutor(const std::shared_ptr<Order>& order);
  void ForgetTutor();
  /// May outlive the controller.
  static engine::Routine TeachGoldenOrder(std::shared_ptr<Order> order);

  WinStreakState state;
  const std::unique_ptr<GoldenOrdersLogic> goldenOrders;
};

}  // namespace Corvane
