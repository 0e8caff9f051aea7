#include "bot/auto_bot.h"

#include "engine/time/clock.h"
#include "level/flow/level_controller.h"

namespace Corvane {

AutoBot& AutoBot::Create() {
  if (AutoBot* known = Instance()) return *known;
  return engine::SceneObject::Make("AutoBot").Add<AutoBot>();
}

void AutoBot::OnFrame() {
  const bool playing = LevelController::Playing() && engine::Clock::Get().Scale() > 0;
  if (playing && !wasPlaying) levelHandler.Reset();
  wasPlaying = playing;
  if (playing) levelHandler.Update();
}

}  // namespace Corvane
