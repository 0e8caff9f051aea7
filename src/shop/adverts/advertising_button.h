#pragma once

#include "platform/analytics.h"
#include "shop/adverts/ads_controller.h"

namespace Corvane {

struct Ads_AvailabilityChanged;
struct Ads_FailedToShow;
struct Network_ConnectionStatusChanged;

/// Lets the player watch an advertisement. The button is only there while there is one to watch.
class AdvertisingButton : public engine::Component {
 public:
  static void Describe(engine::Type<AdvertisingButton>& type);
  void Init(AdsController& ads) { adsController = &ads; }

  /// What it is for may be of no use just now.
  void Offer(bool isUseful);
  /// `details` are what analytics hear of the tap besides its purpose and the level.
  void Watch(const AdsController::Parameters& parameters, const Analytics::Parameters& details = {});

  void OnCreate() override;

 private:
  void WatchPlainly() { Watch({}); }
  void Update();
  void OnConnection(const Network_ConnectionStatusChanged&) { Update(); }
  void OnAvailability(const Ads_AvailabilityChanged& event);
  void OnShowFail(const Ads_FailedToShow&);

  AdsController* adsController = nullptr;
  AdTypes type = AdTypes::RestoreLive;
  bool offered = true;
  bool asked = false;  ///< And not yet answered.
};

}  // namespace Corvane
