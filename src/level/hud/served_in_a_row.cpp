#include "level/hud/served_in_a_row.h"

#include <algorithm>

#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"

namespace Corvane {

void ServedInARow::Describe(engine::Type<ServedInARow>& type) {
  type.Field("bells", &ServedInARow::bells).Field("within", &ServedInARow::within);
  Hears(type, &ServedInARow::OnStateChange);
}

int ServedInARow::Next() const { return engine::Clock::Get().Time() - last <= within ? row + 1 : 1; }

void ServedInARow::OnStateChange(const Order::StateChange& change) {
  if (change.state == Order::State::EXPIRED) row = 0;
  if (change.state != Order::State::COMPLETE) return;
  row = Next();
  last = engine::Clock::Get().Time();
  Ring(row);
}

void ServedInARow::Ring(int guests) const {
  if (guests > 1 && !bells.empty())
    Get<engine::AudioSource>()->PlayOneShot(bells[std::min<size_t>(guests - 2, bells.size() - 1)]);
}

}  // namespace Corvane
