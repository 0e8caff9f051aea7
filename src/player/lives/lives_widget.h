#pragma once

#include "engine/input/pointer.h"
#include "engine/ui/text.h"
#include "windows/elements/pretty_timer.h"

namespace Corvane {

class TooltipSummoner;
struct Buff_TimerChange;
struct Lives_CountChange;
struct Lives_TimerChange;

/// The player's lives and the time to the next one; while the player is immortal, the time that is left of it. Without
/// lives a tap leads to where one can be had.
class LivesWidget : public engine::Component, public engine::PointerClickHandler {
 public:
  static void Describe(engine::Type<LivesWidget>& type);

  void OnStart() override;
  void OnPointerClick(engine::PointerEvent& event) override;

 private:
  void OnLivesHadChanged(const Lives_CountChange& event);
  void OnLiveTimerHadChanged(const Lives_TimerChange& event);
  void OnImmortalTimerHadChanged(const Buff_TimerChange& event);
  void ShowTimer(const std::string& tooltipTerm, TimeDelta time);
  void ShowImmortality(bool active);

  engine::Ref<engine::Text> livesCounter;
  engine::Ref<PrettyTimer> livesTimer;
  engine::Ref<engine::SceneObject> immortalIco;
  engine::Ref<TooltipSummoner> tooltip;
  bool immortal = false;
};

}  // namespace Corvane
