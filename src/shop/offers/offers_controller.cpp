/*
 * Runs three slots, for the regular, the special and the holiday offer. The IsNew methods check
 * whether an offer is due and start it through Begin, which fires an event and saves. Update then
 * ends timers that have run out and tells the views how the slots stand, while Purchase ends a
 * slot early. A slot keeps its name after its end, because the next choice depends on what ran
 * last. Only the name is saved; Load looks the offer up again.
 */
#include "shop/offers/offers_controller.h"

#include <algorithm>
#include <utility>

#include "engine/base/services.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "shop/holidays/holidays_manager.h"
#include "shop/offers/offers_config.h"
#include "values/xml_utils.h"

namespace Corvane {

/// Before the chain of offers begins again, in hours: what has ended stays away for a while.
static constexpr float restOfChain = 7 * 24;

static constexpr const char* holidayOffer = "halloween_2020";

static TimeDelta Hours(float hours) { return TimeDelta::FromHours(hours); }

template <class HadSet>
void OffersController::Begin(Slot& slot, const Offer& offer, float hours) {
  // The fresh slot drops the old timer and the purchase mark. It has to be complete before the
  // event is fired, since listeners may ask about it.
  slot = Slot{OffTimer(), offer.id, false, &offer};
  slot.timer.Start(Hours(hours));
  EventManager::Fire(HadSet{});
  Owner.Save();
}

/// Null until the last one has rested for long enough.
const Offer* OffersController::NextOffer() const {
  if (const Offer* last = regular.offer) {
    if (regular.timer.isActive) return nullptr;
    const Offer* next = OffersConfig::GetById(regular.wasPurchased ? last->yesIapId : last->noIapId);
    // A successor of another type than Base counts as none, so the chain ends there.
    if (next && next->type != OfferType::Base) next = nullptr;
    const float cooldown = regular.wasPurchased ? last->yesCooldown : last->noCooldown;
    // Without a successor the rest is at least 168 hours: a cooldown of 24 becomes 168, one of 200
    // stays 200. After that the chain starts over with the default offer below.
    const float rest = next ? cooldown : std::max(cooldown, restOfChain);
    // The time left is negative after the end, so its opposite is how long the slot has rested.
    // Ten hours after the end, a cooldown of 24 still gives null.
    if (-regular.timer.TimeLeft() <= Hours(rest).Span()) return nullptr;
    if (next) return next;
  }
  // The configuration is not tested for null here, because IsNewOffer does so before it calls
  // this.
  const auto& offers = OffersConfig::Load()->OffersConfigs;
  auto first =
      std::ranges::find_if(offers, [](const Offer& offer) { return offer.type == OfferType::Base && offer.isDefault; });
  return first == offers.end() ? nullptr : &*first;
}

bool OffersController::IsNewOffer() {
  const OffersConfig* config = OffersConfig::Load();
  if (!config || ProgressController::Instance()->LevelId().level < config->EntryLevel) return false;
  const Offer* next = NextOffer();
  if (!next) return false;
  // Cleared before Begin, which saves; afterwards the old mark would be in the save.
  hasBeenSeen = false;
  Begin<Offer_HadSet>(regular, *next, next->existingTime);
  return true;
}

bool OffersController::IsNewSpecialOffer() {
  const OffersConfig* config = OffersConfig::Load();
  if (!config || special.timer.isActive) return false;
  const ProgressController& progress = *ProgressController::Instance();
  // The special offer that ran last is not due again until another one or ResetSpecial has
  // replaced its name. For LevelFailed, a failCount of 3 is not met by a FailCount of 2.
  const auto isDue = [&](const Offer& offer) {
    return offer.type == OfferType::Special && offer.id != special.name && offer.specLevel == progress.LevelId() &&
           (offer.reason != SpecialOfferReason::LevelFailed || progress.FailCount() >= offer.failCount);
  };
  auto due = std::ranges::find_if(config->OffersConfigs, isDue);
  if (due == config->OffersConfigs.end()) return false;
  Begin<SpecialOffer_HadSet>(special, *due, due->existingTime);
  return true;
}

bool OffersController::IsNewHolidayOffer() {
  const HolidayInfo* going = engine::Services::Get().Find<HolidaysManager>().CheckEvent("halloween");
  const Offer* offer = going ? OffersConfig::GetById(holidayOffer) : nullptr;
  // The slot still holds the name after the offer has ended and after loading, so the same holiday
  // offer does not begin twice.
  if (!offer || ProgressController::Instance()->LevelId() < going->lockedUntil || holiday.name == offer->id)
    return false;
  // This offer lasts as long as the holiday, not for its existingTime: begun 36 hours before the
  // end, it runs 36 hours.
  const std::chrono::duration<float, std::ratio<3600>> left = going->end - engine::LocalNow();
  Begin<HolidayOffer_HadSet>(holiday, *offer, left.count());
  return true;
}

void OffersController::Purchase(const std::string& productId) {
  for (Slot* slot : {&regular, &special, &holiday}) {
    // A slot that never held an offer has an empty name, which an empty identifier would match.
    if (productId.empty() || slot->name != productId) continue;
    slot->timer = OffTimer::Zero();  // From now on it rests.
    slot->wasPurchased = true;
    EventManager::Fire(Offer_Offed{productId});
    Owner.Save();
  }
}

void OffersController::LookAtOffer() {
  // Saves at the first look only; further calls do nothing until a new regular offer clears the
  // mark.
  if (std::exchange(hasBeenSeen, true)) return;
  Owner.Save();
}

template <class TimerChange>
static void TellTimer(const auto& slot) {
  // Also fired for slots that are empty or have ended, as the menu's row removes its widget on
  // hearing that nothing is available.
  EventManager::Fire(TimerChange{slot.offer, slot.IsAvailable(), slot.timer.NextTickDelta()});
}

void OffersController::Update() {
  if (regular.timer.TryComplete()) EventManager::Fire(Offer_Offed{regular.name});
  for (Slot* slot : {&special, &holiday})
    if (slot->timer.TryComplete()) EventManager::Fire(SpecialOffer_Offed{slot->name});
  TellTimer<Offer_TimerChange>(regular);
  TellTimer<SpecialOffer_TimerChange>(special);
  TellTimer<HolidayOffer_TimerChange>(holiday);
}

void OffersController::PlusTime(float hours) {
  for (Slot* slot : {&regular, &special, &holiday}) slot->timer.PlusTime(hours);
  Owner.Save();
}

OffersController::Slot& OffersController::Slot::Load(pugi::xml_node node) {
  timer.Load(node);
  timer.CorrectStart();
  name = XmlUtils::GetAttrValue(node, "name", "");
  wasPurchased = XmlUtils::GetAttrValue(node, "is_purchased", false);
  // An identifier that the configuration lacks gives null, but the name is kept and saved again.
  if (!name.empty()) offer = OffersConfig::GetById(name);
  return *this;
}

void OffersController::Slot::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "name", name);
  XmlUtils::AddAttrValue(element, "is_purchased", wasPurchased);
}

void OffersController::Load(pugi::xml_node node) {
  // The regular slot lies on the element itself, the other two in children of their own. Save has
  // to write the same layout.
  regular.Load(node);
  hasBeenSeen = XmlUtils::GetAttrValue(node, "has_been_seen", false);
  special.Load(node.child("special"));
  holiday.Load(node.child("holiday"));
}

void OffersController::Save(pugi::xml_node element) {
  regular.timer.SaveForce(element);  // Also one that has ended: the rest of the chain is counted from there.
  regular.Save(element);
  XmlUtils::AddAttrValue(element, "has_been_seen", hasBeenSeen);
  for (const auto& [key, slot] : {std::pair("special", &special), {"holiday", &holiday}}) {
    pugi::xml_node child = element.append_child(key);
    // No rest is counted from the end of these two, so SaveForce is not needed.
    slot->timer.Save(child);
    slot->Save(child);
  }
}

}  // namespace Corvane
