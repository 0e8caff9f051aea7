#pragma once

#include <string>

#include "configuration/feature_infos.h"
#include "save/keeper.h"
#include "shop/ad_types.h"

namespace Corvane {

// Controllers whose part of the game is not there yet. They keep their save elements whole and answer what the rest
// asks of them as on a player's first day.

class PurchasesController : public Keeping<StateController<PurchasesController>> {
 public:
  using Keeping::Keeping;
  /// Tells everyone. What the product holds is paid out by whoever brings the products.
  void PurchaseComplete(const std::string& productId);
};

class HolidaysManager : public Keeping<SController> {
 public:
  /// There is no holiday.
  const HolidayInfo* CheckEvent(const std::string& /*name*/) { return nullptr; }
  std::string debugName() const override { return "HolidaysManager"; }
};

class AdsController : public Keeping<StateController<AdsController>> {
 public:
  using Keeping::Keeping;
  /// There is nothing to watch.
  bool IsAdAvailable(AdTypes /*purpose*/) const { return false; }
};

/// Will fetch the player's progress from the cloud.
class DownloadController : public Keeping<StateController<DownloadController>> {
 public:
  using Keeping::Keeping;
  /// Nobody can log in yet, so nothing waits for the player there.
  bool IsLoginRewardClaimed() const { return true; }
};

}  // namespace Corvane
