/*
 * Plays the hotel's own films as rewarded videos. Show passes the start through Answer, and the
 * Play routine opens the television, waits for the player's choice and tells the listeners of each
 * stage. The playing flag, which Occupy changes, keeps a second film out until the panel has
 * closed.
 */
#include "platform/advertisements/local_videos.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/system/application.h"
#include "platform/advertisements/television.h"

namespace Corvane {

/// How long the player is thanked.
static constexpr float thanksSeconds = 1;

bool LocalVideos::IsAvailable() const {
  return initialized && !playing && engine::Application::Get().Reachability() != engine::Reachability::None;
}

void LocalVideos::ValidateIntegration() {
  const bool connected = engine::Application::Get().Reachability() != engine::Reachability::None;
  const auto* television = engine::Assets::Get().Load<engine::Template>("outside/television");
  engine::Log::Info("Advertisements: app key {}, network {}, television {}.", initialized ? "given" : "missing",
                    connected ? "reached" : "out of reach", television ? "found" : "missing");
}

void LocalVideos::Occupy(bool value) {
  playing = value;
  // Listeners hear the opposite of the flag: Occupy(true) tells them false.
  AvailabilityChanged.Tell(!value);
}

void LocalVideos::Show() {
  if (!IsAvailable()) return;
  if (behaviour == Behaviour::Fail) return Answer([this] { ShowFailed.Tell("There is no picture."); });
  Answer([this] { engine::Routines::Get().Start(Play()); });
}

// The game goes on before it hears of the reward, so that the player sees it come.
engine::Routine LocalVideos::Play() {
  if (!IsAvailable()) co_return;  // It was asked for twice.
  const auto television = Panel::Open<Television>("outside/television");
  if (!television) co_return;
  // Occupied only once the panel is open, so a panel that fails to open leaves videos available.
  Occupy(true);
  // The count only goes up here; the television wraps it round its list of films.
  television->Show(film++);
  Opened.Tell();
  Started.Tell();
  const bool watched = co_await Panel::Answer(television) == Television::Watched;
  if (watched) {
    Ended.Tell();
    television->ShowThanks();
    co_await engine::RealSeconds(thanksSeconds);
  }
  co_await Panel::Close(television);
  // Nonsense swaps the last two events, so that Closed comes before Rewarded.
  const bool mixedUp = behaviour == Behaviour::Nonsense;
  if (mixedUp) Closed.Tell();
  if (watched) Rewarded.Tell({"Television", "Reward"});
  if (!mixedUp) Closed.Tell();
  // Comes last, so no new film can start while the listeners hear of the reward and the closing.
  Occupy(false);
}

}  // namespace Corvane
