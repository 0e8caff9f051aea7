/*
 * Keeps a countdown as a start and a length and works out the rest from the clock whenever it is
 * asked. After Start or Load an owner can poll TryComplete for a single run or Check for repeating
 * periods. Progress is made by moving the start, never by counting down, so a saved start and
 * length are enough to resume.
 */
#include "values/off_timer.h"

#include <algorithm>
#include <limits>

#include "values/game_answers.h"
#include "values/time_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using engine::LocalTime;
using engine::Ticks;
using engine::UtcTime;

UtcTime OffTimer::CurrentTime() {
  std::optional<UtcTime> time = GameAnswers::Get().interpolatedTime();
  return time ? *time : engine::UtcNow();
}

LocalTime OffTimer::CurrentTimeZoneTime() {
  std::optional<LocalTime> time = GameAnswers::Get().timeZoneTime();
  return time ? *time : engine::LocalNow();
}

UtcTime OffTimer::CurrentTimerTime() const {
  // The local reading is relabelled as UtcTime without conversion, so that it can be compared with
  // the end.
  return useTimeZone ? UtcTime(CurrentTimeZoneTime().time_since_epoch()) : CurrentTime();
}

bool OffTimer::IsAvailable() { return GameAnswers::Get().isTimeSettled(); }

void OffTimer::Start(UtcTime start, TimeDelta length, bool timeZone) {
  PostInit(start, length, timeZone);
  isActive = true;
}

bool OffTimer::TryComplete() {
  if (!IsComplete()) return false;
  isActive = false;
  return true;
}

bool OffTimer::IsTicking() const {
  int64_t length = int64_t(deltaTime.Sec());
  return TimeUtils::ConvertToUnixTimestamp(startTime) + length > TimeUtils::ConvertToUnixTimestamp(CurrentTime());
}

int OffTimer::Check() {
  // A length below one millisecond counts as none, which also keeps the division below from a zero
  // period.
  if (!IsAvailable() || !isActive || deltaTime.MsLong() <= 0) return 0;
  Ticks over = -TimeLeft(), period = deltaTime.Span();
  if (over <= Ticks::zero()) return 0;
  // Rounds up, so that the new end is not in the past. With a period of 10 ticks, 10 ticks over
  // give 1 and 11 give 2.
  int64_t count = (over - Ticks(1)) / period + 1;
  MoveStart(period * count);
  return int(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}

void OffTimer::CorrectStart() {
  if (startTime > CurrentTimerTime() + std::chrono::days(1)) startTime = CurrentTimerTime();
}

void OffTimer::PlusTime(float hours) { MoveStart(-TimeDelta::FromSec(hours * 3600).Span()); }

void OffTimer::PostInit(TimeDelta length) {
  // A zero length means that no period was set or loaded, so the start is taken from now.
  if (deltaTime.IsZero()) startTime = CurrentTimerTime();
  deltaTime = length;
}

void OffTimer::PostInit(UtcTime start, TimeDelta length, bool timeZone) {
  startTime = start;
  deltaTime = length;
  useTimeZone = timeZone;
}

OffTimer& OffTimer::Load(pugi::xml_node node, const std::string& suffix) {
  UtcTime start;
  TimeDelta length;
  // Both values go to locals first: if one is missing, the old start and length stay and only
  // isActive changes.
  isActive = XmlUtils::TryGetAttrValue(node, ("start_time" + suffix).c_str(), start) &&
             XmlUtils::TryGetAttrValue(node, ("delta_time" + suffix).c_str(), length);
  if (isActive) {
    startTime = start;
    deltaTime = length;
  }
  return *this;
}

void OffTimer::Save(pugi::xml_node element, const std::string& suffix) const {
  if (isActive) SaveForce(element, suffix);
}

void OffTimer::SaveForce(pugi::xml_node element, const std::string& suffix) const {
  XmlUtils::AddAttrValue(element, ("start_time" + suffix).c_str(), startTime);
  XmlUtils::AddAttrValue(element, ("delta_time" + suffix).c_str(), deltaTime);
}

void OffTimer::MoveStart(Ticks by) {
  startTime = std::clamp(startTime + by, engine::EarliestDate<UtcTime>, engine::LatestDate<UtcTime>);
}

}  // namespace Corvane
