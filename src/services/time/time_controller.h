#pragma once

#include <cstdint>
#include <memory>

#include "save/state_controller.h"
#include "services/time/time_source.h"
#include "values/time_utils.h"

namespace Corvane {

/// The game's clock, which every lasting timer asks. Testers may set it ahead until the next start.
class TimeController : public StateController<TimeController> {
 public:
  explicit TimeController(GameState& owner);

  bool IsAvailable() const { return source->IsAvailable(); }
  bool IsUnavailable() const { return source->IsUnavailable(); }
  engine::UtcTime ServerTime() const { return source->ServerTime() + CheatOffset(); }
  engine::UtcTime InterpolatedTime() const { return source->InterpolatedTime() + CheatOffset(); }
  engine::UtcTime CleanInterpolatedTime() const { return source->InterpolatedTime(); }

  /// The player's time zone in whole hours; half an hour goes to the even one.
  int TimeZoneHoursOffset() const;
  engine::LocalTime TimeZoneTime() const;

  /// Days since 1970.
  int InterpolatedDay() const { return TimeUtils::GetDateTimeDay(InterpolatedTime()); }
  int TimeZoneInterpolatedDay() const { return TimeUtils::GetDateTimeDay(TimeZoneTime()); }

  /// When the save that was loaded had been written, in seconds since 1970.
  int64_t SavedTimestamp() const { return timestamp; }

  int TimeCheatOffsetInSeconds() const { return timeCheatOffset; }
  void SetTimeCheatOffsetInSeconds(int seconds);

  void Update() override { source->Update(); }
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  engine::Ticks CheatOffset() const { return std::chrono::seconds(timeCheatOffset); }

  std::unique_ptr<ITimeCtrl> source = std::make_unique<LocalTimeCtrl>();
  int64_t timestamp = 0;
  int timeCheatOffset = 0;
};

}  // namespace Corvane
