/*
 * Answers questions about the game's time and keeps a timestamp in the save. The constructor puts
 * three functions into GameAnswers, through which other code can ask without knowing this
 * controller.
 */
#include "services/time/time_controller.h"

#include <cmath>

#include "values/game_answers.h"
#include "values/xml_utils.h"

namespace Corvane {

TimeController::TimeController(GameState& owner) : StateController(owner) {
  // These ask for the controller of the moment, since the registry may replace it.
  GameAnswers& answers = GameAnswers::Get();
  // None means there is no controller yet or its time is not available, so the asker must be ready
  // for it.
  answers.interpolatedTime = []() -> std::optional<engine::UtcTime> {
    if (!Instance() || !Instance()->IsAvailable()) return std::nullopt;
    return Instance()->InterpolatedTime();
  };
  answers.timeZoneTime = []() -> std::optional<engine::LocalTime> {
    if (!Instance() || !Instance()->IsAvailable()) return std::nullopt;
    return Instance()->TimeZoneTime();
  };
  // A time known to be unavailable counts as settled too, though both functions above then give
  // none.
  answers.isTimeSettled = [] { return Instance() && (Instance()->IsAvailable() || Instance()->IsUnavailable()); };
}

int TimeController::TimeZoneHoursOffset() const {
  // Rounds to whole hours, and halves to the even one: 19800 seconds are 5.5 hours and give 6,
  // while 16200 are 4.5 and give 4.
  return int(std::nearbyint(engine::Clock::Get().ZoneOffset() / 3600.0));
}

engine::LocalTime TimeController::TimeZoneTime() const {
  return engine::LocalTime(InterpolatedTime().time_since_epoch() + std::chrono::hours(TimeZoneHoursOffset()));
}

void TimeController::SetTimeCheatOffsetInSeconds(int seconds) {
  timeCheatOffset = seconds;
  ChangeState();
}

void TimeController::Load(pugi::xml_node node) { timestamp = XmlUtils::GetAttrValue(node, "timestamp", int64_t(0)); }

void TimeController::Save(pugi::xml_node element) {
  // Writes the moment of saving, not the timestamp that was loaded.
  XmlUtils::AddAttrValue(element, "timestamp", TimeUtils::SecondsNow());
}

}  // namespace Corvane
