/*
 * Two pieces of the menu deal with the journal of upgrades. A click on the summoner picks the
 * upgrade that the journal is to recommend, and then asks the menu for the journal. The button
 * sets its icon once when it starts, and it listens to events only between OnActivate and
 * OnDeactivate.
 */
#include "menus/journal/journal_button.h"

#include "core/game/main_menu_controller.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "level/configuration/hotel_config.h"
#include "meta/upgrades/recommendation_controller.h"
#include "scene/upgrades/upgrade_shop.h"

namespace Corvane {

void JournalSummoner::OnPointerClick(engine::PointerEvent&) {
  MainMenuController& menu = *MainMenuController::Instance();
  ShowJournal& journal = menu.ShowJournalActivityGenerator();
  // An id of its own wins. With an empty one, the recommendation is looked up at the moment of the
  // click.
  journal.RecommendedId = id.empty() ? RecommendationController::Instance()->RecommendedUpgrade() : id;
  menu.RecommendationActivityGenerator().Cancel();
  journal.Require(false);
}

void JournalButton::Describe(engine::Type<JournalButton>& type) {
  type.Field("icon", &JournalButton::icon).Field("notice", &JournalButton::notice);
}

void JournalButton::OnStart() {
  const HotelConfig* hotel = HotelConfig::Instance();
  // Without a hotel or a regional icon, the sprite that the icon already has stays.
  if (hotel && hotel->regionalAssets.upgradeIcon) icon->SetSprite(hotel->regionalAssets.upgradeIcon);
}

void JournalButton::UpdateNotice() {
  notice->SetActive(UpgradeShop::OfPlayersHotel() && RecommendationController::Instance()->IsRecommendedAvailable());
}

void JournalButton::OnActivate() {
  EventManager::Subscribe(this, &JournalButton::OnCoins);
  EventManager::Subscribe(this, &JournalButton::OnCrystals);
  EventManager::Subscribe(this, &JournalButton::OnLaunched);
  EventManager::Subscribe(this, &JournalButton::OnTier);
  // Events are missed while the button is inactive, so the notice is worked out afresh.
  UpdateNotice();
}

void JournalButton::OnDeactivate() {
  EventManager::Unsubscribe(this, &JournalButton::OnCoins);
  EventManager::Unsubscribe(this, &JournalButton::OnCrystals);
  EventManager::Unsubscribe(this, &JournalButton::OnLaunched);
  EventManager::Unsubscribe(this, &JournalButton::OnTier);
}

}  // namespace Corvane
