/*
 * Keeps a promise of one suite to one guest and draws it as a card. KeepForNext takes a guest from
 * a desk's line and stores them in next; from then on the code asks KeptFor, which also checks
 * that the promise still holds. Watch runs in each frame and turns promises into check-ins, takes
 * over guests promised to other suites, and lets early taps come true. GiveTo ends the promise
 * when an owner arrives.
 */
#include "level/rooms/booking.h"

#include <algorithm>

#include "engine/animation/clip_player.h"
#include "engine/animation/rig_player.h"
#include "engine/collision/collider.h"
#include "engine/draw/camera.h"
#include "engine/input/event_system.h"
#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/misses_widget.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "sound/sound_manager.h"

namespace Corvane {

void Booking::Describe(engine::Type<Booking>& type) {
  type.Field("card", &Booking::card).Field("emptyCard", &Booking::emptyCard).Call("KeepForNext", &Booking::KeepForNext);
}

/// Until double pay begins, when there is room for all.
static bool AreSuitesKept() { return LevelController::TakesTasks() && LevelController::LastOrdersLeft() <= 0; }

// A stored guest is not enough: they must still wish for a suite, and suites must still be kept.
// So a promise lapses without anybody clearing next.
Guest* Booking::KeptFor() const { return next && CheckInLine::WishOf(*next) && AreSuitesKept() ? next.Get() : nullptr; }

Suite* Booking::SuiteOf(const Guest& guest) {
  return engine::AtWork<Suite>::First([&](const Suite& one) { return one.KeptFor() == &guest; });
}

// A suite that is already promised changes hands only for somebody who was picked to wait for it.
bool Booking::MayBeKept(const ReceptionDesk& desk) const {
  return AreSuitesKept() && (!KeptFor() || desk.Line().PickedToWaitFor(suite));
}

bool Booking::WouldBeKept() const {
  return std::ranges::any_of(engine::Scenes::Get().All<ReceptionDesk>(), [this](const ReceptionDesk* desk) {
    return MayBeKept(*desk) && desk->Line().WhoIsToWaitFor(suite);
  });
}

bool Booking::KeepForNext() {
  const Guest* before = KeptFor();
  for (ReceptionDesk* desk : engine::Scenes::Get().All<ReceptionDesk>()) {
    // Asked anew for each desk: once one desk has supplied a guest, the next can replace them only
    // with a picked one.
    Guest* guest = MayBeKept(*desk) ? desk->TakeWhoIsToWaitFor(suite) : nullptr;
    if (guest) KeepFor(*guest);
  }
  suite.Nod();
  // False also when the same guest keeps it, since the holders before and after are compared.
  return KeptFor() != before;
}

void Booking::KeepForNewcomer() {
  constexpr double aMoment = 1.2;
  openUntil = engine::Clock::Get().Time() + aMoment;
}

void Booking::CountDream(const Guest& guest) const {
  MoveInOrder *stay = CheckInLine::WishOf(guest), *before = KeptFor() ? CheckInLine::WishOf(*KeptFor()) : nullptr;
  if (MissesWidget::AreCounted() && stay && stay->DreamsOf(suite)) stay->CountDream(before, CardPlace());
}

void Booking::KeepFor(Guest& guest) {
  // Must precede the new promise, because it reads from KeptFor whose dream is being replaced.
  CountDream(guest);
  next = guest;
  // There may be nobody left who would wait for the others.
  for (Suite* one : engine::AtWork<Suite>::All()) one->booking.UpdateCard();
  Sound::Play(AudioEvent::AcceptButtonTap);
  EventManager::Fire(CustomEvent{"suite-kept"});
  engine::EventSystem::Get().EndDoubleTap();  // The card may have come under the finger.
  if (auto* body = guest.InChildren<engine::RigPlayer>()) body->Gesture("thank");
}

bool Booking::GiveTo(Guest& owner) {
  const bool wasKept = next.Get() == &owner;
  // Counted while next still names the guest who loses the suite; after the reset there would be
  // nobody to compare with.
  if (!wasKept && KeptFor()) CountDream(owner);
  next = nullptr;
  return wasKept;
}

/// Somebody in line was promised none, and would live there: the player is about to send them.
static bool IsLeftToPlayer(const Suite& suite) {
  return engine::AtWork<Guest>::First([&](const Guest& guest) {
    const MoveInOrder* stay = CheckInLine::WishOf(guest);
    return stay && stay->IsRight(suite) && !Booking::SuiteOf(guest);
  });
}

Suite* Booking::KeptInVain() const {
  Suite* other = engine::AtWork<Suite>::First([this](const Suite& one) {
    // KeptFor has already made sure of a wish, which is why the next line may use it unchecked.
    const Guest* guest = one.IsFree() ? nullptr : one.KeptFor();
    return guest && CheckInLine::WishOf(*guest)->IsRight(suite);
  });
  return other && !IsLeftToPlayer(suite) ? other : nullptr;
}

void Booking::TakeOver(const Suite& other) {
  // The starting point is taken before the guest is let in, while the card is still where the
  // player last saw it.
  const engine::Vec3 from = other.booking.CardPlace().Position();
  if (!ReceptionDesk::LetIn(*other.KeptFor(), suite) || !card) return;
  constexpr float seconds = 0.45f;
  // A flight under way is finished first. Otherwise its halfway position would be read below as
  // the card's resting place, and it would stay there.
  cardFlight.Complete();
  const engine::Vec3 place = card->Object().LocalPosition();
  card->Object().SetPosition(from);
  cardFlight = engine::MoveLocalTo(card->Object(), place, seconds).Ease(engine::Easing::InOutQuad).Play();
}

void Booking::Watch() {
  constexpr double toBeGivenAway = 1;
  const double now = engine::Clock::Get().Time();
  // Whoever leaves when the goal is reached still stands there, and whoever waits gets the key at the party.
  const bool canBeHad = suite.IsFree() && !LevelController::IsPayDoubled();
  // Moves along while the suite is taken or promised, so it stops at the moment the suite becomes
  // free for anybody. If that is at 20, other suites' guests are looked at after 21.
  if (!canBeHad || KeptFor()) freeSince = now;
  if (canBeHad && KeptFor()) ReceptionDesk::LetIn(*KeptFor(), suite);
  Suite* other = now > freeSince + toBeGivenAway ? KeptInVain() : nullptr;
  if (other) TakeOver(*other);
  // The face of an arriving guest goes by time and by suite.isReached, so it is checked in each
  // frame while it shows.
  if (card && card->Object().ActiveSelf() && !KeptFor()) UpdateCard();
  // A tap at 10 keeps trying until 11.2. WouldBeKept is asked first, or the suite would nod in
  // each of these frames.
  if (now < openUntil && WouldBeKept()) KeepForNext();
}

void Booking::UpdateCard() {
  if (!card) return;
  constexpr double aMoment = 0.7;
  const bool isOffered = !KeptFor() && !suite.IsFree() && !LevelController::IsPayDoubled() && WouldBeKept();
  // The face of whoever is on the way there soon leaves its place to the next one.
  const bool isNew = !suite.isReached && !(isOffered && engine::Clock::Get().Time() > suite.takenAt + aMoment);
  const Guest* onTheWay = isNew && AreSuitesKept() ? suite.Owner() : nullptr;
  // A promise goes before the guest on the way there.
  const Guest* guest = KeptFor() ? KeptFor() : onTheWay;
  card->Object().SetActive(guest);
  if (emptyCard) emptyCard->SetActive(!guest && isOffered);
  const auto* body = guest ? guest->InChildren<engine::RigPlayer>() : nullptr;
  auto* portrait = card->InChildren<engine::RigPlayer>(engine::Inactive::Include);
  if (body && portrait && portrait->Skin() != body->Skin()) portrait->SetSkin(body->Skin());
}

engine::SceneObject& Booking::CardPlace() const { return card ? card->Object() : suite.Object(); }

bool Booking::IsEmptyCard(const engine::PointerEvent& tap) const {
  if (!emptyCard) return false;
  if (tap.hit.object == emptyCard) return true;
  // Something else was hit, so the place of the tap is compared with the card's area directly.
  // This needs an active card with a collider, and a main camera.
  const auto* area = emptyCard->Active() ? emptyCard->Get<engine::Collider>() : nullptr;
  const engine::Camera* hotel = engine::Camera::Main();
  return area && hotel && area->Contains(hotel->ScreenToWorld(engine::Vec3(tap.position)).Flat());
}

bool Booking::Nod() {
  const bool hasFace = card && card->ActiveAndEnabled();
  if (hasFace) card->Play();
  return hasFace;
}

}  // namespace Corvane
