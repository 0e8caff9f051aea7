/*
 * Draws one upgrade as an entry of the journal's list: its picture, a row of pips for its tiers,
 * and marks for locked, finished and recommended. Set does the full drawing and remembers the item
 * and the window, which a tap is passed on to. Later events adjust the entry; a timer makes one
 * pip blink, and a change of tier stops it and runs Set again. Before the first Set, item is null
 * and the event handlers return or skip their work.
 */
#include "upgrades/journal/journal_item.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/draw/material_content.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/template.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "hotel/hotel_config.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/recommendation_controller.h"
#include "values/locale_utils.h"

namespace Corvane {

using engine::Inactive;

static UpgradeShop& Shop() { return *HotelConfig::Instance()->upgradeShop; }

void JournalItem::Describe(engine::Type<JournalItem>& type) {
  type.Field("objectPreviewRoot", &JournalItem::objectPreviewRoot)
      .Field("deselectedSprite", &JournalItem::deselectedSprite)
      .Field("selectedSprite", &JournalItem::selectedSprite)
      .Field("cardBack", &JournalItem::cardBack)
      .Field("desaturationTargets", &JournalItem::desaturationTargets)
      .Field("desaturationMaterial", &JournalItem::desaturationMaterial)
      .Field("titleLabel", &JournalItem::titleLabel)
      .Field("lockObject", &JournalItem::lockObject)
      .Field("upgsLayout", &JournalItem::upgsLayout)
      .Field("recommended", &JournalItem::recommended)
      .Field("maxRate", &JournalItem::maxRate)
      .Field("upgSample", &JournalItem::upgSample)
      .Call("OnClick", &JournalItem::OnClick);
  Hears(type, &JournalItem::OnTimer, &JournalItem::OnTier, &JournalItem::OnRecommendation);
}

void JournalItem::Set(UpgradeShop::Item& shown, JournalWindow& owner) {
  item = &shown;
  window = owner;
  const bool locked = item->IsJournalLocked();
  const int tier = item->Tier(), count = int(item->tiers.size());
  const bool hasNext = tier < count - 1;
  ShowPicture(locked);
  lockObject->SetActive(locked);
  upgsLayout->SetActive(hasNext && !locked);
  // The starting tier has no pip: three tiers make two pips, and at tier 1 the first of them is
  // on.
  if (hasNext) ShowPips(tier, count - 1);
  maxRate->SetActive(!hasNext);
  recommended->SetActive(RecommendationController::Instance()->RecommendedUpgrade() == item->Name);
  LocaleUtils::SetLocale(titleLabel.Get(), Shop().TermOf(item->Name, "Name"));
}

void JournalItem::ShowPicture(bool locked) {
  // The old preview has to be gone at once, or the lookup below could find it again under the same
  // root.
  if (previewItem) previewItem->DestroyNow();
  previewItem = Shop().FindOrCreateShopPreview(*objectPreviewRoot, item->Name, locked ? 0 : item->Tier());
  // A null material takes the grey off again, so an entry that was locked before regains its
  // colours.
  const std::shared_ptr<engine::Material> material = locked ? desaturationMaterial : nullptr;
  const auto colour = [&](auto& part) { part.SetSharedMaterial(material); };
  for (const auto& target : desaturationTargets) colour(*target);
  // Hidden parts are included, so none turns up in the wrong colours when it is shown later.
  previewItem->Each<engine::Graphic>(Inactive::Include, colour);
  previewItem->Each<engine::SpriteRenderer>(Inactive::Include, colour);
}

void JournalItem::ShowPips(int tier, int count) {
  // Pips are added when too few and hidden when too many, so an entry can be set again for an item
  // with fewer tiers.
  while (int(upgToggles.size()) < count)
    upgToggles.emplace_back(upgSample->Copy(upgsLayout.Get()).Get<engine::Toggle>());
  for (int i = 0; i < int(upgToggles.size()); ++i) {
    upgToggles[size_t(i)]->Object().SetActive(i < count);
    upgToggles[size_t(i)]->SetOn(i < tier);
  }
}

engine::Toggle* JournalItem::Pip(int tier) const {
  // Null for a tier without a pip, such as -1 or the last tier, so callers have to check.
  return tier >= 0 && tier < int(upgToggles.size()) ? upgToggles[size_t(tier)].Get() : nullptr;
}

void JournalItem::Block(bool block, bool instantTransition) {
  auto& button = Needed(Get<engine::Button>());
  // The selected entry cannot be tapped again; it also gets its own back and grows to 1.1.
  button.interactable = !block;
  cardBack->SetSprite(block ? selectedSprite : deselectedSprite);
  engine::ScaleTo(button.targetGraphic->Object(), block ? 1.1f : 1, instantTransition ? 0 : 0.2f).Play();
}

void JournalItem::OnClick() {
  if (window) window->SwitchItem(*this, false, false);
}

// The pip of the tier that is on its way blinks.
void JournalItem::OnTimer(const Upgrades_TimerChange& event) {
  if (!item || event.Name != item->Name) return;
  // Pips count from 0, so the one at the present tier stands for the next: at tier 1 it is the
  // second.
  engine::Toggle* pip = Pip(item->Tier());
  // The pip is switched on below, so later ticks end here and do not start the blinking again.
  if (!pip || pip->IsOn()) return;
  pip->SetOn(true);
  Needed(pip->Get<engine::Animator>()).SetBool("blinking", true);
}

void JournalItem::OnTier(const Upgrades_UpgradeTierChange& event) {
  if (!item || event.Name != item->Name || !window) return;
  // The tier has already risen, so the pip that blinked is one below it: on reaching tier 2, it is
  // pip 1.
  if (engine::Toggle* pip = Pip(item->Tier() - 1)) Needed(pip->Get<engine::Animator>()).SetBool("blinking", false);
  // The full redraw is needed because the picture, the pips and the mark for the last tier depend
  // on the tier.
  Set(*item, *window);
  Needed(Get<engine::ClipPlayer>()).Play("new");
}

void JournalItem::OnRecommendation(const Upgrades_RecommendationUpdated& event) {
  if (item) recommended->SetActive(event.Name == item->Name);
}

}  // namespace Corvane
