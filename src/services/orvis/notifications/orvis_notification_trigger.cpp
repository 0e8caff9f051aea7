/*
 * Builds notification triggers and works out when they fire. A trigger made from an interval, a
 * date or date components gets its FireDate at creation, and getUnixTime later hands that moment
 * on in seconds. Date components may be incomplete: NextMomentOf fills them up in local time from
 * the present moment, moves on if the result has passed, and converts to UTC. In components 0
 * stands for not given, a rule that reading, writing and searching them all share.
 */
#include "services/orvis/notifications/orvis_notification_trigger.h"

#include <algorithm>
#include <array>

#include "engine/base/enum_names.h"
#include "engine/time/local_date.h"

namespace Orvis {

using namespace std::chrono;
using engine::LocalTime;
using engine::UtcTime;
using DateComponents = OrvisNotificationTrigger::OrvisDateComponents;

namespace {

/// From the longest to the shortest.
constexpr struct {
  // Serves both as the key in dictionaries and, by its place in the table, as the rank of the
  // unit.
  const char* name;
  int32_t DateComponents::* member;
} Components[] = {{"year", &DateComponents::year},     {"month", &DateComponents::month},
                  {"day", &DateComponents::day},       {"hour", &DateComponents::hour},
                  {"minute", &DateComponents::minute}, {"second", &DateComponents::second}};

// Positions in the table above, which have to change along with it.
constexpr size_t Year = 0, Day = 2, Hour = 3;

DateComponents ComponentsOf(LocalTime time) {
  // Flooring to whole days separates the date from the clock time, and fractions of a second are
  // dropped: 14:07:09.5 gives 14, 7 and 9.
  const auto midnight = floor<days>(time);
  const year_month_day date(midnight);
  const hh_mm_ss clock(floor<seconds>(time - midnight));
  return {int32_t(date.year()),           int32_t(unsigned(date.month())),  int32_t(unsigned(date.day())),
          int32_t(clock.hours().count()), int32_t(clock.minutes().count()), int32_t(clock.seconds().count())};
}

/// A month may run past the year, and a day that the month lacks is its last one. Without them it is the first.
LocalTime TimeOf(const DateComponents& at) {
  // Counts months on from January, so month 13 of 2024 is January 2025. NextMomentOf relies on
  // this when it steps past December.
  const year_month month = year(at.year) / January + months(std::max(at.month, 1) - 1);
  // `std::chrono::last` is spelled out because the new variable already hides the short name here.
  const day last = (month / std::chrono::last).day();
  // A day of 31 in April becomes 30, and 0 becomes 1.
  const year_month_day date = month / std::clamp(day(unsigned(at.day)), day(1), last);
  return local_days(date) + hours(at.hour) + minutes(at.minute) + seconds(at.second);
}

/// The components before the first one given are those of now, or the next ones if that moment has passed.
UtcTime NextMomentOf(const DateComponents& components) {
  const LocalTime now = engine::LocalNow();
  const size_t first =
      size_t(std::ranges::find_if(Components, [&](const auto& one) { return components.*one.member != 0; }) -
             std::begin(Components));
  // Nothing given means now. Returning here also keeps `first` a valid index for the code below.
  if (first == std::size(Components)) return engine::UtcNow();
  DateComponents moment = components;
  const DateComponents current = ComponentsOf(now);
  // Just the longer units are taken from now; shorter ones left out stay 0, so an hour of 9 alone
  // means 9:00:00.
  for (size_t i = 0; i < first; ++i) moment.*Components[i].member = current.*Components[i].member;

  LocalTime time = TimeOf(moment);
  // A given year can't recur, so such a moment may lie in the past. The test also keeps `first -
  // 1` below from going under 0.
  if (time < now && first != Year) {
    if (first <= Day) {
      // Raises the next longer unit and computes anew, as months and years differ in length. With
      // day 15 given on 20 December 2024, month 12 becomes 13 and the result is 15 January 2025. A
      // day of 31 that was cut to 30 in April is 31 again in May.
      ++(moment.*Components[first - 1].member);
      time = TimeOf(moment);
    } else {
      constexpr std::array<seconds, 3> longer = {days(1), hours(1), minutes(1)};
      // From the hour down the next longer unit has a fixed length. Minute 30 given at 10:45
      // yields 10:30, which has passed, so an hour is added and it is 11:30. Adding in local time
      // keeps the clock time when a day is added.
      time += longer[first - Hour];
    }
  }
  return engine::UtcOf(time);
}

}  // namespace

DateComponents DateComponents::FromDictionary(const Value& dictionary) {
  OrvisDateComponents components;
  // A missing key reads as 0, the mark for not given, so this undoes dictionaryDescription.
  for (const auto& [name, member] : Components)
    components.*member = OrvisJSONHelper::safeGetIntFromDictionary(dictionary, name, 0);
  return components;
}

Value DateComponents::dictionaryDescription() const {
  Value dictionary = Value::object();
  // Zeros are left out and numbers are written as text: 9:30 becomes hour "9" and minute "30".
  for (const auto& [name, member] : Components)
    if (this->*member != 0) dictionary[name] = std::to_string(this->*member);
  return dictionary;
}

OrvisNotificationTrigger OrvisNotificationTrigger::TriggerWithTimeInterval(int64_t timeInterval, bool repeats) {
  // The fire date is fixed now, so a delay between creating the trigger and adding the
  // notification shortens the wait.
  return {.TimeInterval = timeInterval, .Repeatable = repeats, .FireDate = engine::UtcNow() + seconds(timeInterval)};
}

OrvisNotificationTrigger OrvisNotificationTrigger::TriggerWithDate(UtcTime date) {
  // Whole seconds, cut toward zero, and negative for a date that has passed.
  return {.TimeInterval = duration_cast<seconds>(date - engine::UtcNow()).count(), .FireDate = date};
}

OrvisNotificationTrigger OrvisNotificationTrigger::TriggerWithUnixTime(int64_t unixTime) {
  return TriggerWithDate(UtcTime(seconds(unixTime)));
}

OrvisNotificationTrigger OrvisNotificationTrigger::TriggerWithLocation(const OrvisLocation& location,
                                                                       bool notifyOnEntry, bool notifyOnExit,
                                                                       bool repeats) {
  // No FireDate is given, as a place and not a moment sets it off.
  return {.TriggerType = OrvisNotificationTriggerType::kOrvisLocationTrigger,
          .Location = location,
          .Repeatable = repeats,
          .NotifyOnExit = notifyOnExit,
          .NotifyOnEntry = notifyOnEntry};
}

OrvisNotificationTrigger OrvisNotificationTrigger::TriggerWithDateComponents(const OrvisDateComponents& components,
                                                                             bool repeats) {
  return {.TriggerType = OrvisNotificationTriggerType::kOrvisDateComponentsTrigger,
          .DateComponents = components,
          .Repeatable = repeats,
          .FireDate = NextMomentOf(components)};
}

int64_t OrvisNotificationTrigger::getUnixTime() const {
  // Returns 0 for a trigger without a date, which reads the same as the start of 1970.
  return FireDate ? duration_cast<seconds>(FireDate->time_since_epoch()).count() : 0;
}

Value OrvisNotificationTrigger::ToDictionary() const {
  Value dictionary = {{"TriggerType", engine::EnumName(TriggerType)}, {"TriggerTimeInterval", TimeInterval}};
  if (Location) dictionary["Location"] = {{"X", Location->X}, {"Y", Location->Y}, {"Radius", Location->Radius}};
  dictionary["TriggerNotifyOnEntry"] = YesOrNo(NotifyOnEntry);
  dictionary["TriggerNotifyOnExit"] = YesOrNo(NotifyOnExit);
  dictionary["TriggerDateComponents"] = DateComponents.dictionaryDescription();
  // The FireDate key is there even without a date, while the local time below and the location
  // above appear just when they are known.
  dictionary["FireDate"] = FireDate ? engine::DateText(*FireDate) : "";
  if (FireDate) dictionary["FireDateLocalTime"] = engine::DateText(engine::LocalOf(*FireDate));
  dictionary["TriggerRepeatable"] = YesOrNo(Repeatable);
  return dictionary;
}

}  // namespace Orvis
