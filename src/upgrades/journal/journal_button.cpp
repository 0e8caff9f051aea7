/*
 * Leads from the menu to the journal and shows a notice on the button when a recommended upgrade
 * can be had. Changes of coins, crystals and tiers all end in UpdateNotice, which works the notice
 * out afresh. A launched or delivered upgrade sets rests, which keeps the notice away until
 * OnActivate clears it.
 */
#include "upgrades/journal/journal_button.h"

#include "events/event_manager.h"
#include "events/menu_events.h"
#include "events/meta_events.h"
#include "events/window_events.h"
#include "hotel/hotel_config.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrade_shop.h"
#include "windows/window_controller.h"

namespace Corvane {

void JournalSummoner::OnPointerClick(engine::PointerEvent&) { EventManager::Fire(Menu_ShowJournal{id}); }

void JournalButton::Describe(engine::Type<JournalButton>& type) {
  type.Field("icon", &JournalButton::icon)
      .Field("notice", &JournalButton::notice)
      .Field("upgrade", &JournalButton::upgrade);
  Hears(type, &JournalButton::OnCoins, &JournalButton::OnCrystals, &JournalButton::OnLaunched,
        &JournalButton::OnDelivered, &JournalButton::OnTier, &JournalButton::OnAppear, &JournalButton::OnDisappear);
}

void JournalButton::OnStart() {
  const HotelConfig* hotel = HotelConfig::Instance();
  // Without a regional icon the button keeps the sprite it was set up with.
  if (hotel && hotel->regionalAssets.upgradeIcon) icon->SetSprite(hotel->regionalAssets.upgradeIcon);
}

void JournalButton::UpdateNotice() {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  RecommendationController& recommendations = *RecommendationController::Instance();
  notice->SetActive(!rests && shop && recommendations.IsRecommendedAvailable());
  // An active notice implies that shop is not null, as the line above has just checked it.
  if (notice->ActiveSelf()) shop->ShowNext(*upgrade, recommendations.RecommendedUpgrade());
}

void JournalButton::Rest() {
  rests = true;
  UpdateNotice();
}

void JournalButton::OnAppear(const Window_Appear& event) {
  // Just the image is disabled; the component goes on listening and can bring it back.
  if (event.Window->Type == WindowType::JournalWindow) icon->SetEnabled(false);
}

void JournalButton::OnDisappear(const Window_Disappear& event) {
  if (event.Window->Type == WindowType::JournalWindow) icon->SetEnabled(true);
}

void JournalButton::OnActivate() {
  rests = false;
  // The icon is put back here too, so a button that comes up does not depend on the journal's
  // disappearance event.
  icon->SetEnabled(true);
  UpdateNotice();
}

}  // namespace Corvane
