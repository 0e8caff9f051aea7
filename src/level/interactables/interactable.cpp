/*
 * Turns a tap into a task for the staff and holds the rules that stations share. Invoke first lets
 * a waiting guest be served at once, then refuses on the spot what the servant's hands rule out,
 * and otherwise puts the station into the queue of its role. Refusals leave their reasons in a
 * hint list; the shared HintBuffer has to be shown before the next question overwrites it.
 * Activation enters the station in the registers, and deactivation takes it out of them and
 * cancels its tasks.
 */
#include "level/interactables/interactable.h"

#include "engine/animation/animator.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/items/item_source.h"
#include "level/orders/guest_order_interactable.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::TaskStatus;

Interactable::HintList Interactable::HintBuffer;

void Interactable::Describe(engine::Type<Interactable>& type) {
  type.Field("targetPosition", &Interactable::targetPosition)
      .Field("operatingAnimation", &Interactable::operatingAnimation)
      .Field("servantRole", &Interactable::servantRole)
      .Field("markerTransform", &Interactable::markerTransform)
      .Call("TimesAsked", &Interactable::TimesAsked)
      .Call("FireEvent", &Interactable::FireEvent)
      .Call("Invoke", &Interactable::Invoke);
}

void Interactable::PingHintBuffer(engine::SceneObject* place) {
  // Loops over a copy, so that it stays valid even if showing a hint leads to another CanStart
  // that refills the buffer.
  const HintList hints = HintBuffer;
  for (const HintParams& one : hints) HintController::Show(one.Hint, one.Character.Get(), place);
}

/// At the party after the goal a tap on a station is one on whoever waits for what it has.
static bool GrantsWishAtOnce(const Interactable& station) {
  if (LevelController::LastOrdersLeft() <= 0) return false;
  const auto* source = dynamic_cast<const IItemSource*>(&station);
  // The condition does the serving itself. A guest that ServeAtOnce turns down does not match, so
  // the search goes on to the next one who waits for the same.
  return engine::AtWork<Guest>::First([&](Guest& one) {
    const bool isMeant =
        one.IsReady() && (one.order->Interactable() == &station || (source && one.WaitsFor(source->SourceType())));
    return isMeant && one.order->Interactable()->ServeAtOnce(one);
  });
}

void Interactable::Invoke() {
  // Noted before any early return, since OnLevelStarted repeats a tap that came too soon to be
  // taken.
  tappedAt = engine::Clock::Get().RealTime();
  if (!LevelController::TakesTasks() || GrantsWishAtOnce(*this)) return;
  if (servantRole == ServantRole::Nobody) return OnTappedAlone();
  Servant* servant = Servant::GetServant(servantRole);
  // Whoever wants what fills the hands is likely to be tapped next.
  const bool canWait = dynamic_cast<const IItemSource*>(this) && servant && servant->CarriesWanted();
  if (!canWait && IsInVain()) return Refuse(*servant);
  TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  if (queue && queue->Enqueue(*this)) isQueued = true;
}

bool Interactable::IsInVain() {
  Servant* servant = Servant::GetServant(servantRole);
  // Only an idle servant is judged by its hands. A busy one may carry something else by the time
  // it gets here, so that tap goes to the queue.
  return servant && !servant->IsBusy() && WouldBeInVain(*servant);
}

// Asks CanStart again although IsInVain just did, because that passed no list and HintBuffer would
// still hold an older refusal.
void Interactable::Refuse(Servant& servant) {
  // What is missing is seen over the staff, since the wish that was tapped would hide it.
  const bool hasFullHands = CanStart(&servant, &HintBuffer).Hint == "no-hands";
  PingHintBuffer(hasFullHands ? &MarkerPoint() : nullptr);
  if (auto* look = Get<engine::Animator>()) look->SetTrigger("FailStart");
}

int Interactable::TimesAsked() const {
  const TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  return queue ? queue->TimesAtEnd(*this) : 0;
}

double Interactable::SecondsSinceTap() const { return engine::Clock::Get().RealTime() - tappedAt; }

void Interactable::FireEvent(const std::string& id) { EventManager::Fire(CustomEvent{id}); }

Interactable::CanStartResult Interactable::CanStart(Servant* servant, HintList* hints) {
  if (hints) hints->clear();
  if (!servant) {
    engine::Log::Warning("Can't start interactable without servant!");
    return Refused();
  }
  if (servant->GetRole() == servantRole) return Ready();
  engine::Log::Warning("Can't start interactable because of invalid {}! Role: {}, expected: {}", "Role",
                       engine::EnumName(servant->GetRole()), engine::EnumName(servantRole));
  return Refused();
}

void Interactable::OnEnd(Servant*, TaskStatus) {
  const TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  // Not simply false: the station may have been tapped again meanwhile and still stand in the
  // queue, and then it stays marked.
  isQueued = queue && queue->Holds(*this);
}

Interactable::CanStartResult Interactable::Refused(std::string hint, Character* character) {
  return {false, std::move(hint), character};
}

void Interactable::AddHintToBuffer(const std::string& hint, Character* character, HintList* hints) {
  if (hints && (!hint.empty() || character)) hints->push_back({hint, character});
}

Interactable::CanStartResult Interactable::WithHint(CanStartResult result, HintList* hints) {
  if (hints) hints->clear();
  AddHintToBuffer(result.Hint, result.HintCharacter.Get(), hints);
  return result;
}

// Sets the mark that WouldBeInVain reads, by which a tap can be refused before it enters the
// queue.
static Interactable::CanStartResult UpToHands(Interactable::CanStartResult refusal) {
  refusal.IsUpToHands = true;
  return refusal;
}

Interactable::CanStartResult Interactable::Lacking(const std::vector<ItemType>& things, Servant* servant,
                                                   HintList* hints) {
  if (hints) hints->clear();
  if (things.empty()) return Refused();
  Character* over = servant;
  // The exchange gives the servant to the first hint and null to the others: of three things, one
  // entry has the servant and two have nobody.
  for (const ItemType& one : things) AddHintToBuffer(one.key, std::exchange(over, nullptr), hints);
  return UpToHands(Refused(things.front().key, servant));
}

Interactable::CanStartResult Interactable::WithFreeHand(const ItemType& thing, Servant* servant, HintList* hints) {
  if (servant && (servant->HasFreeHands(1) || (thing && servant->ToPutBackFor(thing)))) return WithHint(Ready(), hints);
  // Refuse compares with this very key to choose where the hint appears, so both have to change
  // together.
  return UpToHands(WithHint(Refused("no-hands", servant), hints));
}

void Interactable::OnActivate() {
  engine::AtWork<Interactable>::Add(*this);
  if (auto* inPerson = dynamic_cast<IGuestOrderInteractable*>(this))
    engine::AtWork<IGuestOrderInteractable>::Add(*inPerson);
}

void Interactable::OnStart() {
  EventManager::Subscribe(this, &Interactable::OnLevelReset);
  EventManager::Subscribe(this, &Interactable::OnLevelStarted);
}

void Interactable::OnLevelStarted(const Level_Started&) {
  constexpr double whileGoalsFly = 0.8;
  // A station that was never tapped has tappedAt at -1, so even at real time 0 it counts 1 second,
  // which is over 0.8, and stays alone. One tapped 0.5 seconds ago is invoked again.
  if (SecondsSinceTap() < whileGoalsFly) Invoke();
}

void Interactable::OnDeactivate() {
  engine::AtWork<Interactable>::Remove(*this);
  if (auto* inPerson = dynamic_cast<IGuestOrderInteractable*>(this))
    engine::AtWork<IGuestOrderInteractable>::Remove(*inPerson);
  if (engine::Scenes::Get().Quitting()) return;
  if (TaskQueue* queue = TaskQueue::GetInstance(servantRole)) queue->Cancel(*this, true);
}

}  // namespace Corvane
