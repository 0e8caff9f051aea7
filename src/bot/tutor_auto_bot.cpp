#include "bot/tutor_auto_bot.h"

#include "bot/auto_bot.h"
#include "bot/taps/tutor_taps.h"
#include "engine/time/clock.h"
#include "menu/play_button_widget.h"

namespace Corvane {

/// Some lessons of the menu end with a tap on its play button.
static bool LeadsIntoLevel() {
  const auto* hole = TutorTaps::Pointed();
  return hole && hole->Target() && hole->Target()->InParents<PlayButtonWidget>();
}

void TutorAutoBot::Reset() {
  if (config.IsPerson) nextExecutionTime = engine::Clock::Get().RealTime() + double(config.ReactionSpeed);
}

void TutorAutoBot::Update() {
  const double now = engine::Clock::Get().RealTime();
  if (now < nextExecutionTime) return;
  nextExecutionTime = now + ExecutionInterval;
  if (config.LevelsLeft == 0 && LeadsIntoLevel()) return InstanceProvider::SwitchOff();
  TutorTaps::Follow();
}

}  // namespace Corvane
