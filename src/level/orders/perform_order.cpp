/*
 * Tree tasks that place a guest's order, change its state, or wait for it. PerformOrder is the
 * centre: it has the asset create the order, gives it to the guest, and lets its patience run at
 * each tick until it is complete, expired or cancelled. A RoutineOrder also plays a behaviour on
 * the guest's routine tree, which sees the state through a shared variable and then decides when
 * the task ends. The smaller tasks work on guest->order, so they depend on an order having been
 * placed before.
 */
#include "level/orders/perform_order.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/guest_bubble.h"
#include "level/interactables/interactable.h"
#include "level/items/item_source.h"
#include "level/objectives/objectives_controller.h"
#include "level/staff/servant.h"

namespace Corvane {

using engine::TaskStatus;
using State = Order::State;

void PerformOrder::Describe(engine::Type<PerformOrder>& type) {
  type.Field("order", &PerformOrder::orderAsset).Field("returnSuccess", &PerformOrder::returnSuccess);
}

void PerformOrder::FindGuest() {
  guest = Get<Guest>();
  if (!guest) throw std::logic_error(Object().Path() + " is no guest and places no orders");
  behavior = guest->RoutineBehavior();
}

PerformOrder* PerformOrder::PresentOne() const {
  // Only a running routine has something to hand over. The tasks themselves are looked up in the
  // logic tree, so a guest with a running routine must have one.
  if (!behavior || !behavior->Running()) return nullptr;
  for (PerformOrder* one : guest->LogicBehavior()->ActiveTasks<PerformOrder>())
    if (one != this) return one;
  return nullptr;
}

void PerformOrder::OnStart() {
  FindGuest();
  PerformOrder* before = PresentOne();
  if (!before) WarnIfRunning();
  OrderAsset* asset = orderAsset.Get();
  // The asset is asked before SetOrder touches the guest, because a deck still looks at the
  // guest's previous order. Without an asset the order is null, and OnTick ends the task at once
  // through Expired().
  SetOrder(asset ? asset->CreateOrder(*guest) : nullptr);
  if (!before) return;
  // The earlier task is given the order directly and not by SetOrder, which would fire
  // OrderAssigned a second time. From then on both tasks follow the same order; if it is null, the
  // earlier one ends at its next tick as well.
  before->order = order;
  before->Expect();
}

void PerformOrder::SetOrder(std::shared_ptr<Order> value) {
  order = std::move(value);
  if (!order) return;
  auto* ofRoutine = dynamic_cast<RoutineOrder*>(order.get());
  // A plain order, or a guest without a routine tree, is followed by its state alone. OnTick and
  // OnEnd rely on this flag to leave the routine out.
  noRoutine = !ofRoutine || !behavior;
  if (!noRoutine) {
    TargetedBehavior::OnStart();
    // The behaviour and what it shares with the guest's life come first, since they may replace the variable.
    ofRoutine->InitBehavior(*behavior);
    orderState = behavior->Variables().Use<State>("orderState");
    orderState->value = order->GetState();
    behavior->Listen("get-angry", this, &PerformOrder::GetAngry);
  }
  guest->order = order;
  guest->OnOrderUpdate.Add(this, &PerformOrder::OnOrderUpdate);
  // Fired last, so that listeners already find the order on the guest.
  EventManager::Fire(OrderAssigned{order});
}

TaskStatus PerformOrder::Expired() const { return returnSuccess ? TaskStatus::Success : TaskStatus::Failure; }

/// Somebody of the staff is bringing what that guest wants, and sees to nobody else before.
static bool IsNext(const Guest& guest) {
  // Needs an order with a station, since the station is used without a check; PaceOfPatience asks
  // only for guests who are being served.
  const Interactable* station = guest.order->Interactable();
  const Servant* servant = Servant::GetServant(station->servantRole);
  return servant && servant->CurrentTask == station && dynamic_cast<const IItemConsumer*>(station);
}

/// Nobody is calm for long in a hotel that has everything in hand. From the middle of a level on, whoever is ahead of
/// the clock has two at once who are about to leave. Whoever sees somebody coming is content to wait.
static float PaceOfPatience(const Guest& guest) {
  constexpr float middle = 0.5f, content = 0.4f;
  if (guest.IsContent()) return 0;
  if (guest.IsServed()) return IsNext(guest) ? 0 : content;
  const ITimeObjective& clock = *ObjectivesController::TimeObjective;
  const HotelConfig* hotel = HotelConfig::Instance();
  const LevelController* level = LevelController::Instance();
  // The share of the level that must be reached is never below one half. At 30 of 120 on the clock
  // the share is 0.25, so 0.5 counts; at 96 of 120 it is 0.8.
  const bool isAhead = level && level->IsPartReached(std::max(middle, clock.Time() / clock.MaxTime()));
  const auto worried = isAhead ? Order::Speed::SLOW : Order::Speed::MEDIUM;
  const auto isWorried = [&](const Guest* one) { return one->IsServable() && one->order->GetSpeed() >= worried; };
  const auto many = std::ranges::count_if(engine::AtWork<Guest>::All(), isWorried);
  // Ahead of the clock, the haste lasts while one guest is worried and ends with the second.
  // Otherwise the first worried guest ends it.
  return hotel && many <= (isAhead ? 1 : 0) ? hotel->hasteWhileCalm : 1;
}

/// Whoever was not served by then joins the others for the last picture.
TaskStatus PerformOrder::Forget() {
  order->Cancel();
  if (!noRoutine) behavior->Stop();
  return TaskStatus::Success;
}

TaskStatus PerformOrder::OnTick() {
  if (!order) return Expired();
  if (const auto* level = LevelController::Instance(); level && level->AreErrandsDone()) return Forget();
  // Nobody loses patience in a hotel that closes, nor while the staff celebrates, nor in extra time.
  const bool isPatient = !LevelController::Undecided() || ObjectivesController::TimeObjective->IsWaiting();
  // Update is called even when patience stands still, only with no time passing. The state is read
  // after it, because this very call may change it.
  order->Update(isPatient ? 0 : engine::Clock::Get().Delta() * PaceOfPatience(*guest));
  const State state = order->GetState();
  if (!noRoutine) {
    const TaskStatus status = TargetedBehavior::OnTick();
    // The routine has the say on when it is over, so an expired order may still play out its
    // behaviour. Only a success with an expired order is translated by returnSuccess; a failure or
    // a routine still running is passed on as it is.
    return status == TaskStatus::Success && state == State::EXPIRED ? Expired() : status;
  }
  if (state == State::EXPIRED) return Expired();
  return state == State::COMPLETE || state == State::CANCELED ? TaskStatus::Success : TaskStatus::Running;
}

void PerformOrder::ShowBubble() {
  // One bubble is enough for a task. When Take gives none, the pointer stays null and the next
  // update to SERVABLE tries again.
  if (bubble || LevelController::IsPartyOn()) return;
  bubble = GuestBubble::Take(order->servant);
  if (bubble) bubble->Display(order);
}

void PerformOrder::OnOrderUpdate(const std::shared_ptr<Order>& changed) {
  // The guest's event tells of any order it has, so updates of one that was replaced meanwhile are
  // passed over.
  if (changed != order) return;
  if (orderState) orderState->value = order->GetState();
  if (order->GetState() == State::SERVABLE) ShowBubble();
  if (order->GetState() != State::EXPIRED) return;
  EventManager::Fire(Objective_OrderExpired{order});
  // The routine is told only after the shared state has been written, so a behaviour that answers
  // "expired" already reads EXPIRED.
  if (!noRoutine && behavior) behavior->SendEvent("expired");
}

void PerformOrder::OnEnd() {
  if (guest) guest->OnOrderUpdate.Remove(this, &PerformOrder::OnOrderUpdate);
  if (order) order->OnEnd();
  if (!noRoutine) {
    if (behavior) behavior->Unlisten("get-angry", this, &PerformOrder::GetAngry);
    TargetedBehavior::OnEnd();
  }
  bubble = nullptr;
  // Only the task lets go of the order. The guest keeps its own pointer, which OrderDeck uses to
  // avoid giving the same thing twice running.
  order = nullptr;
}

TaskStatus SetOrderState::OnTick() {
  // Only SERVABLE has to wait for the level to be played; the other states are set at once.
  if (state.Get() == State::SERVABLE && !LevelController::Playing()) return TaskStatus::Running;
  Guest* guest = Get<Guest>();
  if (!guest || !guest->order) return TaskStatus::Failure;
  // Who moves up in a line while being served does not begin to wait anew.
  if (state.Get() != State::SERVABLE || guest->order->GetState() != State::IN_SERVICE)
    guest->order->SetState(state.Get());
  return TaskStatus::Success;
}

void SetOrderStateDirected::Describe(engine::Type<SetOrderStateDirected>& type) {
  type.Base<SetOrderState>().Field("character", &SetOrderStateDirected::character);
}

void SetOrderStateDirected::OnStart() {
  const auto who = character.Get();
  // Has the task act for that character, so that the guest OnTick asks for is that one and not the
  // tree's own.
  if (auto* person = who ? who->Get<Character>() : nullptr) ActFor(person->RoutineBehavior(), &person->Object());
}

void WaitForOrder::Describe(engine::Type<WaitForOrder>& type) {
  type.Field("order", &WaitForOrder::orders)
      .Field("state", &WaitForOrder::state)
      .Field("guest", &WaitForOrder::guest)
      .Field("besides", &WaitForOrder::besides)
      .Field("waitForNew", &WaitForOrder::waitForNew)
      .Field("resultGuest", &WaitForOrder::resultGuest);
  Hears(type, &WaitForOrder::OnStateChange);
}

// An empty list of orders and filters that are not set let everything through. The result is
// written only after all tests have passed, so a failed try leaves an earlier result alone.
bool WaitForOrder::Matches(const std::shared_ptr<Order>& order) {
  if (!order || (!orders.empty() && !std::ranges::count(orders, order->asset))) return false;
  const engine::Ref<engine::SceneObject> who = order->guest ? &order->guest->Object() : nullptr;
  if (!guest.IsNone() && guest.Get() != who) return false;
  if (!besides.IsNone() && besides.Get() == who) return false;
  if (order->GetState() != state) return false;
  resultGuest.Set(who);
  return true;
}

void WaitForOrder::OnStart() {
  success = false;
  if (!waitForNew)
    for (Guest* one : engine::AtWork<Guest>::All()) success = success || Matches(one->order);
}

void WaitForOrder::OnStateChange(const Order::StateChange& event) {
  // Setting an order to the state it already has does not count as reaching it.
  if (event.prevState != event.order->GetState() && Matches(event.order)) success = true;
}

TaskStatus WaitForOrder::OnTick() { return success ? TaskStatus::Success : TaskStatus::Running; }

TaskStatus SetOrderInteractable::OnTick() {
  Guest* guest = Get<Guest>();
  engine::SceneObject* object = InteractableObject.ResolvedObject();
  if (!guest || !guest->order || !object) return TaskStatus::Failure;
  guest->order->SetInteractable(object->Get<Interactable>());
  // Read back from the order, so an object without an Interactable ends in failure too.
  return guest->order->Interactable() ? TaskStatus::Success : TaskStatus::Failure;
}

}  // namespace Corvane
