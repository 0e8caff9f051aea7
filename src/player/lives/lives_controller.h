#pragma once

#include "save/state_controller.h"
#include "values/off_timer.h"

namespace Corvane {

/// The player's lives. A level costs one and gives it back when it is won; lost ones come back with time.
class LivesController : public StateController<LivesController> {
 public:
  using StateController::StateController;

  static constexpr int LiveRestoreTime = 1800;  ///< Seconds.
  static constexpr int LivePrice = 10;          ///< Crystals.
  static constexpr int LiveRestoreAmount = 1;

  int Lives() const { return lives; }
  static constexpr int MaxLives() { return 5; }
  bool IsMaxLives() const { return lives >= MaxLives(); }
  /// The time to the next life.
  TimeDelta LiveTimer() const;
  static TimeDelta MaxLiveTimer() { return TimeDelta::FromSec(LiveRestoreTime); }
  static bool IsTimerAvailable() { return OffTimer::IsAvailable(); }

  /// For the level that begins; free while the player is immortal or has not seen the menu yet.
  void DropLive();
  /// For the level that was won.
  void RestoreDroppedLive();
  void AddLive();
  void RestoreAllLives();

  void PostInit() override;
  void Load(pugi::xml_node node) override;
  void PostLoad() override;
  void Save(pugi::xml_node element) override;
  void Update() override;
  void PlusTime(float hours) override;

 private:
  void Change(int by);
  void TellTimer() const;

  int lives = -1;  ///< Until it is known.
  OffTimer timer;
};

}  // namespace Corvane
