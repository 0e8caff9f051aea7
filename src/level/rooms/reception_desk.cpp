#include "level/rooms/reception_desk.h"

#include "engine/animation/rig_player.h"
#include "engine/collections/pick.h"
#include "engine/draw/camera.h"
#include "engine/input/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/level_controller.h"
#include "level/flow/waves.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/hud/misses_widget.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/dual_reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/hint_controller.h"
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
      .Call("IsAwaitedBy", &ReceptionDesk::IsAwaitedBy)
      .Call("GuideNext", &ReceptionDesk::GuideNext)
      .Call("HelpWhoHesitates", &ReceptionDesk::HelpWhoHesitates)
      .Call("WorthBooking", &ReceptionDesk::WorthBooking)
      .Call("ShowFreeDream", &ReceptionDesk::ShowFreeDream)
      .Call("ShowChoice", &ReceptionDesk::ShowChoice)
      .Call("CleanSuites", &ReceptionDesk::CleanSuites)
      .Call("ServeAll", &ReceptionDesk::ServeAll);
}

void ReceptionDesk::OnCreate() {
  Interactable::OnCreate();
  if (!queue) queue = Get<GuestQueue>();
}

Guest* ReceptionDesk::FirstServable() const {
  if (IsChoosing()) return currentGuest.Get();
  if (Guest* payer = FirstBilled()) return payer;
  Guest* next = IsForSuite() ? Line().NextForSuite() : nullptr;
  return next ? next : Line().FirstServable();
}

bool ReceptionDesk::CurrentGuestMoveOut() const {
  const Guest* guest = FirstServable();
  auto* checkIn = guest ? dynamic_cast<MoveInOrder*>(guest->order.get()) : nullptr;
  return !checkIn || checkIn->IsMoveOut();
}

bool ReceptionDesk::IsAwaitedBy(engine::Ref<Guest> guest) const {
  return guest && !isQueued && FirstServable() == guest.Get();
}

void ReceptionDesk::OnFrame() { aim.Watch(*this); }

Guest* ReceptionDesk::GuestAt(engine::Vec3 point) const { return aim.GuestAt(point, *this, queue.Get()); }

void ReceptionDesk::OnPointerDown(engine::PointerEvent& event) {
  const engine::Camera* camera = engine::Camera::Main();
  OnTapped(camera ? GuestAt(camera->ScreenToWorld(engine::Vec3(event.position))) : nullptr);
}

/// Where none is free, the suites answer that the guest would go to: those light up that a tap would keep, and beds
/// that have to be made first are pointed out.
static bool ShowWhyToWait(const Guest& guest) {
  const MoveInOrder* stay = CheckInLine::CheckInOf(guest);
  if (!stay || Suite::HasSuites()) return false;
  HintController::Show("no-rooms", nullptr);
  for (Suite* one : engine::AtWork<Suite>::All())
    if (stay->IsRight(*one)) one->CouldBeKept() ? one->Shine() : one->Nod();
  return true;
}

void ReceptionDesk::OnTapped(Guest* guest) {
  if (LevelController::LastOrdersLeft() > 0) {
    const std::vector<Guest*> waiting = Guest::WaitingFor(*this);
    if (!guest && !waiting.empty()) guest = waiting.front();
    if (guest) ServeAtOnce(*guest);
    return;
  }
  if (guest && BringsForward(*guest)) return;
  const bool isForDesk = !guest;
  if (!guest) guest = NextToPay();
  if (!guest) guest = Line().NextForSuite();
  const bool isInVain = guest ? ShowWhyToWait(*guest) : !Suite::HasSuites();
  if (isForDesk && (isInVain || !guest) && billed.empty()) {
    constexpr double aMoment = 2;
    tapCountsUntil = engine::Clock::Get().Time() + aMoment;
    if (auto* bell = Get<engine::Animator>()) bell->SetTrigger("Tapped");
  }
  if (isInVain) return;
  if (!guest || CheckInLine::CheckInOf(*guest))
    isForSuite = !IsChoosing();
  else if (!IsBilled(*guest)) {
    billed.emplace_back(guest);
    while (Guest* other = NextToPay()) billed.emplace_back(other);
    Sound::Play(AudioEvent::AcceptButtonTap);
    engine::EventSystem::Get().EndDoubleTap();  // From now on a tap there is for what they pass.
  }
  if (!isQueued) Call();
}

void ReceptionDesk::HearEarlyTap(Guest& guest) {
  if (WasTapped(guest)) BringsForward(guest);
  if (CheckInLine::IsStillToPay(guest) && engine::Clock::Get().Time() < std::exchange(tapCountsUntil, 0))
    OnTapped(&guest);
}

/// Nobody waits for somebody who has paid, or is gone.
static void ForgetSettled(std::vector<engine::Ref<Guest>>& billed) {
  std::erase_if(billed, [](const auto& one) { return !one || !CheckInLine::IsStillToPay(*one); });
}

bool ReceptionDesk::IsBilled(const Guest& guest) const {
  return CheckInLine::IsStillToPay(guest) && std::ranges::count(billed, &guest, &engine::Ref<Guest>::Get) > 0;
}

Guest* ReceptionDesk::FirstBilled() const {
  const auto there = std::ranges::find_if(billed, [](const auto& one) { return one && one->IsServable(); });
  return there == billed.end() ? nullptr : there->Get();
}

Guest* ReceptionDesk::NextToPay() const {
  if (!queue) return nullptr;
  const auto isNew = [this](const Guest& one) { return CheckInLine::IsStillToPay(one) && !IsBilled(one); };
  Guest* there = queue->FindFirst([&](const Guest& one) { return one.IsServable() && isNew(one); });
  return there ? there : queue->FindFirst(isNew);
}

void ReceptionDesk::Call() {
  if (auto* dual = engine::Scenes::Get().First<DualReceptionDesk>())
    dual->EnqueueSubTask(*this);
  else
    Invoke();
}

bool ReceptionDesk::LetIn(Guest& guest, Suite& suite) {
  // Nobody has to go to the line first.
  if (CheckInLine::WishOf(guest) && guest.order->GetState() == Order::State::NON_SERVABLE)
    guest.SetOrderState(Order::State::SERVABLE);
  auto* stay = CheckInLine::CheckInOf(guest) ? dynamic_cast<MoveInOrder*>(guest.order.get()) : nullptr;
  if (!stay || !stay->TryMoveIn(suite)) return false;
  TellServed(guest, &suite);
  return true;
}

bool ReceptionDesk::Reserve(Suite& suite) {
  if (LevelController::LastOrdersLeft() > 0)
    return std::ranges::any_of(Guest::WaitingFor(*this), [&](Guest* guest) { return LetIn(*guest, suite); });
  if (IsChoosing()) return Choose(suite), true;
  if (Guest* next = Line().NextFor(suite)) {
    Guest* first = Line().NextForSuite();
    if (first && first != next) Bow(*first, *next);
    EndAdvice();
    return LetIn(*next, suite);
  }
  if (std::ranges::count(reserved, engine::Ref<Suite>(suite))) return true;
  const auto waiting =
      std::ranges::count_if(Guest::WaitingFor(*this), [](const Guest* guest) { return !guest->HasMovedIn(); });
  if (size_t(waiting) <= reserved.size()) return false;
  reserved.emplace_back(suite);
  if (!isQueued) Call();
  return true;
}

Interactable::CanStartResult ReceptionDesk::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult allowed = Interactable::CanStart(servant, hints);
  if (!allowed.IsReadyToStart) return allowed;
  ForgetSettled(billed);
  if (IsExpecting() || !FirstServable()) return WithHint(Refused(), hints);
  if (!ManualRoomSelection || CurrentGuestMoveOut()) return allowed;
  return Suite::HasSuites() ? allowed : WithHint(Refused("no-rooms", servant), hints);
}

void ReceptionDesk::SetTalking(Servant* servant, bool value) {
  if (currentGuest && currentGuest->animator) currentGuest->animator->SetBool("Talk", value);
  if (servant && servant->animator) servant->animator->SetBool("Talk", value);
}

static constexpr const char *tapAgain = "Guests/TapAgain", *costsHeart = "Guests/CostsHeart",
                            *othersMayPass = "Guests/OthersMayPass", *whoFirst = "Guests/WhoFirst";

static bool IsWarning(const std::string& term) { return term == tapAgain || term == costsHeart; }

void ReceptionDesk::OnStart(Servant& servant) {
  hostess = servant;
  moveInTo = nullptr;
  isOver = false;
  asked = nullptr;
  const engine::Ref<Suite> first = reserved.empty() ? nullptr : reserved.front();
  Guest* dreamer = CurrentGuestMoveOut() ? nullptr : first ? Line().DreamerOf(*first) : Line().FirstToLoveASuite();
  const bool passes = dreamer && dreamer != FirstServable();
  if (passes) Bow(*FirstServable(), *dreamer);
  currentGuest = dreamer ? dreamer : FirstServable();
  if (!currentGuest) return;
  currentGuest->OnOrderUpdate.Add(this, &ReceptionDesk::OnOrderUpdate);
  order = std::dynamic_pointer_cast<MoveInOrder>(currentGuest->order);
  moveOut = !order || order->IsMoveOut();
  if (!moveOut) {
    isForSuite = false;
    EndAdvice();
    SetTalking(&servant, true);
    const bool isGuided = order->HasDream() && guided > 0;
    if (isGuided) --guided;
    areDreamsMarked = isGuided || passes || !order->HasDream();
    if (!reserved.empty()) reserved.erase(reserved.begin());
    if (first && first->IsFree() && order->IsGoodEnough(*first)) {
      moveInTo = first;
    } else if (ManualRoomSelection) {
      BeginOffer();
      Advise(first.Get());
    }
  }
  if (servant.personWalker) servant.personWalker->Face(currentGuest->Object());
}

void ReceptionDesk::EndAdvice() {
  if (said == othersMayPass || said == whoFirst) Hush();
  if (finger) std::exchange(finger, nullptr)->SetActive(false);
}

void ReceptionDesk::OnOrderUpdate(const std::shared_ptr<Order>& changed) { isOver = isOver || changed->IsOver(); }

void ReceptionDesk::BeginOffer() {
  offeredAt = engine::Clock::Get().Time();
  if (turn) {
    PlaceTurn();
    if (currentGuest->RoutineBehavior()) currentGuest->RoutineBehavior()->SendEvent("step-forward");
  }
  if (LevelController* level = LevelController::Instance())
    level->OnSuitesChanged.Add(this, &ReceptionDesk::OnSuiteChanged);
  OfferSuites();
}

void ReceptionDesk::PlaceTurn() {
  const engine::Vec3 halfAPace{0, -26};
  turn->SetPosition(queue->GetSeat(currentGuest->Object())->Position() + halfAPace);
}

void ReceptionDesk::OfferSuites() {
  UpdateSelectors();
  if (!Suite::HasSuites()) return;
  for (Suite* suite : engine::AtWork<Suite>::All()) suite->SetSelectionMaterial(true);
}

void ReceptionDesk::Say(const char* term, engine::SceneObject* place, float seconds) {
  if (!place && hostess) place = hostess->bubblePin.Get();
  BarkController* barks = BarkController::Instance();
  if (!barks || !place) return;
  Hush();
  said = term;
  words = barks->Play(*place, term, false, BarkController::HideAction::None, false,
                      float(engine::Clock::Get().Time()) + seconds);
}

void ReceptionDesk::Answer(const char* term, engine::SceneObject* place, float seconds) {
  Say(term, place, seconds);
  if (words) words->comesAtOnce = true;
}

// By now somebody else may speak in the same bubble.
bool ReceptionDesk::IsHeard() const { return words && words->ActiveAndEnabled() && words->Term() == said; }

void ReceptionDesk::Hush() {
  if (IsHeard()) words->Hide();
  words = nullptr;
}

void ReceptionDesk::Ask(Suite& tapped) {
  asked = tapped;
  askedUntil = engine::Clock::Get().Time() + readingTime;
  if (BarkController* barks = BarkController::Instance()) barks->Silence();
  Answer(MissesWidget::AreCounted() ? costsHeart : tapAgain, currentGuest->bubblePin.Get());
  MarkDreams();
}

bool ReceptionDesk::IsAsking() const { return IsChoosing() && asked && engine::Clock::Get().Time() < askedUntil; }

bool ReceptionDesk::IsQuestionNew() const {
  constexpr double toRead = 1.2;
  return IsAsking() && MissesWidget::AreCounted() && engine::Clock::Get().Time() < askedUntil - readingTime + toRead;
}

void ReceptionDesk::Choose(Suite& suite) {
  // The tap may have been meant for somebody further back.
  Guest* dreamer = Line().DreamerOf(suite);
  if (dreamer && dreamer != currentGuest.Get()) {
    reserved.insert(reserved.begin(), suite);
    return TurnToNext();
  }
  const bool isAnswer = IsAsking() && asked.Get() == &suite;
  if (isAnswer && IsQuestionNew()) return Sound::Play(AudioEvent::CancelButtonTap);
  if (!isAnswer && MissesWidget::AreCounted() && suite.IsFree() && !order->IsRight(suite)) return Ask(suite);
  moveInTo = suite;
}

void ReceptionDesk::Bow(const Guest& first, const Guest& next) {
  const MoveInOrder* stay = CheckInLine::CheckInOf(first);
  const bool isRival = stay && stay->HasDream() && next.order && next.order->asset == stay->asset;
  if (isRival || first.order->GetSpeed() != Order::Speed::FAST) return;
  if (auto* body = first.InChildren<engine::RigPlayer>()) body->Gesture("bow");
}

void ReceptionDesk::TurnToNext() {
  TurnAway(hostess.Get());
  isForSuite = true;
  OnStart(*hostess);
}

Guest* ReceptionDesk::TakeWhoIsToWaitFor(const Suite& suite) {
  Guest* next = Line().WhoIsToWaitFor(suite);
  if (next == picked.Get()) picked = nullptr;
  return next;
}

bool ReceptionDesk::BringsForward(Guest& guest) {
  const MoveInOrder* stay = CheckInLine::WishOf(guest);
  if (!stay) return false;
  // One sees again which suite that guest waits for, or who will have the one it dreams of.
  for (Suite* one : engine::AtWork<Suite>::All())
    if (const Guest* next = one->KeptFor(); next && (next == &guest || stay->DreamsOf(*one))) one->Nod();
  if (Suite::FindKeptFor(guest) && !Suite::HasSuites()) return true;
  picked = guest;
  const bool isInside = queue->FindFirst([&](const Guest& one) { return &one == &guest; });
  if (!isInside) return true;
  Guest* before = Line().NextForSuite(reserved.size());
  if (before == &guest) return ShowSuite();
  if (before) {
    Bow(*before, guest);
    queue->LetPass(guest, before);
  }
  if (!guest.IsServable()) return true;  // Its turn comes once it is there.
  if (!before || !IsChoosing()) return false;
  return TurnToNext(), true;
}

bool ReceptionDesk::ShowSuite() {
  Suite* right = IsChoosing() && areDreamsMarked ? CheckInLine::RightSuite(*order) : nullptr;
  if (right) right->Shine();
  return right;
}

void ReceptionDesk::Advise(Suite* tapped) {
  if (tapped && tapped->IsFree() && (MissesWidget::AreCounted() || !std::exchange(hasToldToTapAgain, true)))
    return Ask(*tapped);
  if (!MissesWidget::AreCounted() || CheckInLine::RightSuite(*order) || PointOutWhoMayPass()) return;
  Say("Guests/WorthWaiting", currentGuest->bubblePin.Get());
  for (Suite* one : engine::AtWork<Suite>::All())
    if (order->IsRight(*one)) one->Nod();
}

bool ReceptionDesk::PointOutWhoMayPass() {
  const Guest* other = Line().FirstToPass();
  if (!other) return false;
  finger = HintController::AskForTap(other->Object());
  Answer(othersMayPass, other->bubblePin.Get());
  return true;
}

bool ReceptionDesk::HelpWhoHesitates() {
  constexpr double hesitation = 4;
  const Guest* other = Line().FirstToPass();
  const double now = engine::Clock::Get().Time();
  if (std::exchange(passer, other) != other || IsHeard()) passerSince = now;
  return other && now >= passerSince + hesitation && PointOutWhoMayPass();
}

bool ReceptionDesk::ShowFreeDream(engine::Ref<Guest> guest) const {
  if (isQueued || !guest || Line().FirstToPass() != guest.Get()) return false;
  CheckInLine::RightSuite(*CheckInLine::CheckInOf(*guest))->Shine();
  return true;
}

bool ReceptionDesk::ShowChoice(engine::Ref<Guest> guest) {
  const MoveInOrder* stay = guest ? CheckInLine::CheckInOf(*guest) : nullptr;
  if (hasShownChoice || isQueued || !MissesWidget::AreCounted() || !stay || !stay->HasDream()) return false;
  const BarkController* barks = BarkController::Instance();
  if (barks && barks->IsSomebodySpeaking()) return false;
  std::vector<Suite*> free = engine::AtWork<Suite>::All();
  std::erase_if(free, [&](const Suite* one) { return !one->IsFree() || !stay->IsRight(*one); });
  const auto isRival = [&](const Guest& other) {
    const MoveInOrder* wish = &other == guest.Get() ? nullptr : CheckInLine::CheckInOf(other);
    return wish && wish->DreamsOf(*free.front());
  };
  if (free.size() != 1 || Line().DreamerOf(*free.front()) != guest.Get() || !queue->FindFirst(isRival)) return false;
  // The hostess takes no side.
  Answer(whoFirst, Servant::GetServant(servantRole)->bubblePin.Get());
  return hasShownChoice = true;
}

void ReceptionDesk::OfferAgain() {
  if (currentGuest && !moveOut && !moveInTo && ManualRoomSelection) OfferSuites();
}

/// By somebody of this day.
static bool IsDreamtOf(const Suite& suite) {
  const Waves* waves = engine::Scenes::Get().First<Waves>();
  return waves && waves->DoesAnybodyDreamOf(suite.type);
}

engine::SceneObject* ReceptionDesk::WorthBooking() const {
  // None of them gets free before the tap.
  if (!std::ranges::all_of(engine::AtWork<Suite>::All(), &Suite::HasWish)) return nullptr;
  if (!LevelController::Undecided()) return nullptr;
  const bool isForAnybody = engine::AtWork<Suite>::First([](const Suite& one) { return !IsDreamtOf(one); });
  const Suite* found = engine::AtWork<Suite>::First([&](const Suite& one) {
    if (!one.CouldBeKept() || one.NeedsTap() || isForAnybody == IsDreamtOf(one)) return false;
    const Guest* next = Line().WhoCouldWaitFor(one);
    return next && next->IsServable();
  });
  return found ? &found->Object() : nullptr;
}

void ReceptionDesk::UpdateSelectors() {
  for (Suite* suite : engine::AtWork<Suite>::All()) UpdateSelector(*suite);
}

Selector::Advice ReceptionDesk::AdviceOn(const Suite& suite) const {
  using enum Selector::Advice;
  if (!areDreamsMarked) return Possible;
  if (order->IsRight(suite)) return Best;
  return MissesWidget::IsNoneLeft() ? Fatal : Possible;
}

void ReceptionDesk::UpdateSelector(Suite& suite) {
  Selector* selector = suite.Selector();
  if (!selector) return;
  selector->SetSelectable(suite.IsFree(), AdviceOn(suite));
  selector->onSelected = [desk = engine::Ref<ReceptionDesk>(this), chosen = engine::Ref<Suite>(suite)] {
    if (desk && chosen && desk->IsChoosing()) desk->Choose(*chosen);
  };
}

void ReceptionDesk::MarkDreams() {
  if (!std::exchange(areDreamsMarked, true)) UpdateSelectors();
}

void ReceptionDesk::EndOffer() {
  if (currentGuest && currentGuest->RoutineBehavior()) currentGuest->RoutineBehavior()->SendEvent("queue-updated");
  if (IsWarning(said)) Hush();
  for (Suite* suite : engine::AtWork<Suite>::All()) suite->SetSelectionMaterial(false);
  if (LevelController* level = LevelController::Instance())
    level->OnSuitesChanged.Remove(this, &ReceptionDesk::OnSuiteChanged);
}

TaskStatus ReceptionDesk::OnUpdate(Servant&) {
  if (isOver || !currentGuest) return TaskStatus::Failure;
  if (moveOut) {
    Sound::Play(AudioEvent::ReceptionPayment);
    return TaskStatus::Success;
  }
  // Somebody comes to pay while a suite is being chosen.
  if (!moveInTo && FirstBilled()) return TaskStatus::Failure;
  if (!ManualRoomSelection) {
    std::vector<Suite*> free = engine::AtWork<Suite>::All();
    std::erase_if(free, [](const Suite* one) { return !one->IsFree(); });
    if (free.empty()) return TaskStatus::Failure;
    moveInTo = engine::PickAny(free);
  }
  if (!moveInTo) {
    if (turn) PlaceTurn();
    if (IsWarning(said) && !LevelController::Undecided()) Hush();
    constexpr double hesitation = 3;
    if (engine::Clock::Get().Time() >= offeredAt + hesitation) MarkDreams();
    return TaskStatus::Running;
  }
  return order->TryMoveIn(*moveInTo) ? TaskStatus::Success : TaskStatus::Failure;
}

void ReceptionDesk::TellServed(Guest& guest, Suite* suite) {
  using Object = engine::Ref<engine::SceneObject>;
  const Object room = suite ? &suite->Object() : nullptr, place = suite ? &suite->GuestPoint() : nullptr;
  if (suite && !suite->IsSecondBest() && guest.order->GetSpeed() == Order::Speed::FAST && guest.animator)
    guest.animator->SetBool("HappyMood", true);
  guest.TellServed("suite-ready", room, place);
}

void ReceptionDesk::CleanSuites() {
  for (Suite* suite : engine::AtWork<Suite>::All()) suite->Clean();
}

void ReceptionDesk::ServeAll() {
  for (Guest* guest : Guest::WaitingFor(*this)) ServeAtOnce(*guest);
}

bool ReceptionDesk::ServeAtOnce(Guest& guest) {
  auto* stay = dynamic_cast<MoveInOrder*>(guest.order.get());
  const bool isLeaving = !stay || stay->IsMoveOut();
  Suite* suite = isLeaving ? nullptr : stay->MoveInAnywhere();
  // At the party there is room for all.
  const bool isServed = suite || isLeaving || LevelController::IsDoublePayTold();
  if (isServed) TellServed(guest, suite);
  return isServed;
}

void ReceptionDesk::TurnAway(Servant* servant) {
  if (currentGuest) currentGuest->OnOrderUpdate.Remove(this, &ReceptionDesk::OnOrderUpdate);
  // The guest of a check-in may be gone.
  if (order && !moveOut) {
    if (ManualRoomSelection) EndOffer();
    SetTalking(servant, false);
  }
  currentGuest = nullptr;
  order = nullptr;
}

void ReceptionDesk::OnEnd(Servant* servant, TaskStatus status) {
  bool goesOn = false;
  if (currentGuest) {
    Guest& guest = *currentGuest;
    if (status == TaskStatus::Success) {
      TellServed(guest, moveInTo.Get());
      Guest* next = Line().FirstServable(&guest);
      if (next) next->order->SetLocked(false);
      goesOn = next;
    } else if (!FirstBilled() && guest.IsServable() && guest.RoutineBehavior()) {
      guest.RoutineBehavior()->SendEvent("get-angry");
    }
  }
  TurnAway(servant);
  Interactable::OnEnd(servant, status);
  ForgetSettled(billed);
  if (!goesOn) {
    reserved.clear();
    isForSuite = false;
  }
  const bool isCalledAgain = TimesAsked() > 0;
  if (!isCalledAgain && (!billed.empty() || (IsForSuite() && Suite::HasSuites()))) Invoke();
  isQueued = isQueued || isCalledAgain;
}

}  // namespace Corvane
