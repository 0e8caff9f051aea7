#pragma once

#include "save/keeper.h"

namespace Corvane {

class HolidaysManager;

/// Will know when to ask the player to rate the game. So far it never does.
class RateUsController : public Keeping<SController> {
 public:
  explicit RateUsController(HolidaysManager& holidays) : holidays(holidays) {}

  bool IsRateRequired() const { return false; }
  /// Not again before the next level is won.
  bool OfferedOnLevel() const { return true; }
  void SetOfferedOnLevel(bool /*value*/) {}
  /// Opens the page where the game is rated.
  void ShowRateUsActivity() {}

  std::string debugName() const override { return "RateUsController"; }

 protected:
  HolidaysManager& holidays;
};

}  // namespace Corvane
