/*
 * Gathers guests of one family at a station, so that they get the order named by `order` together.
 * Each frame OnFrame() notes the families of evicted guests, lets FindCompany() mark who still
 * lacks company, and after a win has Gather() call the missing ones. These steps rest on Family(),
 * whose string tells families apart, and on AreTogether(), which compares two guests by it.
 * Resetting the level forgets the departures and ends the calling.
 */
#include "level/stations/reunion.h"

#include <algorithm>

#include "engine/animation/rig_player.h"
#include "engine/time/clock.h"
#include "engine/tree/tree_asset.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/interactables/interactable.h"
#include "level/orders/order_asset.h"
#include "level/staff/hint_controller.h"
#include "level/stations/company.h"

namespace Corvane {

using State = Order::State;

void Reunion::Describe(engine::Type<Reunion>& type) {
  type.Field("order", &Reunion::order)
      .Field("hurry", &Reunion::hurry)
      .Field("haste", &Reunion::haste)
      .Field("camera", &Reunion::camera)
      .Call("IsAnybodyExpected", &Reunion::IsAnybodyExpected)
      .Call("IsFamilyHere", &Reunion::IsFamilyHere)
      .Call("AskForTap", &Reunion::AskForTap)
      .Call("IsTurnOf", &Reunion::IsTurnOf);
  Hears(type, &Reunion::OnLevelReset, &Reunion::OnClosing, &Reunion::OnOrderStateChange);
}

void Reunion::OnLevelReset(const Level_Reset&) {
  gone.clear();
  isCalling = false;
}

void Reunion::OnClosing(const Level_Closing& event) {
  isCalling = event.Won;
  finger = nullptr;
  callsSince = engine::Clock::Get().Time();
}

// The family is the look that Company finds for the guest's rig, so guests of the same look belong
// together. Whoever has another souvenir, or no logic tree, gets the empty string.
std::string Reunion::Family(const Guest& guest) const {
  engine::BehaviorTree* life = guest.LogicBehavior();
  if (!life || life->Variables().Read<OrderAsset*>("souvenir") != order) return "";
  return Get<Company>()->Look(guest.InChildren<engine::RigPlayer>());
}

bool Reunion::WantsIt(const Guest& guest) const {
  return guest.order && guest.order->asset == order && !guest.order->IsOver();
}

bool Reunion::IsHere(const Guest& guest) const { return guest.IsServable() && guest.order->asset == order; }

// Not symmetric: only `other` is checked for being evicted or done. Two empty families compare
// equal, which is why IsAwaiting() and LacksPicture() rule out the empty one themselves.
bool Reunion::AreTogether(const Guest& guest, const Guest& other) const {
  const bool isDone = other.IsEvicted() || (other.order && other.order->asset == order && other.order->IsOver());
  return &guest != &other && !isDone && Family(guest) == Family(other);
}

bool Reunion::HasCompany(const Guest& guest) const {
  return engine::AtWork<Guest>::First([&](const Guest& one) { return AreTogether(guest, one) && IsHere(one); });
}

// Mates who are in the hotel are awaited in any case. Those who have not arrived are awaited only
// until the calling begins or somebody of the family has been evicted.
bool Reunion::IsAwaiting(const Guest& guest) const {
  const std::string family = Family(guest);
  if (family.empty() || HasCompany(guest)) return false;
  return engine::AtWork<Guest>::First([&](const Guest& one) { return AreTogether(guest, one); }) ||
         (!isCalling && !gone.contains(family));
}

// Takes the first guest at work who wants the order and either has a mate coming or need not wait
// for one. If A1's mate is in the hotel but not coming, while B1's is, family B has its turn: true
// for B2 as well, false for A1. A guest of another family in the queue blocks everybody.
bool Reunion::IsTurnOf(engine::Ref<engine::SceneObject> person) const {
  const std::string family = Family(*person->Get<Guest>());
  if (Get<GuestQueue>()->FindFirst([&](const Guest& one) { return Family(one) != family; })) return false;
  const Guest* first = engine::AtWork<Guest>::First([this](const Guest& guest) {
    const auto comesAlong = [&](const Guest& one) { return AreTogether(guest, one) && IsComing(one); };
    return WantsIt(guest) && (engine::AtWork<Guest>::First(comesAlong) || !IsAwaiting(guest));
  });
  return first && Family(*first) == family;
}

// Asking AreTogether() both ways also makes sure that the guest itself is neither evicted nor
// done.
bool Reunion::LacksPicture(const Guest& guest) const {
  const auto isMate = [&](const Guest& one) { return AreTogether(guest, one) && AreTogether(one, guest); };
  return !Family(guest).empty() && engine::AtWork<Guest>::First(isMate);
}

// Needs a logic behavior. In Gather() the family that is not empty has already proved that there
// is one.
bool Reunion::IsComing(const Guest& guest) const {
  return guest.LogicBehavior()->Tree() == hurry || (guest.order && guest.order->asset == order);
}

void Reunion::Call(Guest& guest) const {
  const bool isMovingIn = guest.GetSuite() && (!guest.order || guest.order->IsOver()) && guest.personWalker &&
                          guest.personWalker->CurrentSpeed() > 0;
  // Nothing is lost by giving up here or below, as Gather() tries again every frame while it is
  // calling.
  if (isMovingIn) return;
  if (guest.order && !guest.order->IsOver()) {
    if (guest.IsServed()) return;
    Interactable* service = guest.order->Interactable();
    // The place in line is given up while the order still runs, before it is cancelled.
    if (auto* line = service ? service->Get<GuestQueue>() : nullptr) line->Release(guest.Object());
    guest.order->Cancel();
  }
  guest.ignoresGuestCounter = true;  // It has come and will go only once.
  guest.RoutineBehavior()->Stop();
  guest.SetSuite(nullptr);
  // From here on IsComing() is true, so Gather() does not call this guest again.
  guest.LogicBehavior()->SetTree(hurry);
}

void Reunion::FindCompany() {
  std::set<std::string> shown;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    if (!WantsIt(*guest)) continue;
    guest->order->lacksCompany = IsHere(*guest) && IsAwaiting(*guest);
    // insert() reports true for the first of a family only: of A1 and A2, A1 shows the wish and A2
    // is marked as shown by the other.
    guest->order->isShownByOther = !shown.insert(Family(*guest)).second;
  }
}

// The staff may stand there already, and would take whoever comes alone.
void Reunion::OnOrderStateChange(const Order::StateChange& change) {
  if (change.order->asset == order && change.prevState == State::NON_SERVABLE) FindCompany();
}

void Reunion::OnFrame() {
  // Done before FindCompany(), so that a guest whose mate has just left stops waiting in the same
  // frame. An empty family may get in, but IsAwaiting() returns before it looks that up.
  for (const Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsEvicted()) gone.insert(Family(*guest));
  FindCompany();
  if (finger && !IsFamilyHere()) HideFinger();
  if (isCalling) Gather();
}

void Reunion::HideFinger() {
  // By then it may point at something else.
  if (engine::Clock::Get().Time() < fingerUntil) finger->SetActive(false);
  finger = nullptr;
  // Lets AskForTap() show a finger for the next family without waiting for the old time to run
  // out.
  fingerUntil = 0;
}

void Reunion::Gather() {
  constexpr double roomIsGiven = 3.5;  // Whoever still hopes for a suite may get one first.
  const double now = engine::Clock::Get().Time();
  // If the level closes at 10.0, guests who need a suite are left alone until 13.5.
  const auto hopes = [&](const Guest& one) { return one.NeedsSuite() && now < callsSince + roomIsGiven; };
  // A family already on its way is preferred, so the choice stays with it from frame to frame.
  // Once its order is over, LacksPicture() turns false and the next family is called.
  const Guest* first = engine::AtWork<Guest>::First([this](auto& one) { return LacksPicture(one) && IsComing(one); });
  if (!first) first = engine::AtWork<Guest>::First([this](const Guest& one) { return LacksPicture(one); });
  for (Guest* one : engine::AtWork<Guest>::All()) {
    if (!first || (one != first && !AreTogether(*first, *one))) continue;
    one->Hurry(haste);
    if (!IsComing(*one) && !hopes(*one)) Call(*one);
  }
}

bool Reunion::IsAnybodyExpected() const {
  return !Guest::WaitingFor(*Get<Interactable>()).empty() ||
         engine::AtWork<Guest>::First([this](const Guest& one) { return LacksPicture(one); });
}

bool Reunion::IsFamilyHere() const {
  return std::ranges::any_of(Guest::WaitingFor(*Get<Interactable>()),
                             [this](const Guest* one) { return HasCompany(*one); });
}

void Reunion::AskForTap() {
  constexpr double fingerStays = 1.7;
  constexpr float fromBelow = 0;  // Clear of the family, and of what stands beside the camera.
  const double now = engine::Clock::Get().Time();
  // A finger shown at 20.0 keeps further ones away until 21.7, however often this is called.
  if (!IsFamilyHere() || !camera || now < fingerUntil) return;
  finger = HintController::AskForTap(*camera);
  if (!finger) return;
  fingerUntil = now + fingerStays;
  finger->SetLocalRotation(fromBelow);
}

}  // namespace Corvane
