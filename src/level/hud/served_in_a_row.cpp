#include "level/hud/served_in_a_row.h"

#include <algorithm>
#include <utility>

#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"

namespace Corvane {

void ServedInARow::Describe(engine::Type<ServedInARow>& type) {
  type.Field("bells", &ServedInARow::bells).Field("within", &ServedInARow::within);
  Hears(type, &ServedInARow::OnStateChange);
}

void ServedInARow::OnStateChange(const Order::StateChange& change) {
  if (change.state == Order::State::EXPIRED) row = 0;
  if (change.state != Order::State::COMPLETE || bells.empty()) return;
  const double now = engine::Clock::Get().Time();
  row = now - std::exchange(last, now) <= within ? row + 1 : 1;
  if (row > 1) Get<engine::AudioSource>()->PlayOneShot(bells[std::min<size_t>(row - 2, bells.size() - 1)]);
}

}  // namespace Corvane
