#pragma once

#include "engine/ui/button.h"
#include "shop/adverts/ads_controller.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

struct Ads_AvailabilityChanged;
struct Ads_TVTimerChange;
struct Level_Out;
struct Network_ConnectionStatusChanged;
struct Purchase_Complete;

/// The television in the menu, for those who have never paid. While all films have been seen, a tap tells when there
/// are new ones.
class TelevisorWidgetScript : public engine::Component {
 public:
  static void Describe(engine::Type<TelevisorWidgetScript>& type);
  void Init(AdsController& ads) { adsController = &ads; }

  engine::Button& Btn() const { return *btn; }

  void OnCreate() override;

 private:
  void Update();
  void OnClick();
  void OnTVTimerChange(const Ads_TVTimerChange& event);
  void OnAvailability(const Ads_AvailabilityChanged& event);
  void OnConnection(const Network_ConnectionStatusChanged&) { Update(); }
  void OnMenu(const Level_Out&) { Update(); }
  void OnPurchase(const Purchase_Complete&) { Update(); }

  AdsController* adsController = nullptr;
  engine::Ref<engine::Button> btn;
  engine::Ref<TooltipSummoner> tooltip;
  int64_t lastTimeSeconds = -1;  ///< Those that the tooltip shows.
};

}  // namespace Corvane
