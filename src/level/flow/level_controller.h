#pragma once

#include <string>

#include "configuration/objective_type.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/operation.h"
#include "engine/scene/scene_singleton.h"
#include "engine/time/routine.h"
#include "level/guests/mood.h"

namespace Corvane {

class Guest;
class LevelDirector;
class Suite;
struct Game_SecondChanceRejected;
struct Game_SecondChanceUsed;
struct Objective_TimeTick;
struct Objective_Update;
struct Window_Hide;

/// Runs one level from its preparation to its end, and decides whether it was won.
class LevelController : public engine::SceneSingleton<LevelController> {
 public:
  using Coins = engine::OrderedMap<ObjectiveType, int>;

  static void Describe(engine::Type<LevelController>& type);

  /// Whether a level is being played.
  static bool Playing() { return Instance() && Instance()->isPlaying; }
  /// Whether it is being played, and no more can be asked for.
  static bool Closing() { return Playing() && Instance()->ended; }
  /// Whether it is being played, and still open how it ends.
  static bool Undecided() { return Instance() && Instance()->IsUndecided(); }
  /// Whether the staff can still be sent somewhere: until the bell of a lost level, or the cheers of a won one.
  static bool TakesTasks() { return Instance() && Instance()->IsOpen(); }

  /// Calls for the director of the player's level. False when there is none.
  bool Prepare();
  void BeginLevel();
  void Reset();
  /// The player leaves: neither won nor lost.
  void ForceEndGame();
  /// Does nothing when this level has already ended.
  void GameEnd(bool win);
  /// The coins that a lost level leaves: half of what guests have paid.
  static int Consolation();
  /// From the goal on, everybody pays double to the very end.
  static bool IsPayDoubled() { return Instance() && Instance()->isPayDoubled; }
  /// So many seconds the staff can still be sent to them.
  static float LastOrdersLeft() { return Instance() ? Instance()->lastOrdersLeft : 0; }
  /// Which is told only once the goal's bar is full.
  static bool IsDoublePayTold() { return Instance() && Instance()->isDoublePayTold; }
  /// The last orders are over, and nobody wants anything any more.
  static bool IsPartyOn() { return IsDoublePayTold() && !TakesTasks(); }
  /// Tells the director.
  void SendLevelEvent(const std::string& event);

  bool IsPlaying() const { return isPlaying; }
  bool IsUndecided() const { return isPlaying && !ended; }
  bool IsOpen() const { return isPlaying && takesTasks; }
  bool IsWon() const { return isPlaying && isPayDoubled; }
  /// Everybody pays double, and the player knows.
  bool PaysDouble() const { return isPlaying && isDoublePayTold; }
  /// Whether at least that part of the goal is reached, from 0 to 1.
  bool IsPartReached(float part) const;
  /// Whether nobody is served any more in a won one.
  bool AreErrandsDone() const { return areErrandsDone; }
  /// Hardly anybody waits for the staff, which may chat: there is time to read it before the goal is reached.
  bool IsCalm() const;
  /// Nobody frowns at a party.
  void CheerUpGuests() const;

  engine::Ref<engine::SceneObject> levelContainer;  ///< Above the directors of all levels.
  Mood::Settings moodSettings;                      ///< Of all people who have none of their own.
  int coinsForSecondLeft = 0;                       ///< For a won level.
  engine::Listeners<Suite&> OnSuitesChanged;
  engine::Listeners<Guest&> OnGuestSpawned;
  engine::Signal<> OnLevelBegin;

  void OnStart() override { Reset(); }
  void OnDeactivate() override;
  /// Whoever has reached the goal has won, also without staying for the cheers.
  void OnQuit() override;

 private:
  void SetPlaying(bool value);
  void OnObjectiveUpdate(const Objective_Update&);
  void OnTimeTick(const Objective_TimeTick&);
  void HandleLevelFailedClosed(const Window_Hide& event);
  void HandleSecondChanceUsed(const Game_SecondChanceUsed&);
  void HandleSecondChanceRejected(const Game_SecondChanceRejected&);
  /// What was asked for in time is still done and paid, and that may win the level. Nothing can lose a won one.
  engine::Routine Close(bool won);
  /// As soon as the bar shows that the goal is reached.
  engine::Routine Celebrate();
  void OfferSecondChanceOrLose();
  /// Credits what a won level has earned, and returns it as it was earned.
  Coins PayOut();
  engine::Routine LevelEndWindowLauncher(bool win, Coins extraCoins);

  bool isPlaying = false;
  bool ended = false;  ///< It is decided how the level ends.
  bool takesTasks = true;
  bool isPayDoubled = false, isDoublePayTold = false, areErrandsDone = false;
  float lastOrdersLeft = 0;
  engine::Ref<LevelDirector> activeDirector;
  engine::RoutineHandle preparation, closing;
  bool isLevelHard = false;
};

}  // namespace Corvane
