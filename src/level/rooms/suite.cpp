/*
 * Keeps the state of one suite, which is its owner, its dirt, its signs and its sleeper, and
 * decides what a tap on it means. Changes of owner and of cleanliness end in TellLevel, which
 * updates the signs of all suites, because what one shows depends on whether another is ready.
 * Reservations are left to booking and the sleeper to bed, and both have to hear of a new owner. A
 * tap goes through OnPointerDown, which tries its meanings in a fixed order until one applies.
 */
#include "level/rooms/suite.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/animation/rig_player.h"
#include "engine/collision/collider.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "hotel/people/character_rig_state.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/tappable.h"
#include "level/guests/thought.h"
#include "level/hud/misses_widget.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/item_order.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/reception_desk.h"
#include "level/staff/selector.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "level/stations/item_consumer.h"
#include "upgrades/upgradeable_objects.h"
#include "upgrades/upgradeable_values.h"

namespace Corvane {

// The call named "IsSleeping" is bound to SetSleeping, so it changes the state and does not ask
// for it.
void Suite::Describe(engine::Type<Suite>& type) {
  type.Field("type", &Suite::type)
      .Field("guestPoint", &Suite::guestPoint)
      .Field("trainerGraphics", &Suite::trainerGraphics)
      .Field("guestAnimations", &Suite::guestAnimations)
      .Field("door", &Suite::door)
      .Field("cleanStation", &Suite::cleanStation)
      .Field("itemReceiver", &Suite::itemReceiver)
      .Field("dirt", &Suite::dirt)
      .Field("shine", &Suite::shine)
      .Field("linenWish", &Suite::linenWish)
      .Field("urge", &Suite::urge)
      .Field("luggage", &Suite::luggage)
      .Field("joy", &Suite::joy)
      .Field("words", &Suite::words)
      .Field("delight", &Suite::delight)
      .Field("plate", &Suite::plate)
      .Field("frame", &Suite::frame)
      .Field("kind", &Suite::kind)
      .Field("selector", &Suite::selector)
      .Field("premiumPatience", &Suite::premiumPatience)
      .Part(&Suite::booking)
      .Part(&Suite::bed)
      .Field("onOwnerAssigned", &Suite::onOwnerAssigned)
      .Field("onOwnerKicked", &Suite::onOwnerKicked)
      .Call("IsFree", &Suite::IsFree)
      .Call("IsClean", &Suite::IsClean)
      .Call("IsSecondBest", &Suite::IsSecondBest)
      .Call("CleanStation", &Suite::CleanStation)
      .Call("Clean", &Suite::Clean)
      .Call("Shine", &Suite::Shine)
      .Call("MakeDirty", &Suite::MakeDirty)
      .Call("Litter", &Suite::Litter)
      .Call("ServeGuest", &Suite::ServeGuest)
      .Call("KickOwner", &Suite::KickOwner)
      .Call("Delight", &Suite::Delight)
      .Call("IsSleeping", &Suite::SetSleeping);
}

bool Suite::HasSuites() {
  return engine::AtWork<Suite>::First([](Suite& one) { return one.IsFree(); }) != nullptr;
}

// Either it is kept for somebody, or a guest who checks in would be right here, has no right suite
// by CheckInLine and none booked.
bool Suite::IsAwaited() const {
  const auto needsIt = [this](const Guest& guest) {
    const MoveInOrder* stay = CheckInLine::CheckInOf(guest);
    return stay && stay->IsRight(*this) && !CheckInLine::RightSuite(*stay) && !Booking::SuiteOf(guest);
  };
  return KeptFor() || engine::AtWork<Guest>::First(needsIt);
}

void Suite::OnStart() {
  EventManager::Subscribe(this, &Suite::OnLevelReset);
  EventManager::Subscribe(this, &Suite::OnObjectiveUpdate);
  EventManager::Subscribe(this, &Suite::OnWon);
  EventManager::Subscribe(this, &Suite::OnOrderAssigned);
  EventManager::Subscribe(this, &Suite::OnOrderStateChange);
  if (selector) selector->onSelectionChangd.Add(this, &Suite::OnSelectionChanged);
  // Setting the same owner again leaves bed and errand alone, but brings door, flags and signs in
  // line with it, and reports an owner who was there from the beginning.
  SetOwner(owner.Get());
}

// The owner itself is left to the guests' own way of beginning anew.
void Suite::OnLevelReset(const Level_Reset&) {
  booking.Cancel();
  SetSleeping(false);
  Clean();
  if (itemReceiver) itemReceiver->Object().SetActive(false);
  SetSelectionMaterial(false);
  heldUpFor = 0;
}

// The old owner is needed for the comparisons and for hadOwner, so these come before the
// assignment. The flags are cleared before TellLevel, since the signs read them. When one guest
// directly follows another, only onOwnerAssigned may be invoked, and onOwnerKicked is kept for a
// suite that is left without an owner.
void Suite::SetOwner(Guest* value) {
  // Nobody stays in bed, or unseen, once the suite is another's.
  if (bed.IsSleeping() && owner != value) SetSleeping(false);
  if (owner != value) {
    bed.Arrive();
    ForgetErrand();
  }
  const bool hadOwner = bool(owner), wasKept = value && booking.GiveTo(*value);
  owner = value;
  isDream = isSecondBest = isReached = false;
  TellLevel();
  SetDoorOpen(!value);
  // Who comes by themselves answers no tap, and at the party none is for a suite.
  if (value && !wasKept && !LevelController::IsPayDoubled()) onOwnerAssigned.Invoke(Object());
  if (!value && hadOwner) onOwnerKicked.Invoke(Object());
}

void Suite::TellLevel() {
  if (LevelController* level = LevelController::Instance()) level->OnSuitesChanged.Tell(*this);
  // A suite that becomes free or clean can end the urge of another one, so updating only this one
  // would leave old signs standing.
  for (Suite* one : engine::AtWork<Suite>::All()) one->UpdateSigns();
}

/// Somebody is there, or will come, who has no suite yet.
static bool IsAnySuiteNeeded() {
  // Without an objective to ask, a suite counts as needed.
  const auto& guests = ObjectivesController::GuestsObjective;
  return !guests || guests->ExpectsMore() ||
         engine::AtWork<Guest>::First([](const Guest& guest) { return guest.NeedsSuite(); });
}

/// Whether somebody who waits first for a suite would love to live there, as far as any such suite is to be had.
static bool IsWantedFirst(const Suite& suite) {
  // Only the first guest with a wish counts. If it wants kind A and some A has no owner, even a
  // dirty one, only suites of kind A give true. If every A has an owner, or nobody has a wish, all
  // suites do.
  const Guest* first = engine::AtWork<Guest>::First(CheckInLine::WishOf);
  const auto isDream = [&](const Suite& one) { return !one.Owner() && CheckInLine::WishOf(*first)->IsRight(one); };
  return !first || isDream(suite) || !engine::AtWork<Suite>::First(isDream);
}

// The caller has to check luggage. The picture is taken from what the owner carries, and the last
// one stays when there is nothing to copy.
void Suite::UpdateLuggage() {
  const auto* body = owner ? owner->InChildren<engine::RigPlayer>() : nullptr;
  const engine::Sprite* carried = body ? body->Shows("case") : nullptr;
  auto* picture = luggage->Get<engine::SpriteRenderer>();
  if (carried && picture) picture->SetSprite(carried);
  luggage->SetActive(isReached && owner && !isLittered && bed.IsEmpty());
}

void Suite::UpdateSigns() {
  if (kind) kind->SetActive(LevelController::Playing() && MissesWidget::AreCounted());
  booking.UpdateCard();
  if (luggage) UpdateLuggage();
  if (linenWish) linenWish->SetActive(!IsClean() && IsAnySuiteNeeded());
  if (!urge) return;
  // If the first guest wants kind A, a clean free B is not enough as long as an A has no owner.
  // The dirty A then shows its urge, though a suite is free.
  const bool isOneReady = engine::AtWork<Suite>::First([](Suite& one) { return one.IsFree() && IsWantedFirst(one); });
  urge->SetActive(!IsClean() && !owner && !isOneReady && IsWantedFirst(*this));
}

void Suite::OnFrame() {
  booking.Watch();
  // Time adds up only while the urge is shown and some guest has a wish for a suite, and a level
  // reset sets it back to 0.
  if (urge && urge->Active() && engine::AtWork<Guest>::First(CheckInLine::WishOf))
    heldUpFor += engine::Clock::Get().Delta();
}

void Suite::KickOwner() {
  if (owner) owner->SetSuite(nullptr);
}

// The enabled state of the station is the only record of dirt. A suite without a station is always
// clean.
bool Suite::IsClean() const { return !cleanStation || !cleanStation->ActiveAndEnabled(); }

// The station's own collider is switched with it, so that a clean one catches no taps. TellLevel
// comes last, because the signs ask IsClean.
void Suite::SetClean(bool value) {
  if (!cleanStation) return;
  isLittered = false;
  ShowDirt(!value);
  if (shine) shine->SetActive(false);
  engine::SceneObject& station = cleanStation->Object();
  cleanStation->SetEnabled(!value);
  if (auto* collider = station.InChildren<engine::Collider>(engine::Inactive::Include)) collider->SetEnabled(!value);
  auto* animator = station.Get<engine::Animator>();
  // With an animator the object stays active here and only gets the trigger, which is why IsClean
  // asks whether the station is enabled. An inactive one cannot play anything and is switched
  // directly.
  if (station.ActiveSelf() && animator)
    animator->SetTrigger(value ? "Hide" : "Revive");
  else
    station.SetActive(!value);
  TellLevel();
}

bool Suite::IsAnybodyPicked() {
  const auto isPicked = [](const ReceptionDesk* desk) { return desk->Line().Picked() != nullptr; };
  return std::ranges::any_of(engine::Scenes::Get().All<ReceptionDesk>(), isPicked);
}

// An errand is cancelled only while the receiver's object is not active. Without a receiver queue
// is null, so the one check covers both.
void Suite::ForgetErrand() {
  TaskQueue* queue = itemReceiver ? TaskQueue::GetInstance(itemReceiver->servantRole) : nullptr;
  if (queue && !itemReceiver->Object().Active()) queue->Cancel(*itemReceiver, false);
}

void Suite::Nod() {
  if (!booking.Nod() && plate) plate->Play();
}

void Suite::Offer() {
  if (frame) frame->Play();
}

// Only the look changes, as the station stays as it is and IsClean gives the same answer as
// before. The luggage disappears with the next UpdateSigns.
void Suite::Litter() {
  isLittered = true;
  ShowDirt(true);
}

void Suite::ShowDirt(bool value) {
  for (const auto& one : dirt)
    if (one) one->SetActive(value);
}

void Suite::Shine() {
  if (!shine) return;
  // Switching it off first lets it begin again when it is still on.
  shine->SetActive(false);
  shine->SetActive(true);
}

void Suite::ServeGuest() {
  if (owner && owner->IsServable()) owner->TellServed("item-received");
}

void Suite::SetDoorOpen(bool value) {
  // The object is the closed door, so it is active when the suite is not open.
  if (door) door->SetActive(!value);
}

engine::Animator* Suite::FurnitureAnimator() const {
  engine::SceneObject* furniture = trainerGraphics ? trainerGraphics->GetCurrentTier() : nullptr;
  return furniture ? furniture->Get<engine::Animator>() : nullptr;
}

std::string Suite::GuestAnimation() const {
  if (guestAnimations.empty()) return {};
  const int tier = trainerGraphics ? trainerGraphics->CurrentTier() : 0;
  // With 3 animations, tier 5 gives the last one, at index 2, and tier -1 the first.
  return guestAnimations[size_t(std::clamp(tier, 0, int(guestAnimations.size()) - 1))];
}

// This is what the furniture has to wait to keep pace with the guest: a guest clip of 3 and a
// furniture clip of 2 give 1. An unknown guest clip counts as 1, an unknown furniture clip as long
// as the guest's, which gives 0. The result is negative when the furniture takes longer.
float Suite::OperatingDelay() const {
  engine::Animator* furniture = FurnitureAnimator();
  const auto* work = furniture ? furniture->Tagged<RigAnimation>("operating") : nullptr;
  if (!work || !owner) return 0;
  auto lengthOf = [](const engine::Component& place, const std::string& clip, float unknown) {
    const auto* player = place.InChildren<engine::RigPlayer>(engine::Inactive::Include);
    const engine::Rig::Clip* found = player && player->Data() ? player->Data()->FindClip(clip) : nullptr;
    return found ? found->length : unknown;
  };
  const float guestTime = lengthOf(*owner, GuestAnimation(), 1);
  return guestTime - lengthOf(*furniture, work->animationClip, guestTime);
}

/// It goes on to its end, however short the sleep: what swells has to shrink again.
void Suite::Rejoice() {
  if (!joy) return;
  joy->SetActive(false);
  joy->SetActive(true);
}

/// Words find no place there between all the wishes, and looking for one takes time.
static bool IsHallCrowded() {
  constexpr int manyWishes = 8;
  return std::ranges::count_if(engine::AtWork<Guest>::All(), &Guest::IsServable) >= manyWishes;
}

bool Suite::Delight() {
  if (!isDream || !owner) return false;
  owner->FaceCamera();
  if (auto* body = owner->InChildren<engine::RigPlayer>()) body->Gesture(delight);
  // The words are always taken away first, so that they begin anew, or stay away when the hall is
  // crowded.
  if (words) words->SetActive(false);
  if (words) words->SetActive(!IsHallCrowded());
  Rejoice();
  return true;
}

void Suite::SetSleeping(bool value) {
  // Once reached, the suite stays so after waking, until SetOwner clears it. The luggage needs
  // this, as it is shown only when the bed is empty again.
  isReached = isReached || value;
  // What was said at the window would cover the bed.
  if (words && value) words->SetActive(false);
  if (engine::Animator* animator = FurnitureAnimator()) {
    animator->SetFloat("LoopDelay", OperatingDelay());
    animator->SetBool("Operating", value);
  }
  bed.SetSleeping(value);
  UpdateSigns();
}

/// At the party after the goal a tap on a suite is one on whoever lives there.
static bool IsServedAtOnce(const engine::Ref<Guest>& owner) {
  // A true result means that the order has been served and the tap is used up.
  const bool isReady = LevelController::LastOrdersLeft() > 0 && owner && owner->IsReady();
  Interactable* service = isReady ? owner->order->Interactable() : nullptr;
  return service && service->ServeAtOnce(*owner);
}

bool Suite::IsGuestThere() const {
  constexpr float aStep = 30;
  return owner && (owner->Object().Position() - GuestPoint().Position()).Flat().Length() < aStep;
}

bool Suite::HasOpenOrder() const {
  return owner && owner->IsWaiting() && owner->order->Interactable() == itemReceiver.Get();
}

// A wish passes through three stages, and all count: the next thought of a guest who is there, an
// order that cannot be served yet, and an open one.
bool Suite::HasWish() const {
  const Order* order = owner ? owner->order.get() : nullptr;
  // For a moment it is no thought any more, and not yet seen.
  const bool isComing =
      order && order->GetState() == Order::State::NON_SERVABLE && order->Interactable() == itemReceiver.Get();
  return HasOpenOrder() || isComing || (IsGuestThere() && Thought::NextWishOf(*owner));
}

bool Suite::NeedsTap() const {
  return HasOpenOrder() && !owner->Get<Tappable>()->IsSeenTo() && !itemReceiver->IsInVain();
}

// Needs an owner and a receiver. Things to spare count for what the guest waits for now as well as
// for its next thought.
bool Suite::IsWishAtHand() const {
  const TaskQueue* errands = TaskQueue::GetInstance(itemReceiver->servantRole);
  const auto* thought = dynamic_cast<const OrderItemAsset*>(Thought::NextWishOf(*owner));
  return errands && std::ranges::any_of(errands->ToSpare(), [&](const ItemType& thing) {
           return owner->WaitsFor(thing) || (thought && thought->Thing() == thing);
         });
}

/// The player has tapped that right before, and so means whoever wants it.
static bool WasJustAskedFor(const Guest& guest) {
  constexpr double aMoment = 2;
  return engine::AtWork<Interactable>::First([&](const Interactable& one) {
    const auto* source = dynamic_cast<const IItemSource*>(&one);
    return source && one.SecondsSinceTap() < aMoment && guest.WaitsFor(source->SourceType());
  });
}

bool Suite::IsForGuest(const engine::PointerEvent& tap) const {
  constexpr float besideThem = 80, closeToThem = 45, halfARoom = 175, wallBegins = 120;
  const auto* body = owner ? owner->InChildren<engine::RigPlayer>(engine::Inactive::Include) : nullptr;
  if (!body || !HasWish() || owner->Get<Tappable>()->GivesWay(this)) return false;
  const engine::SceneObject* hit = tap.hit.object.Get();
  // The order matters: an empty card is never a tap on the guest, while a hit on the sleeper is
  // one even if somebody already sees to it.
  if (booking.IsEmptyCard(tap)) return false;
  if (hit && bed.IsSleeper(*hit)) return true;
  if (owner->Get<Tappable>()->IsSeenTo()) return false;
  // The finger is brought into the suite's own space, so the same distances hold wherever the
  // suite stands.
  const engine::Vec3 finger = Object().ToLocal(engine::Camera::Main()->ScreenToWorld(engine::Vec3(tap.position)));
  const float inBed = Object().ToLocal(body->Object().Position()).x,
              upright = Object().ToLocal(GuestPoint().Position()).x;
  // Whoever waits for a suite gets it, unless its guest was nearly hit. What that one wants may have just been fetched.
  if (booking.WouldBeKept()) {
    // With the guest at x = 50, a finger from -30 to 130 means the guest when its wish is at hand,
    // but only from 5 to 95 when it is not. Anything farther off is left for the booking.
    const bool isAtHand = IsWishAtHand();
    if (isAtHand && WasJustAskedFor(*owner) && bed.IsWhereOneSits(finger)) return true;
    return std::abs(finger.x - inBed) < (isAtHand ? besideThem : closeToThem);
  }
  // With the guest at x = 50 in bed and its point at -60, the strip reaches from -140 to 130 at
  // any height. A finger at x = 150 is outside it, but still counts below y = 120, since it is
  // within 175 of the middle.
  const bool isBeside =
      finger.x > std::min(inBed, upright) - besideThem && finger.x < std::max(inBed, upright) + besideThem;
  return isBeside || (finger.y < wallBegins && std::abs(finger.x) < halfARoom);
}

// The guest comes before the desks, and the desks before booking, cleaning and the card. Each step
// returns once it has used the tap, so a later one runs only if all before it declined.
void Suite::OnPointerDown(engine::PointerEvent& event) {
  if (IsServedAtOnce(owner)) return;
  if (IsForGuest(event)) return owner->Get<Tappable>()->Send();
  for (ReceptionDesk* desk : engine::Scenes::Get().All<ReceptionDesk>())
    if (IsFree() && !KeptFor() && desk->Reserve(*this)) return;
  // Never both, or players wonder what else they have done.
  if (booking.KeepForNext()) return;
  // IsClean is false only if there is a station, so it needs no check of its own here.
  if (!owner && !IsClean()) return cleanStation->Invoke();
  if (booking.IsEmptyCard(event)) return booking.KeepForNewcomer();
  // When the suite is kept for somebody else, the owner is sent for only if an open order still
  // needs the tap.
  if (owner && (NeedsTap() || !KeptFor())) owner->Get<Tappable>()->Send();
}

void Suite::OnSelectionChanged(bool) {
  // The new value is not used, because the material is chosen afresh from IsSelectable, and only
  // while the selector is shown.
  if (selector && selector->ActiveAndEnabled()) SetSelectionMaterial(true);
}

// The selector is switched even if furniture or config is absent, and only the material is skipped
// then.
void Suite::SetSelectionMaterial(bool show) {
  if (!selector) return;
  selector->Object().SetActive(show);
  engine::SceneObject* furniture = trainerGraphics ? trainerGraphics->GetCurrentTier() : nullptr;
  const HotelConfig* config = HotelConfig::Instance();
  if (!furniture || !config) return;
  const auto& shown =
      selector->IsSelectable() ? config->availableSelectionMaterial : config->unavailableSelectionMaterial;
  // Inactive parts are included, so that one which appears later does not differ from the rest.
  // Hiding sets null on all of them.
  furniture->Each<engine::SpriteRenderer>(
      engine::Inactive::Include, [&](engine::SpriteRenderer& part) { part.SetSharedMaterial(show ? shown : nullptr); });
}

engine::Template* SuiteType::Template() const {
  const HotelConfig* config = HotelConfig::Instance();
  // Find returns a pointer to the entry, so null stands for an absent config or an unknown key,
  // and the entry itself is read only after that check.
  auto* const* found = config ? config->suiteTypes.Find(key) : nullptr;
  return found ? *found : nullptr;
}

}  // namespace Corvane
