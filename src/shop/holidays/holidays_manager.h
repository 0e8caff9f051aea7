#pragma once

#include <string>

#include "configuration/feature_infos.h"
#include "save/keeper.h"

namespace Corvane {

/// Will know which holiday the configuration has for today. So far there is none.
class HolidaysManager : public Keeping<SController> {
 public:
  static constexpr const char* DefaultHolidaysName = "none";

  /// Null while it is not going.
  const HolidayInfo* GetHoliday(const std::string& /*name*/) { return nullptr; }
  /// The same, and everybody is told when that is something new.
  const HolidayInfo* CheckEvent(const std::string& /*name*/) { return nullptr; }
  const HolidayEventStruct& HolidayEventFlag() const { return holidayEventFlag; }
  void SetHolidayEventFlag(const HolidayEventStruct& value) { holidayEventFlag = value; }
  /// For testers: whatever is asked for is going.
  void SetDebug(bool /*on*/) {}

  std::string debugName() const override { return "HolidaysManager"; }

 private:
  HolidayEventStruct holidayEventFlag;
};

}  // namespace Corvane
