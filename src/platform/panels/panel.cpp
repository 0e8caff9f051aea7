/*
 * Keeps the active panels in one list, the latest in front, and pauses looping sounds meanwhile.
 */
#include "platform/panels/panel.h"

#include <utility>

#include "engine/animation/clip_player.h"

namespace Corvane {

using engine::Audio;

void Panel::OnActivate() {
  open.push_back(this);
  pausedSounds = Audio::Get().PauseLoops();
}

void Panel::OnDeactivate() {
  std::erase(open, this);
  // Resumes only the voices that this panel got from `PauseLoops`, and empties the list first.
  for (const Audio::Voice sound : std::exchange(pausedSounds, {})) Audio::Get().SetPaused(sound, false);
}

void Panel::Choose(std::string what) {
  if (!choice) choice = std::move(what);
}

engine::Routine Panel::Close(engine::Ref<Panel> panel) {
  if (!panel) co_return;
  const engine::Ref<engine::ClipPlayer> moves = panel->Get<engine::ClipPlayer>();
  if (moves) moves->Play("Go");
  while (moves && moves->Playing()) co_await engine::NextFrame();
  // Checked again, as the panel may have gone during the wait.
  if (panel) panel->Object().DestroyNow();
}

}  // namespace Corvane
