/*
 * Shows either a time or a locale term on a central label and two side labels. totalSeconds and
 * shownTerm remember what is shown, so repeating a Set returns false and touches no label; each
 * Set clears the other's memory, so that switching back draws again.
 */
#include "windows/elements/pretty_timer.h"

#include "engine/base/format.h"
#include "values/locale_utils.h"

namespace Corvane {

void PrettyTimer::Describe(engine::Type<PrettyTimer>& type) {
  type.Field("minutesLabel", &PrettyTimer::minutesLabel).Field("secondsLabel", &PrettyTimer::secondsLabel);
}

std::string PrettyTimer::TextOf(TimeDelta time) {
  const ClockParts parts(time.Span());
  if (parts.days >= 1) return time.PrettyWithDays();
  if (parts.hours >= 1) return time.Pretty();
  return engine::Format("{0:D2}:{1:D2}", parts.minutes, parts.seconds);
}

bool PrettyTimer::Set(TimeDelta time) {
  const ClockParts parts(time.Span());
  if (totalSeconds == parts.allSeconds) return false;
  totalSeconds = parts.allSeconds;
  shownTerm.clear();

  // Below an hour the side labels hold the digits around a colon: 754 seconds give 12 and 34. From
  // an hour on, the central label carries the whole text.
  const bool isShort = parts.AllHours() < 1;
  ShowSides(isShort);
  CentralLabel().SetText(isShort ? ":" : TextOf(time));
  SetMinutes(int(parts.minutes));
  SetSeconds(int(parts.seconds));
  return true;
}

bool PrettyTimer::Set(const std::string& term) {
  if (shownTerm == term) return false;
  shownTerm = term;
  totalSeconds.reset();
  ShowSides(false);
  LocaleUtils::SetLocale(&CentralLabel(), term);
  return true;
}

void PrettyTimer::Write(std::optional<int>& shown, int value, engine::Text& label) {
  // An empty shown equals no value, so the first call writes the label.
  if (shown == value) return;
  shown = value;
  label.SetText(engine::Format("{0:D2}", value));
}

void PrettyTimer::ShowSides(bool shown) {
  minutesLabel->Object().SetActive(shown);
  secondsLabel->Object().SetActive(shown);
}

}  // namespace Corvane
