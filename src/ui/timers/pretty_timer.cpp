/*
 * Shows a time either as minutes and seconds on two side labels around a colon, or as one text in
 * the centre, which also serves for a localized term. What was shown last is remembered, so that
 * calls in every frame rarely touch the labels.
 */
#include "ui/timers/pretty_timer.h"

#include "core/text/locale_utils.h"
#include "engine/base/format.h"

namespace Corvane {

void PrettyTimer::Describe(engine::Type<PrettyTimer>& type) {
  type.Field("minutesLabel", &PrettyTimer::minutesLabel).Field("secondsLabel", &PrettyTimer::secondsLabel);
}

void PrettyTimer::Set(TimeDelta time) {
  const ClockParts parts(time.Span());
  // Several calls within one second end here.
  if (totalSeconds == parts.allSeconds) return;
  totalSeconds = parts.allSeconds;

  const bool isShort = parts.AllHours() < 1;
  ShowSides(isShort);
  // From one hour on the centre takes it all: 3599 seconds still use the sides, 3600 do not.
  if (!isShort) return CentralLabel().SetText(parts.days >= 1 ? time.PrettyWithDays() : time.Pretty());
  CentralLabel().SetText(":");
  SetMinutes(int(parts.minutes));
  SetSeconds(int(parts.seconds));
}

void PrettyTimer::Set(const std::string& term) {
  // Forgotten, so that the next time is written even if it equals the last one.
  totalSeconds.reset();
  ShowSides(false);
  LocaleUtils::SetLocale(&CentralLabel(), term);
}

void PrettyTimer::Write(std::optional<int>& shown, int value, engine::Text& label) {
  if (shown == value) return;
  shown = value;
  label.SetText(engine::Format("{0:D2}", value));
}

void PrettyTimer::ShowSides(bool shown) {
  minutesLabel->Object().SetActive(shown);
  secondsLabel->Object().SetActive(shown);
}

}  // namespace Corvane
