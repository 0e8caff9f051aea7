#pragma once

#include <string>

#include "configuration/feature_infos.h"
#include "save/state_controller.h"

namespace Corvane {

/// Knows which holiday the configuration has for today, and tells everybody when one begins or ends.
class HolidaysManager : public SController {
 public:
  static constexpr const char* DefaultHolidaysName = "none";

  /// Null while it is not going.
  const HolidayInfo* GetHoliday(const std::string& name) const;
  /// The same, and everybody is told when that is something new.
  const HolidayInfo* CheckEvent(const std::string& name);
  /// The holiday that was asked for last.
  const HolidayEventStruct& HolidayEventFlag() const { return holidayEventFlag; }
  void SetHolidayEventFlag(const HolidayEventStruct& value);
  /// For testers: whatever is asked for is going.
  void SetDebug(bool on);

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Reset() override;
  std::string debugName() const override { return "HolidaysManager"; }

 private:
  bool debug = false;
  HolidayEventStruct holidayEventFlag;
};

}  // namespace Corvane
