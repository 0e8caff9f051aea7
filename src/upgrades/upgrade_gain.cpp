/*
 * Shows a card with what an upgrade has brought, next to the object that has just landed. The
 * landing event fills the card; a routine then tries four sides of the object and pins the card
 * where it hides least. A level hides the card and keeps landings from showing it.
 */
#include "upgrades/upgrade_gain.h"

#include <algorithm>

#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "hotel/comments/clear_view.h"
#include "level/hud/canvas_pin.h"
#include "upgrades/journal/journal_specs.h"
#include "upgrades/upgrade_shop.h"

namespace Corvane {

void UpgradeGain::Describe(engine::Type<UpgradeGain>& type) {
  type.Field("card", &UpgradeGain::card)
      .Field("frame", &UpgradeGain::frame)
      .Field("room", &UpgradeGain::room)
      .Field("specs", &UpgradeGain::specs);
  Hears(type, &UpgradeGain::OnLanded, &UpgradeGain::OnLevelPrepare, &UpgradeGain::OnLevelOut);
}

void UpgradeGain::OnStart() {
  if (ClearView* view = ClearView::Instance()) view->KeepClear(*card);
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
  // A routine for the object before could otherwise still move the card.
  StopRoutines();
  Start(StandBeside(*event.Middle, event.Extents));
}

engine::Routine UpgradeGain::StandBeside(engine::Ref<engine::SceneObject> middle, engine::Vec2 extents) {
  co_await engine::NextFrame();  // By then it is as large as its words.
  constexpr float apart = 1.1f;
  const ClearView* view = ClearView::Instance();
  if (!middle || !view) co_return;
  CanvasPin& pin = CanvasPin::Pin(*card, *middle);
  const engine::Vec2 half = (card->ToWorld(engine::Vec3(frame->Size() / 2)) - card->ToWorld({})).Flat();
  const engine::Rect bounds = room->WorldBounds();
  // The limits hold for the card's middle, so half a card is taken off each side: a room from 0 to
  // 1000 and a half width of 150 leave 150 to 850.
  pin.within = engine::Rect::Between(bounds.Min() + half, bounds.Max() - half);
  const auto edge = [&](engine::Vec2 side) {
    pin.worldOffset = engine::Vec3(side * extents);
    return pin.Target();
  };
  const engine::Rect thing = engine::Rect::Between(edge({-1, -1}), edge({1, 1}));
  const auto isItself = [&](const engine::SceneObject& one) { return &one == &frame->Object(); };
  const auto hidden = [&](engine::Vec2 side) {
    constexpr int thingWorth = 1000;
    edge(side);
    const engine::Vec2 place = pin.PlaceAt(side * half * apart);
    const engine::Rect covered = engine::Rect::Between(place - half, place + half);
    // Covering the object itself counts as 1000 more, so such a side wins only if the others hide
    // even more.
    return view->HiddenBy(covered, {}, isItself) + (covered.Overlaps(thing) ? thingWorth : 0);
  };
  // Of equal sides the first wins: below, right, left, above.
  const engine::Vec2 side = std::ranges::min({engine::Vec2{0, -1}, {1, 0}, {-1, 0}, {0, 1}}, {}, hidden);
  // The trials left the last side in the pin, so the chosen one is set again. A half width of 150
  // then gives an offset of 165, a gap of 15.
  edge(side);
  pin.offset = side * half * apart;
  pin.UpdatePosition();
}

void UpgradeGain::OnLevelPrepare(const Level_Prepare&) {
  inLevel = true;
  card->SetActive(false);
}

}  // namespace Corvane
