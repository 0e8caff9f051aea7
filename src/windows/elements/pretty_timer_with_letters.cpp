#include "windows/elements/pretty_timer_with_letters.h"

#include "engine/base/format.h"
#include "engine/text/localization.h"

namespace Corvane {

void PrettyTimerWithLetters::Set(TimeDelta time) {
  const ClockParts parts(time.Span());
  if (totalSeconds == parts.allSeconds) return;
  totalSeconds = parts.allSeconds;

  const auto write = [this](int64_t senior, const char* letter1, int64_t junior, const char* letter2) {
    const auto& terms = engine::Localization::Get();
    Get<engine::Text>()->SetText(engine::Format("{0:D2}{1} {2:D2}{3}", senior, terms.Translate(letter1).value_or(""),
                                                junior, terms.Translate(letter2).value_or("")));
  };
  if (parts.days >= 1)
    write(parts.days, "Timer/D", parts.hours, "Timer/H");
  else if (parts.hours >= 1)
    write(parts.hours, "Timer/H", parts.minutes, "Timer/M");
  else
    write(parts.minutes, "Timer/M", parts.seconds, "Timer/S");
}

}  // namespace Corvane
