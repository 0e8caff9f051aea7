/*
 * Looks a holiday up in the configuration, checks it against the local clock, and fires
 * Holiday_Event when the answer changes between going and not going. CheckEvent hands what
 * GetHoliday finds to SetHolidayEventFlag, which keeps the last answer for those who ask later. Of
 * this state only the debug flag is saved.
 */
#include "shop/holidays/holidays_manager.h"

#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "values/xml_utils.h"

namespace Corvane {

const HolidayInfo* HolidaysManager::GetHoliday(const std::string& name) const {
  const ConfsController* confs = ConfsController::Instance();
  const HolidayInfo* holiday = confs ? confs->holidays.Find(name) : nullptr;
  // With debug on, the dates and the active mark are skipped, but a name that is not configured
  // still gives null.
  if (!holiday || debug) return holiday;
  const engine::LocalTime now = engine::LocalNow();
  // The end is exclusive: at exactly that time the holiday is over.
  return holiday->active && holiday->start <= now && now < holiday->end ? holiday : nullptr;
}

const HolidayInfo* HolidaysManager::CheckEvent(const std::string& name) {
  const HolidayInfo* holiday = GetHoliday(name);
  SetHolidayEventFlag({holiday != nullptr, holiday});
  return holiday;
}

void HolidaysManager::SetHolidayEventFlag(const HolidayEventStruct& value) {
  const bool isNews = value.isGoing != holidayEventFlag.isGoing;
  // Stored before the event is fired, so that a listener who reads the flag finds the new value.
  holidayEventFlag = value;
  if (isNews) EventManager::Fire(Holiday_Event{value});
}

void HolidaysManager::SetDebug(bool on) {
  if (!GeneralConfigs::IsCheater()) return;
  debug = on;
  CheckEvent("halloween");
  ChangeState();
}

void HolidaysManager::Load(pugi::xml_node node) { debug = XmlUtils::GetAttrValue(node, "debug", false); }
void HolidaysManager::Save(pugi::xml_node element) { XmlUtils::AddAttrValue(element, "debug", debug); }

// What was found belongs to the configuration, which is made anew, too.
void HolidaysManager::Reset() {
  debug = false;
  holidayEventFlag = {};
}

}  // namespace Corvane
