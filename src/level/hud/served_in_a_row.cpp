#include "level/hud/served_in_a_row.h"

#include <algorithm>

#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void ServedInARow::Describe(engine::Type<ServedInARow>& type) {
  type.Field("bells", &ServedInARow::bells)
      .Field("feat", &ServedInARow::feat)
      .Field("within", &ServedInARow::within)
      .Field("coinsForPerfect", &ServedInARow::coinsForPerfect);
  Hears(type, &ServedInARow::OnLevelStart, &ServedInARow::OnStateChange);
}

int ServedInARow::Next(const Order& order) const {
  const bool isSoon = engine::Clock::Get().Time() - last <= within || order.SecondsWaited() <= within;
  return isSoon ? row + 1 : 1;
}

int ServedInARow::Coins() const { return longest > 1 ? longest + (IsPerfect() ? coinsForPerfect : 0) : 0; }

void ServedInARow::OnLevelStart(const Level_Started&) {
  row = longest = 0;
  isBroken = false;
}

void ServedInARow::OnStateChange(const Order::StateChange& change) {
  if (change.state == Order::State::EXPIRED) {
    row = 0;
    isBroken = true;
  }
  if (change.state != Order::State::COMPLETE) return;
  const int next = Next(*change.order);
  isBroken = isBroken || next <= row;
  row = next;
  longest = std::max(longest, row);
  last = engine::Clock::Get().Time();
  Ring(row);
}

void ServedInARow::Ring(int guests) const {
  if (guests < 2 || bells.empty()) return;
  engine::AudioClip* bell = bells[std::min<size_t>(guests - 2, bells.size() - 1)];
  Get<engine::AudioSource>()->PlayOneShot(feat && IsFeat(guests) ? feat : bell);
}

}  // namespace Corvane
