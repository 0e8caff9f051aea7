#include "upgrades/upgrade_gain.h"

#include <algorithm>

#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "level/hud/canvas_pin.h"
#include "upgrades/journal/journal_specs.h"
#include "upgrades/upgrade_shop.h"

namespace Corvane {

void UpgradeGain::Describe(engine::Type<UpgradeGain>& type) {
  type.Field("card", &UpgradeGain::card)
      .Field("frame", &UpgradeGain::frame)
      .Field("specs", &UpgradeGain::specs)
      .Field("corner", &UpgradeGain::corner);
  Hears(type, &UpgradeGain::OnLanded, &UpgradeGain::OnLevelPrepare, &UpgradeGain::OnLevelOut);
}

void UpgradeGain::OnLanded(const UpgradeLanded& event) {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  UpgradeShop::Item* item = shop ? shop->GetItem(event.UpgradeKey) : nullptr;
  if (inLevel || event.TierBefore < 0 || !item || item->upgrades.Empty()) return;
  // Of several beds the first one speaks for all.
  if (card->Active() && shown == event.UpgradeKey) return;
  shown = event.UpgradeKey;
  card->SetActive(false);
  card->SetActive(true);
  specs->Setup(*item, event.TierBefore);
  CanvasPin& pin = CanvasPin::Pin(*card, *event.Foot);
  pin.worldOffset = {};
  pin.UpdatePosition();
  const bool above = card->Position().y < corner->Position().y;
  pin.worldOffset.y = above ? event.Height : 0;
  pin.UpdatePosition();
  frame->SetPivot({0.5f, above ? 0.0f : 1.0f});
  const engine::Vec3 place = card->Position();
  const float left = corner->Position().x, right = 2 * Object().Position().x - left;
  frame->Object().SetPosition({std::clamp(place.x, left, right), place.y, place.z});
}

void UpgradeGain::OnLevelPrepare(const Level_Prepare&) {
  inLevel = true;
  card->SetActive(false);
}

}  // namespace Corvane
