#include "bot/auto_bot.h"

#include "bot/taps/tutor_taps.h"
#include "engine/time/clock.h"
#include "level/flow/level_controller.h"
#include "ui/tutor/tutor_screen.h"

namespace Corvane {

AutoBot& AutoBot::Create() {
  if (AutoBot* known = Instance()) return *known;
  return engine::SceneObject::Make("AutoBot").Add<AutoBot>();
}

void AutoBot::OnFrame() {
  FollowTutorial();
  const bool playing = LevelController::Playing() && engine::Clock::Get().Scale() > 0;
  if (playing && !wasPlaying) levelHandler.Reset();
  wasPlaying = playing;
  if (playing) levelHandler.Update();
}

void AutoBot::FollowTutorial() {
  constexpr double thought = 1;
  const double now = engine::Clock::Get().RealTime();
  const bool taps = TutorScreen::Shown() && now >= nextTutorialTap;
  if (taps) TutorTaps::Follow();
  if (taps || !TutorScreen::Shown()) nextTutorialTap = now + thought;
}

}  // namespace Corvane
