#pragma once

#include <memory>

#include "engine/time/date_time.h"
#include "rewards/player_return/player_return_info.h"
#include "save/state_controller.h"

namespace Corvane {

struct Level_End;
struct Level_Prepare;
struct Window_Hide;

namespace PlayerReturn {

/// What is saved of it.
struct State {
  bool isFirstTime = false;                                  ///< Only for players from before there were welcomes.
  ReturnedPlayerType playerType = ReturnedPlayerType::None;  ///< Whom the running event was begun for.
  engine::LocalTime lastSessionTime = engine::LocalNow();
  bool baseRewardConfirmed = false;
  int wins = 0, shownWins = 0;
  bool isGhost = false;

  void Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace PlayerReturn

/// Welcomes players who come back after some days: with a present at once, and with a chest after three won levels.
/// How far they had come decides how long that takes and what they get. Days are those of the device's own clock.
class PlayerReturnController : public StateController<PlayerReturnController> {
 public:
  static constexpr int WinsForMainReward = 3;

  using StateController::StateController;

  static bool IsLocked();
  /// By where the player is now.
  ReturnedPlayerType PlayerType() const;
  /// Whole ones since the player was last here.
  int DaysPassed() const;
  /// The days after which the player is welcomed.
  int MissingTime() const;
  bool IsFirstTime() const { return state.isFirstTime; }
  /// The present has been taken, the chest has not.
  bool InProgress() const { return state.baseRewardConfirmed; }
  int Wins() const { return state.wins; }
  /// Those that the progress window has shown.
  int ShownWins() const { return state.shownWins; }
  /// Hardly anybody expected this player any more.
  bool IsGhost() const { return state.isGhost; }

  /// The present or the chest is due.
  bool IsRewardAwailable() const;
  /// What comes next. What somebody adds to it is paid, too.
  std::shared_ptr<RewardContent> GetReward();
  /// Pays it.
  void OnRewardConfirmed();

  void Init() override;
  void Load(pugi::xml_node node) override { state.Load(node); }
  void PostLoad() override;
  void PlusTime(float hours) override;
  void Save(pugi::xml_node element) override { state.Save(element); }

 private:
  const ReturnedPlayerInfo& InfoOf(ReturnedPlayerType type) const;
  void OnLevelPrepare(const Level_Prepare&);
  void OnLevelEnd(const Level_End& event);
  void OnProgressWindowClosed(const Window_Hide& event);

  PlayerReturn::State state;
  engine::LocalTime lastSessionTime;  ///< When the player was here before this run.
  int lastCompletedLevelInPreviousGameSession = 0;
  std::shared_ptr<RewardContent> reward;
};

}  // namespace Corvane
