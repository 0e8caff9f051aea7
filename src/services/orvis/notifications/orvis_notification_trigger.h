#pragma once

#include <cstdint>
#include <optional>

#include "engine/time/date_time.h"
#include "services/orvis/orvis_json.h"

namespace Orvis {

enum class OrvisNotificationTriggerType : int32_t {
  kOrvisTimeIntervalTrigger,
  kOrvisDateComponentsTrigger,
  kOrvisLocationTrigger,
  kOrvisRemoteTrigger,
};

/// How a trigger's dictionary says it.
inline const char* YesOrNo(bool value) { return value ? "YES" : "NO"; }

/// When a notification is to be shown.
struct OrvisNotificationTrigger {
  struct OrvisLocation {
    float X = 0, Y = 0, Radius = 0;
  };
  /// A point on the player's calendar. What is 0 is left open.
  struct OrvisDateComponents {
    int32_t year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;

    static OrvisDateComponents FromDictionary(const Value& dictionary);
    Value dictionaryDescription() const;
  };

  OrvisNotificationTriggerType TriggerType{};
  int64_t TimeInterval = 0;  ///< Seconds.
  std::optional<OrvisLocation> Location{};
  OrvisDateComponents DateComponents{};
  bool Repeatable = false, NotifyOnExit = false, NotifyOnEntry = false;
  std::optional<engine::UtcTime> FireDate{};

  static OrvisNotificationTrigger TriggerWithTimeInterval(int64_t timeInterval, bool repeats);
  static OrvisNotificationTrigger TriggerWithDate(engine::UtcTime date);
  static OrvisNotificationTrigger TriggerWithUnixTime(int64_t unixTime);
  static OrvisNotificationTrigger TriggerWithLocation(const OrvisLocation& location, bool notifyOnEntry,
                                                      bool notifyOnExit, bool repeats);
  /// Fires at the next moment that has these components.
  static OrvisNotificationTrigger TriggerWithDateComponents(const OrvisDateComponents& components, bool repeats);

  /// Whole seconds since 1970.
  int64_t getUnixTime() const;
  Value ToDictionary() const;
};

}  // namespace Orvis
