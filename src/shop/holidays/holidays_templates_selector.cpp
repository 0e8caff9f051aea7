/*
 * Puts a copy of one template under its own scene object, chosen by the name of the holiday that
 * is going. OnStart reads the flag kept by HolidaysManager, because the event may have been fired
 * before this object existed; later changes arrive through OnHoliday. Both set eventName and then
 * call SpawnTemplates.
 */
#include "shop/holidays/holidays_templates_selector.h"

#include "configuration/general_configs.h"
#include "engine/base/log.h"
#include "engine/base/services.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "shop/holidays/holidays_manager.h"

namespace Corvane {

void HolidaysTemplatesSelector::Describe(engine::Type<HolidaysTemplatesSelector>& type) {
  type.Field("templates", &HolidaysTemplatesSelector::templates);
  Hears(type, &HolidaysTemplatesSelector::OnHoliday);
}

static std::string NameOf(const HolidayEventStruct& flag) {
  const bool isNamed = flag.isGoing && flag.holidayInfo && !flag.holidayInfo->name.empty();
  return isNamed ? flag.holidayInfo->name : HolidaysManager::DefaultHolidaysName;
}

void HolidaysTemplatesSelector::OnStart() {
  // A hotel that is shown by itself knows no holidays.
  engine::Services& services = engine::Services::Get();
  eventName = services.Has<HolidaysManager>() ? NameOf(services.Find<HolidaysManager>().HolidayEventFlag())
                                              : HolidaysManager::DefaultHolidaysName;
  SpawnTemplates();
}

void HolidaysTemplatesSelector::OnHoliday(const Holiday_Event& event) {
  eventName = NameOf(event.HolidayEventFlag);
  SpawnTemplates();
}

void HolidaysTemplatesSelector::SpawnTemplates() {
  // The old copy has to go first, or the next line would return and nothing new would be made.
  if (spawnedObject && GeneralConfigs::IsCheater()) spawnedObject->DestroyNow();
  if (spawnedObject) return;
  // A holiday without an entry falls back to "none". An entry that holds null does not: it ends in
  // the warning below.
  const std::string key = templates.Find(eventName) ? eventName : HolidaysManager::DefaultHolidaysName;
  engine::Template* const* found = templates.Find(key);
  if (found && *found)
    spawnedObject = &(*found)->Copy(&Object());
  else
    engine::Log::Warning("holydays {} not found", key);
}

}  // namespace Corvane
