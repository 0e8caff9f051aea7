#include "upgrades/journal/journal_timer_bar.h"

#include <algorithm>

#include "windows/elements/pretty_timer.h"

namespace Corvane {

void JournalTimerBar::Describe(engine::Type<JournalTimerBar>& type) {
  type.Field("bar", &JournalTimerBar::bar).Field("text", &JournalTimerBar::text).Field("car", &JournalTimerBar::car);
}

void JournalTimerBar::Set(TimeDelta left, TimeDelta whole) {
  const int64_t seconds = left.MsLong() / 1000;
  if (std::exchange(lastTimer, seconds) != seconds) text->SetText(PrettyTimer::TextOf(left));
  if (whole.IsZero()) return;
  const float progress = std::clamp(1 - left.Sec() / whole.Sec(), 0.0f, 1.0f);
  bar->SetFillAmount(progress);
  const float way = progress * bar->Object().InterfaceRectangle()->Size().x - 0.9f * car->Size().x;
  car->SetAnchoredPosition({std::max(0.0f, way), car->AnchoredPosition().y});
}

}  // namespace Corvane
