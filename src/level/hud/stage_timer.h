#pragma once

#include <vector>

#include "engine/animation/clip_player.h"
#include "engine/draw/gradient.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Level_Closing;
struct Level_End;
struct Level_Prepare;
struct Objective_TimeTick;
struct Objective_Update;

/// The level's clock: a circle that fills, and the time that is left. It goes once the level is won.
class StageTimer : public engine::Component {
 public:
  static void Describe(engine::Type<StageTimer>& type);

  /// The one of the display, whether that is shown or not.
  static StageTimer* Current();
  /// The clock stands still until everyone who paused it has let it go on.
  void PauseBy(engine::Component& source);
  void UnpauseBy(engine::Component& source);
  void SetTimer(float seconds);

  void OnCreate() override;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnTimeTick(const Objective_TimeTick&);
  void OnLevelEnd(const Level_End&) { isLevelOver = true; }
  void OnClosing(const Level_Closing& event);
  void ShowElapsed();
  /// Whatever has been added to it since the last time.
  void ShowExtraTime(int seconds);
  void UpdatePause();

  engine::Ref<engine::Image> timerCircle;
  engine::Ref<engine::Text> timerText;
  engine::Ref<engine::ClipPlayer> extraTime;  ///< Its sign says how many SECONDS come to the clock.
  engine::Gradient grad;                      ///< Of the circle, from the beginning to the end.
  engine::Signal<> onLastSeconds;             ///< With each of the last five, and once ten are left.

  int prevTimeLeft = -1;  ///< In whole seconds, as shown.
  int extraSeen = 0;
  bool isLevelOver = false;
  std::vector<engine::Ref<engine::Component>> pauseSources;
};

/// How many guests are still to come, in levels that end with the last of them and need something of nearly each.
class GuestCounter : public engine::Component {
 public:
  static void Describe(engine::Type<GuestCounter>& type);

  void OnCreate() override;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnUpdate(const Objective_Update& event);
  /// Nobody is missed any more.
  void OnClosing(const Level_Closing& event);
  /// Whoever is still in the door is yet to come for those who watch.
  engine::Routine ShowOnceInside(int guests);
  void Show(int guests);

  engine::Ref<engine::Text> progressLabel;
  engine::Signal<> onLastGuest;
  int toCome = 0;
};

}  // namespace Corvane
