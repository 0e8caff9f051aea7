/*
 * Writes a time on the label as its two largest units, and does so only when the whole seconds
 * differ from those shown last, so that a call in each frame costs little.
 */
#include "windows/elements/pretty_timer_with_letters.h"

#include "engine/base/format.h"
#include "engine/text/localization.h"

namespace Corvane {

void PrettyTimerWithLetters::Set(TimeDelta time) {
  const ClockParts parts(time.Span());
  if (totalSeconds == parts.allSeconds) return;
  totalSeconds = parts.allSeconds;

  const auto part = [](int64_t number, const char* letter, const char* format = "{0}{1}") {
    return engine::Format(format, number, engine::Localization::Get().Translate(letter).value_or(""));
  };
  // What runs down before one's eyes keeps its width.
  constexpr const char* twoDigits = " {0:D2}{1}";
  std::string text;
  // A zero hour is dropped beside days, while zero minutes or seconds stay as two digits: one hour
  // sharp still shows 00 minutes.
  if (parts.days >= 1)
    text = part(parts.days, "Timer/D") + (parts.hours > 0 ? part(parts.hours, "Timer/H", " {0}{1}") : "");
  else if (parts.hours >= 1)
    text = part(parts.hours, "Timer/H") + part(parts.minutes, "Timer/M", twoDigits);
  else
    text = part(parts.minutes, "Timer/M") + part(parts.seconds, "Timer/S", twoDigits);
  Get<engine::Text>()->SetText(text);
}

}  // namespace Corvane
