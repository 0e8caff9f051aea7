/*
 * Moves a van and a fill along a bar as the time left runs down, and smooths a sudden jump: Drive
 * notes where the van stands and when it should arrive, and each later Set blends from there to
 * the true progress.
 */
#include "upgrades/journal/journal_timer_bar.h"

#include <algorithm>
#include <cmath>

#include "engine/time/clock.h"
#include "windows/elements/pretty_timer.h"

namespace Corvane {

void JournalTimerBar::Describe(engine::Type<JournalTimerBar>& type) {
  type.Field("bar", &JournalTimerBar::bar).Field("text", &JournalTimerBar::text).Field("car", &JournalTimerBar::car);
}

static constexpr double driveTime = 2;

void JournalTimerBar::Drive() {
  // Takes the place drawn by the last Set, so Drive has to come before the Set that brings the
  // shortened time.
  from = shown;
  arrival = engine::Clock::Get().RealTime() + driveTime;
}

void JournalTimerBar::Set(TimeDelta left, TimeDelta whole) {
  const int64_t seconds = left.MsLong() / 1000;
  // The text is written only when the whole second changes, though the van moves at every call.
  if (std::exchange(lastTimer, seconds) != seconds) text->SetText(PrettyTimer::TextOf(left));
  if (whole.IsZero()) return;
  const float progress = std::clamp(1 - left.Sec() / whole.Sec(), 0.0f, 1.0f);
  const auto toGo = float(std::clamp((arrival - engine::Clock::Get().RealTime()) / driveTime, 0.0, 1.0));
  // Halfway through the drive toGo is 0.5 and its eased value too, so a van going from 0.2 to 0.6
  // stands at 0.4. After the arrival toGo is 0 and the progress alone counts.
  shown = std::lerp(progress, from, toGo * toGo * (3 - 2 * toGo));
  bar->SetFillAmount(shown);
  const float way = shown * bar->Object().InterfaceRectangle()->Size().x - 0.9f * car->Size().x;
  car->SetAnchoredPosition({std::max(0.0f, way), car->AnchoredPosition().y});
}

}  // namespace Corvane
