/*
 * Turns taps on a desk, its guests and the suites into payments and check-ins. A tap either serves
 * somebody at once or leaves its wish in picked, expected, reserved, isForSuite or isForPayment,
 * and Call() then asks for the servant. OnStart settles which guest it is, OnUpdate waits while
 * the offer is open and then moves the guest in or takes the money, and OnEnd calls the desk again
 * for what is left. CheckInLine answers who comes first; the desk keeps what has to last between
 * taps.
 */
#include "level/rooms/reception_desk.h"

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "engine/collections/pick.h"
#include "engine/draw/camera.h"
#include "engine/input/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest_queue.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/dual_reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/servant.h"
#include "sound/sound_manager.h"

namespace Corvane {

using engine::TaskStatus;

void ReceptionDesk::Describe(engine::Type<ReceptionDesk>& type) {
  type.Base<Interactable>()
      .Field("guestPoint", &ReceptionDesk::guestPoint)
      .Field("servantPoint", &ReceptionDesk::servantPoint)
      .Field("leavePoint", &ReceptionDesk::leavePoint)
      .Field("turn", &ReceptionDesk::turn)
      .Field("room", &ReceptionDesk::room)
      .Field("queue", &ReceptionDesk::queue)
      .Part(&ReceptionDesk::advice)
      .Call("IsAwaitedBy", &ReceptionDesk::IsAwaitedBy)
      .Call("GuideNext", &ReceptionDesk::GuideNext)
      .Call("CleanSuites", &ReceptionDesk::CleanSuites)
      .Call("ServeAll", &ReceptionDesk::ServeAll);
}

void ReceptionDesk::OnCreate() {
  Interactable::OnCreate();
  if (!queue) queue = Get<GuestQueue>();
}

void ReceptionDesk::Reset() {
  talk = {};
  offer.GuideNext(0);
  picked = expected = nullptr;
  reserved.clear();
  isForSuite = isForPayment = false;
}

// The order matters: an open choice keeps its guest, then come payers, then whoever a tapped suite
// is for, then anybody servable. CanStart and OnStart both ask here, so they mean the same guest
// as long as nothing changes in between.
Guest* ReceptionDesk::FirstServable() const {
  if (Guest* guest = offer.ChoosesFor()) return guest;
  if (Guest* payer = Payer()) return payer;
  Guest* next = IsForSuite() ? Line().NextForSuite() : nullptr;
  return next ? next : Line().FirstServable();
}

bool ReceptionDesk::IsForSuite() const { return (isForSuite || !reserved.empty()) && Suite::HasSuites(); }

// Nobody at all counts as moving out, too, so OnStart looks for no one who could pass a missing
// guest.
bool ReceptionDesk::CurrentGuestMoveOut() const {
  const Guest* guest = FirstServable();
  return !guest || !CheckInLine::WishOf(*guest);
}

// Without a camera the place is unknown, and the tap counts for the desk itself, which is what
// null means to OnTapped.
void ReceptionDesk::OnPointerDown(engine::PointerEvent& event) {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return OnTapped(nullptr);
  const engine::Vec3 point = camera->ScreenToWorld(engine::Vec3(event.position));
  Guest* guest = aim.GuestAt(point, *this, Queue());
  // A tap on each of two coins is not for a third one, who is still on the way.
  if (guest || !aim.HasJustPaid(point)) OnTapped(guest);
}

// During the last orders one guest is served without the servant: the tapped one, or the first who
// waits. Later steps rely on BringsForward having dealt with wishes that need no call.
void ReceptionDesk::OnTapped(Guest* guest) {
  if (LevelController::LastOrdersLeft() > 0) {
    const std::vector<Guest*> waiting = guest ? std::vector{guest} : Guest::WaitingFor(*this);
    if (!waiting.empty()) ServeAtOnce(*waiting.front());
    return;
  }
  if (guest && BringsForward(*guest)) return;
  // The desk itself is tapped for whoever comes to pay, or else for a suite.
  Guest* meant = guest ? guest : Line().NextToPay();
  // Only a tap on the desk waits for a payer to come near; one on the guest is taken at any
  // distance. From 600 away they are merely expected, and OnFrame takes the payment once they are
  // less than 450 away.
  if (!guest && meant && !IsNear(*meant)) return Expect(*meant);
  if (!meant) meant = Line().NextForSuite();
  const MoveInOrder* stay = meant ? CheckInLine::CheckInOf(*meant) : nullptr;
  if (meant && !stay) return TakePaymentOf(*meant);

  if (Suite::HasSuites()) {
    // While a choice is open, the tap must not leave a wish for one more check-in behind.
    isForSuite = !ChoosesFor();
    Call();
  } else if (guest && stay) {
    CheckInAdvice::ShowSuitesToKeep(*stay);
  }
}

bool ReceptionDesk::IsNear(const Guest& guest) const {
  constexpr float near = 450;
  return (guest.Object().Position() - Object().Position()).Length() < near;
}

void ReceptionDesk::OnFrame() {
  aim.Watch(*this);
  advice.Watch();
  if (!expected || !IsNear(*expected)) return;
  TakePaymentOf(*expected);
  expected = nullptr;
}

static void Gesture(const Guest& guest, const char* clip) {
  if (auto* body = guest.InChildren<engine::RigPlayer>()) body->Gesture(clip);
}

void ReceptionDesk::Expect(Guest& payer) {
  expected = payer;
  if (auto* look = Get<engine::Animator>()) look->SetTrigger("Tapped");
  Gesture(payer, "hello");
}

/// Nobody has to come to the desk first.
static void OpenWish(Guest& guest) {
  // Other states stay as they are, so an order that is further on is not set back.
  if (guest.order->GetState() == Order::State::NON_SERVABLE) guest.SetOrderState(Order::State::SERVABLE);
}

// The check comes first because an expected guest may have been served by the time they are near.
void ReceptionDesk::TakePaymentOf(Guest& guest) {
  if (!CheckInLine::IsStillToPay(guest) || !LevelController::TakesTasks()) return;
  OpenWish(guest);
  isForPayment = true;
  engine::EventSystem::Get().EndDoubleTap();  // From now on a tap there is for what they pass.
  Call();
}

// Where there is a DualReceptionDesk, the desk joins its shared trip instead of becoming a task of
// its own.
void ReceptionDesk::Call() {
  if (isQueued) return;
  if (auto* dual = engine::Scenes::Get().First<DualReceptionDesk>())
    dual->EnqueueSubTask(*this);
  else
    Invoke();
}

/// The first one lets the next one pass, and bows while still calm, but not to whoever has the same dream.
static void Bow(const Guest& first, const Guest& next) {
  const MoveInOrder* stay = CheckInLine::CheckInOf(first);
  const bool isRival = stay && stay->HasDream() && next.order && next.order->asset == stay->asset;
  if (isRival || first.order->GetSpeed() != Order::Speed::FAST) return;
  Gesture(first, "bow");
}

bool ReceptionDesk::HasJustPicked() const {
  constexpr double aMoment = 1.2;
  return picked && engine::Clock::Get().Time() < pickedAt + aMoment;
}

bool ReceptionDesk::IsCalmed(const Guest& guest) const {
  constexpr double aWhile = 5;
  return WasTapped(guest) && engine::Clock::Get().Time() < pickedAt + aWhile;
}

// True means that the tap is dealt with. False leaves it to OnTapped, which goes on to take a
// payment or to call the servant for a check-in.
bool ReceptionDesk::BringsForward(Guest& guest) {
  const MoveInOrder* stay = CheckInLine::WishOf(guest);
  if (!stay) return false;
  // One sees again which suite that guest waits for, or who will have the one it dreams of.
  for (Suite* one : engine::AtWork<Suite>::All())
    if (const Guest* next = one->KeptFor(); next && (next == &guest || stay->DreamsOf(*one))) one->Nod();
  if (Booking::SuiteOf(guest) && !Suite::HasSuites()) return true;
  picked = guest;
  pickedAt = engine::Clock::Get().Time();
  const bool isInside = queue->FindFirst([&](const Guest& one) { return &one == &guest; });
  // Whoever is not in the line yet cannot be moved within it, but stays picked, which counts as
  // soon as the queue has them.
  if (!isInside) {
    Gesture(guest, "hello");
    return true;
  }
  // Each reserved suite already stands for one guest ahead, so those keep their turn: with two
  // reserved, and no choice open, the tapped guest steps before the third who waits.
  Guest* before = Line().NextForSuite(reserved.size());
  if (before == &guest) return offer.ShineRight();
  if (before) {
    Bow(*before, guest);
    queue->LetPass(guest, before);
  }
  if (!guest.IsServable()) return true;  // Its turn comes once it is there.
  // With a choice open the desk turns around at once, within the running task. Without one, the
  // servant still has to be called.
  if (!before || !ChoosesFor()) return false;
  return TurnToNext(), true;
}

// Whoever gets a suite kept is no longer picked, or the next tap on a suite would be for them
// again.
Guest* ReceptionDesk::TakeWhoIsToWaitFor(const Suite& suite) {
  Guest* next = Line().WhoIsToWaitFor(suite);
  if (next == picked.Get()) picked = nullptr;
  if (next) advice.End();
  return next;
}

/// With what it waits for there.
static void TellServed(Guest& guest) {
  using Object = engine::Ref<engine::SceneObject>;
  const Suite* suite = CheckInLine::WishOf(guest) ? guest.GetSuite() : nullptr;
  const Object room = suite ? &suite->Object() : nullptr, place = suite ? &suite->GuestPoint() : nullptr;
  if (suite && !suite->IsSecondBest() && guest.order->GetSpeed() == Order::Speed::FAST && guest.animator)
    guest.animator->SetBool("HappyMood", true);
  guest.TellServed("suite-ready", room, place);
}

// The wish has to be opened before CheckInOf, which knows only servable guests. Otherwise nobody
// could move in straight from the way to the desk.
bool ReceptionDesk::LetIn(Guest& guest, Suite& suite) {
  if (CheckInLine::WishOf(guest)) OpenWish(guest);
  MoveInOrder* stay = CheckInLine::CheckInOf(guest);
  if (!stay || !stay->TryMoveIn(suite)) return false;
  TellServed(guest);
  return true;
}

// The cases go from the quickest to the slowest: somebody moves in at once, or the open choice
// gets the suite, or it is reserved until the servant comes. A suite that is already reserved
// counts as a success, but is not added twice.
bool ReceptionDesk::Reserve(Suite& suite) {
  if (LevelController::LastOrdersLeft() > 0)
    return std::ranges::any_of(Guest::WaitingFor(*this), [&](Guest* guest) { return LetIn(*guest, suite); });
  if (ChoosesFor()) return Choose(suite), true;
  if (Guest* next = Line().NextFor(suite)) {
    Guest* first = Line().NextForSuite();
    if (first && first != next) Bow(*first, *next);
    advice.End();
    return LetIn(*next, suite);
  }
  if (std::ranges::count(reserved, engine::Ref<Suite>(suite))) return true;
  const auto waiting =
      std::ranges::count_if(Guest::WaitingFor(*this), [](const Guest* guest) { return !guest->HasMovedIn(); });
  // No more suites are reserved than guests wait: with two of them and one suite reserved, another
  // fits, as 2 is more than 1, but a third is refused.
  if (size_t(waiting) <= reserved.size()) return false;
  reserved.emplace_back(suite);
  Call();
  return true;
}

// Needs an open choice, since its guest is dereferenced; Reserve and the callback given to the
// offer both check that. If a picked guest cannot be let in, the steps below still find a use for
// the suite.
void ReceptionDesk::Choose(Suite& suite) {
  Guest* tapped = Line().PickedFor(suite);
  if (tapped && tapped != ChoosesFor() && LetIn(*tapped, suite)) return;
  // The tap may have been meant for somebody further back,
  const Guest* dreamer = Line().DreamerOf(suite);
  if (dreamer && dreamer != ChoosesFor()) {
    // It goes to the front because OnStart looks only at the first reserved suite, and finds the
    // dreamer through it.
    reserved.insert(reserved.begin(), suite);
    return TurnToNext();
  }
  // or still on the way.
  const bool isTheirs = tapped || CheckInLine::CheckInOf(*ChoosesFor())->IsRight(suite);
  Guest* newcomer = isTheirs ? nullptr : Line().NextFor(suite);
  if (!newcomer || !LetIn(*newcomer, suite)) offer.Choose(suite);
}

void ReceptionDesk::CleanSuites() {
  for (Suite* suite : engine::AtWork<Suite>::All()) suite->Clean();
}

void ReceptionDesk::ServeAll() {
  for (Guest* guest : Guest::WaitingFor(*this)) ServeAtOnce(*guest);
}

// Works without the servant. Whoever has no wish for a suite is served right away; for others
// MoveInAnywhere() is tried first, and only if that fails does IsDoublePayTold() decide.
bool ReceptionDesk::ServeAtOnce(Guest& guest) {
  MoveInOrder* stay = CheckInLine::WishOf(guest);
  // At the party there is room for all.
  const bool isServed = !stay || stay->MoveInAnywhere() || LevelController::IsDoublePayTold();
  if (isServed) TellServed(guest);
  return isServed;
}

// Payers are let through before suites are asked about, so a level without suites can still take
// money. DualReceptionDesk asks this again just before it starts the desk.
Interactable::CanStartResult ReceptionDesk::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult allowed = Interactable::CanStart(servant, hints);
  if (!allowed.IsReadyToStart) return allowed;
  if (!FirstServable()) return WithHint(Refused(), hints);
  if (!ManualRoomSelection || CurrentGuestMoveOut()) return allowed;
  return Suite::HasSuites() ? allowed : WithHint(Refused("no-rooms", servant), hints);
}

static void TellRoutine(const Guest* guest, const char* event) {
  if (guest && guest->RoutineBehavior()) guest->RoutineBehavior()->SendEvent(event);
}

// The guest may be another one than the first: the dreamer of the tapped suite, or without such a
// suite whoever goes before the next. The suite is read here since BeginCheckIn takes it off the
// list. If there is no guest, currentGuest stays null and OnUpdate ends the task as a failure.
void ReceptionDesk::OnStart(Servant& servant) {
  hostess = servant;
  const engine::Ref<Suite> tapped = reserved.empty() ? nullptr : reserved.front();
  Guest *next = FirstServable(), *other = nullptr;
  if (!CurrentGuestMoveOut()) other = tapped ? Line().DreamerOf(*tapped) : Line().WhoGoesBeforeNext();
  const bool passes = other && other != next;
  if (passes) Bow(*next, *other);
  currentGuest = passes ? other : next;
  if (!currentGuest) return;
  if (servant.personWalker) servant.personWalker->Face(currentGuest->Object());
  order = currentGuest->order;
  moveOut = !CheckInLine::WishOf(*currentGuest);
  if (!moveOut) BeginCheckIn(tapped.Get(), passes);
}

// One check-in uses up isForSuite and one reserved suite, so that OnEnd calls the desk again only
// for the rest.
void ReceptionDesk::BeginCheckIn(Suite* tapped, bool passes) {
  isForSuite = false;
  if (!reserved.empty()) reserved.erase(reserved.begin());
  advice.End();
  SetTalking(true);
  if (!ManualRoomSelection) return;
  const auto stay = std::dynamic_pointer_cast<MoveInOrder>(order);
  // The offer may call back when the desk or the choice is gone, so both are checked before
  // Choose.
  offer.Begin(stay, tapped, passes, [desk = engine::Ref<ReceptionDesk>(this)](Suite& suite) {
    if (desk && desk->ChoosesFor()) desk->Choose(suite);
  });
  if (!ChoosesFor()) return;
  if (turn) {
    PlaceTurn();
    TellRoutine(currentGuest.Get(), "step-forward");
  }
  if (!offer.IsAsking()) advice.HelpWhoseDreamIsTaken(*stay);
}

void ReceptionDesk::PlaceTurn() const {
  const engine::Vec3 halfAPace{0, -26};
  turn->SetPosition(queue->GetSeat(currentGuest->Object())->Position() + halfAPace);
}

void ReceptionDesk::SetTalking(bool value) const {
  if (currentGuest && currentGuest->animator) currentGuest->animator->SetBool("Talk", value);
  if (hostess && hostess->animator) hostess->animator->SetBool("Talk", value);
}

static Suite* AnyFree() {
  std::vector<Suite*> free = engine::AtWork<Suite>::All();
  std::erase_if(free, [](const Suite* one) { return !one->IsFree(); });
  return free.empty() ? nullptr : engine::PickAny(free);
}

// A payment is done in one update, while a check-in runs until its suite is chosen. A payer who
// turns up meanwhile makes it fail on purpose: OnEnd then calls the desk again for the payment,
// and spares the waiting guest the anger.
TaskStatus ReceptionDesk::OnUpdate(Servant&) {
  if (!currentGuest || order->IsOver()) return TaskStatus::Failure;
  if (moveOut) {
    Sound::Play(AudioEvent::ReceptionPayment);
    return TaskStatus::Success;
  }
  if (ChoosesFor()) {
    // Somebody pays meanwhile.
    if (Payer()) return TaskStatus::Failure;
    if (turn) PlaceTurn();
    offer.Watch();
    return TaskStatus::Running;
  }
  // The cast to a reference would throw for any other order, but moveOut is false only if OnStart
  // found a MoveInOrder.
  Suite* suite = ManualRoomSelection ? offer.Chosen() : AnyFree();
  const bool goes = suite && dynamic_cast<MoveInOrder&>(*order).TryMoveIn(*suite);
  return goes ? TaskStatus::Success : TaskStatus::Failure;
}

// Starts over with the same servant and without OnEnd, so the task goes on. It needs a hostess
// from an earlier OnStart, and isForSuite has to be set before FirstServable is asked again.
void ReceptionDesk::TurnToNext() {
  TurnAway();
  isForSuite = true;
  OnStart(*hostess);
}

void ReceptionDesk::TurnAway() {
  // The guest of a check-in may be gone.
  if (order && !moveOut) {
    TellRoutine(currentGuest.Get(), "queue-updated");
    offer.End();
    SetTalking(false);
  }
  currentGuest = nullptr;
  order = nullptr;
}

// The guest must be told before TurnAway forgets them. Reserved suites outlive only a success with
// somebody servable left; otherwise they are dropped, and of the desk's own wishes only a payment
// can call it again.
void ReceptionDesk::OnEnd(Servant* servant, TaskStatus status) {
  const bool isServed = currentGuest && status == TaskStatus::Success;
  if (isServed)
    TellServed(*currentGuest);
  else if (currentGuest && currentGuest->IsServable() && !Payer())
    TellRoutine(currentGuest.Get(), "get-angry");
  Guest* next = isServed ? Line().FirstServable() : nullptr;
  if (next) next->order->SetLocked(false);
  TurnAway();
  Interactable::OnEnd(servant, status);
  isForPayment = Payer();
  if (!next) {
    reserved.clear();
    isForSuite = false;
  }
  // If the desk was asked for again while it ran, a second Invoke() would be too many. It only has
  // to count as queued, so that Call() does not add it once more.
  const bool isCalledAgain = TimesAsked() > 0;
  if (!isCalledAgain && (isForPayment || IsForSuite())) Invoke();
  isQueued = isQueued || isCalledAgain;
}

}  // namespace Corvane
