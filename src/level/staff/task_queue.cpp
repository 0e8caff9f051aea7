/*
 * Turns the player's taps into an ordered list for the servant of one role and decides what is
 * done next. Enqueue puts a task in, and TryPopNextTask moves one from the list to activeTask,
 * which is therefore no longer in the list while the servant walks there. OnFrame looks at that
 * choice again on the way and may hand it back through PutOff, with a placeholder left in its
 * stead. SetCurrentlyInteracted or EndTask then lets go of activeTask. Whatever changes the list
 * or activeTask has to end with UpdateMarkers, as the markers are drawn from both.
 */
#include "level/staff/task_queue.h"

#include <array>

#include "engine/animation/animator.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/interactables/failed_interactable.h"
#include "level/interactables/timed_interactable.h"
#include "level/items/item_source.h"
#include "level/orders/order_asset.h"
#include "level/staff/errand.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant.h"
#include "level/staff/urgent.h"
#include "sound/sound_manager.h"

namespace Corvane {

static std::array<engine::Ref<TaskQueue>, ServantRoles> instances;

void TaskQueue::Describe(engine::Type<TaskQueue>& type) {
  type.Field("servantRole", &TaskQueue::servantRole)
      .Field("maxQueueSize", &TaskQueue::maxQueueSize)
      .Part(&TaskQueue::markers)
      .Field("onTaskEnded", &TaskQueue::OnTaskEnded)
      .Call("IsEmpty", &TaskQueue::IsEmpty)
      .Call("HasHandToSpare", &TaskQueue::HasHandToSpare);
  Hears(type, &TaskQueue::OnWon);
}

TaskQueue* TaskQueue::GetInstance(ServantRole role) { return instances[size_t(role)].Get(); }

void TaskQueue::ClearAll() {
  for (const auto& one : instances)
    if (one) one->Clear(false);
}

void TaskQueue::OnCreate() {
  engine::Ref<TaskQueue>& known = instances[size_t(servantRole)];
  if (known) engine::Log::Warning("Only one Corvane.Game.TaskQueue for every sevant role should exist in a scene");
  // The newest queue takes over the role, even when another one is registered.
  known = this;
}

void TaskQueue::OnDestroy() {
  for (const auto& task : queue)
    if (task) task->isQueued = false;
  // A later queue may have taken over the role by now, and its entry must stay.
  if (instances[size_t(servantRole)] == this) instances[size_t(servantRole)] = nullptr;
}

bool TaskQueue::IsEmpty() const {
  // References to tasks that are gone may still stand in the list, so its size alone would not
  // tell.
  return std::ranges::none_of(queue, [](const auto& task) { return bool(task); });
}

/// Somebody may only think of it so far.
static bool IsOrdered(const engine::Ref<Interactable>& task) { return task && task->ActiveAndEnabled(); }

bool TaskQueue::HasHandsFor(Interactable& task) const {
  Servant* servant = Servant::GetServant(servantRole);
  // Without a servant nothing speaks against the task.
  return !servant || !task.WouldBeInVain(*servant);
}

std::vector<ItemType> TaskQueue::ToFetch() const {
  Tasks tasks = queue;
  // The servant's own current task is not in the list, but what it yields still counts as a thing
  // to come.
  if (const Servant* servant = Servant::GetServant(servantRole)) tasks.push_front(servant->CurrentTask);
  std::vector<ItemType> things;
  for (const auto& task : tasks)
    if (const auto* source = dynamic_cast<const IItemSource*>(task.Get())) things.push_back(source->SourceType());
  return things;
}

/// Takes one of the things for the task; false when it needs none of them.
static bool TakeFor(const Interactable* task, std::vector<ItemType>& things) {
  // A null task, or one that takes nothing, leaves taker null; then nothing matches and the things
  // stay as they are.
  const auto* taker = dynamic_cast<const IItemConsumer*>(task);
  const auto taken =
      std::ranges::find_if(things, [taker](const ItemType& thing) { return taker && taker->CanConsume(thing); });
  if (taken == things.end()) return false;
  // Erases a single piece, so two of a kind can serve two takers.
  things.erase(taken);
  return true;
}

// Gathers what will be fetched and what is carried, then lets the active task and the waiting ones
// each take their piece in turn, up to `before`. With one juice carried, one to be fetched and one
// earlier guest who takes juice, one juice is left. A `before` that is not in the list comes after
// all that waits.
std::vector<ItemType> TaskQueue::ToSpare(const Interactable* before) const {
  std::vector<ItemType> things = ToFetch();
  if (const Servant* servant = Servant::GetServant(servantRole))
    for (const ItemType& carried : servant->ItemsCarried()) things.push_back(carried);
  if (before && activeTask == before) return things;
  TakeFor(activeTask.Get(), things);
  for (const auto& task : queue) {
    if (before && task == before) break;
    TakeFor(task.Get(), things);
  }
  return things;
}

bool TaskQueue::CanBeDone(Interactable& task) const {
  // What consumes nothing needs only the hands for it. For a consumer the things decide, those
  // still to be fetched included.
  if (!dynamic_cast<const IItemConsumer*>(&task)) return HasHandsFor(task);
  std::vector<ItemType> things = ToSpare(&task);
  return TakeFor(&task, things);
}

bool TaskQueue::CanGoOn() const {
  return std::ranges::any_of(queue, [this](const auto& task) { return IsOrdered(task) && HasHandsFor(*task); });
}

void TaskQueue::ForgetTheLost() {
  std::erase_if(queue, [](const auto& task) { return !task; });
}

bool TaskQueue::IsRepeated(const Interactable& task) const {
  return task.isQueued && task.IsDoneOnce() && (queue.empty() || activeTask == &task || Holds(task));
}

int TaskQueue::TimesAtEnd(const Interactable& task) const {
  // Walks from the back to the first entry that is something else. The active task stands before
  // the whole list, so it counts only if the list holds nothing else: with B active, the list B, B
  // gives 3, but A, B, B gives 2.
  const auto other = std::find_if(queue.rbegin(), queue.rend(), [&](const auto& one) { return one != &task; });
  const auto waiting = int(std::distance(queue.rbegin(), other));
  return waiting + (other == queue.rend() && activeTask == &task ? 1 : 0);
}

bool TaskQueue::Holds(const Interactable& task) const {
  return std::ranges::count(queue, &task, &engine::Ref<Interactable>::Get) > 0;
}

int TaskQueue::Count(const Interactable& task) const {
  return int(std::ranges::count(queue, &task, &engine::Ref<Interactable>::Get)) + (activeTask == &task ? 1 : 0);
}

void TaskQueue::GoFirst(const Interactable& task) {
  // Has to come before the move: it checks whether earlier tasks still claim what the guest would
  // get, and at the front of the list the guest would have fewer tasks before it.
  if (const Servant* servant = Servant::GetServant(servantRole)) FetchAgainFor(task, *servant);
  const auto place = std::ranges::find(queue, &task, &engine::Ref<Interactable>::Get);
  if (place != queue.end()) queue.splice(queue.begin(), queue, place);
}

static bool FillsHand(const engine::Ref<Interactable>& task) { return dynamic_cast<const IItemSource*>(task.Get()); }

/// One way fills both hands, unless something else is to be fetched in between.
static TaskQueue::Tasks::iterator PlaceFor(const Interactable& task, TaskQueue::Tasks& tasks) {
  // Searches from the back, and base() is the place right after the entry found. Tapping juice
  // again turns juice, guest into juice, juice, guest; with juice, towel, guest the last thing
  // fetched is the towel, so the new juice goes to the end.
  const auto lastFetched = std::find_if(tasks.rbegin(), tasks.rend(), FillsHand);
  return lastFetched != tasks.rend() && *lastFetched == &task ? lastFetched.base() : tasks.end();
}

/// Nobody makes something while somebody can be served, unless it takes no longer than a shelf.
static bool TakesTime(const Interactable& task) {
  const auto* maker = dynamic_cast<const TimedInteractable*>(&task);
  constexpr float aMoment = 0.5f;
  return maker && maker->OperationTime() > aMoment;
}

bool TaskQueue::HasHandToSpare() const {
  const Servant* servant = Servant::GetServant(servantRole);
  const auto promised = int(std::ranges::count_if(queue, FillsHand));
  // Each source that waits, and the current one, will fill a hand before this one does. With one
  // waiting and one on the way, three free hands are asked for.
  return servant && servant->HasFreeHands(promised + (FillsHand(servant->CurrentTask) ? 1 : 0) + 1);
}

bool TaskQueue::TakesMoreOf(Interactable& task) const {
  constexpr float aFewPaces = 150;
  const Servant* servant = Servant::GetServant(servantRole);
  if (!servant || !FillsHand(task)) return false;
  // Having been there last is enough only within 150 units of it and if the thing is there at
  // once; a servant who is still on the way there needs neither.
  const bool isThere = Errand(task, servant->Object().Position().Flat()).way < aFewPaces && !TakesTime(task);
  return (servant->CurrentTask == &task || (isThere && servant->LastTask == &task)) && HasHandToSpare();
}

bool TaskQueue::Enqueue(Interactable& task) {
  // The extra place is used up by this tap, whatever becomes of it.
  const int places = maxQueueSize + (std::exchange(hasExtraPlace, false) ? 1 : 0);
  ForgetTheLost();
  // A second tap on a guest says that they are next.
  const bool isUrged = task.isQueued && (task.Get<Urgent>() || (task.IsDoneOnce() && !Guest::WaitingFor(task).empty()));
  if (isUrged) GoFirst(task);
  // Comes before the check for room, since these taps add no entry of their own and must work with
  // a full list, too. IsFetchedAnyway stands last because a yes from it uses up its note.
  if (isUrged || IsRepeated(task) || IsFetchedAnyway(task)) {
    Sound::Play(AudioEvent::CancelButtonTap);
    UpdateMarkers(&task);
    if (auto* look = task.Get<engine::Animator>()) look->SetTrigger("Tapped");
    return true;
  }
  // The active task takes up a place: with three places, two waiting tasks and one on the way
  // refuse the next tap.
  if (int(queue.size()) + (activeTask ? 1 : 0) >= places) {
    markers.Shake();
    if (auto* look = task.Get<engine::Animator>()) look->SetTrigger("FailStart");
    HintController::Show("too-busy", Servant::GetServant(servantRole), &task.MarkerPoint());
    EventManager::Fire(Game_TaskQueueShake{});
    return false;
  }
  const bool isAtHand = TakesMoreOf(task);
  // Whoever has just set out turns back for it.
  if (isAtHand && activeTask && activeTask != &task) PutOff();
  // Whoever has both hands full by then brings what they hold before they come for more.
  const auto place = HasHandToSpare() ? PlaceFor(task, queue) : queue.end();
  // PutOff has already put the former goal at the front, so inserting at begin() places the new
  // task ahead of it.
  queue.emplace(isAtHand ? queue.begin() : place, task);
  hindrance.NoteTap(task);
  // Whoever has just got something and wants more had their turn already.
  const Servant* servant = Servant::GetServant(servantRole);
  const bool isForGuest = dynamic_cast<const IItemConsumer*>(&task) && !Guest::WaitingFor(task).empty();
  if (isForGuest && servant && servant->LastTask == &task) GoFirst(task);
  EventManager::Fire(Game_TaskQueueCounter{&queue});
  UpdateMarkers(&task);
  if (auto* look = task.Get<engine::Animator>()) look->SetTrigger("Tapped");
  return true;
}

// Only what is in the hands counts here, not what is still to be fetched. Tasks before this one
// take their pieces first, starting with the active one; `isBefore` can set aside the claims of
// some of them. With one juice in hand and an earlier guest who takes it, the answer is no, unless
// that guest's claim is set aside.
bool TaskQueue::HasToSpareFor(const Interactable& task, const Servant& servant, const IsBefore& isBefore) const {
  std::vector<ItemType> things = servant.ItemsCarried();
  Tasks tasks = queue;
  if (activeTask) tasks.push_front(activeTask);
  for (const auto& earlier : tasks) {
    if (earlier == &task) break;
    if (earlier && (!isBefore || isBefore(*earlier))) TakeFor(earlier.Get(), things);
  }
  return TakeFor(&task, things);
}

/// What they want next may be in the other hand.
static bool LeadsOn(const Interactable& task) {
  return std::ranges::any_of(Guest::WaitingFor(task), [](const Guest* one) { return one->order->asset->leadsOn; });
}

bool TaskQueue::HasHandForMore(const Interactable& thing, const Servant& servant) const {
  const auto place = std::ranges::find(queue, &thing, &engine::Ref<Interactable>::Get);
  // Counts the sources that stand before this one in the list, plus one hand for the thing itself.
  return servant.HasFreeHands(int(std::count_if(queue.begin(), place, FillsHand)) + 1);
}

/// Nobody turns away with a juice in hand from a table where somebody is still thirsty.
static bool SitsWithLast(const Interactable& task, const Servant& servant) {
  constexpr float aStep = 60;
  const Interactable* last = servant.LastTask.Get();
  // Both the last task and the servant have to be within 60 units, so this ends once the servant
  // has walked off.
  const auto isNear = [&](engine::Vec2 place) { return (place - Errand::PlaceOf(task)).Length() < aStep; };
  return last && isNear(Errand::PlaceOf(*last)) && isNear(servant.Object().Position().Flat());
}

// Decides whose earlier claims still hold. A calm task yields to earlier ones that are not calm,
// and the other way round it passes them. Between equals in that, an urgent task passes one that
// is not urgent. If they are equal in both, the earlier one keeps its claim unless this task is
// where the servant has just served.
bool TaskQueue::CanServeInPassing(const Interactable& task, const Servant& servant) const {
  const bool isUrgent = Errand::IsUrgent(task), isCalm = Errand::IsCalm(task), sitsThere = SitsWithLast(task, servant);
  return HasToSpareFor(task, servant, [=, this](const Interactable& earlier) {
    // Nobody lets others go first and then loses what was fetched for them, too.
    if (overtaken == &earlier) return true;
    if (isCalm != Errand::IsCalm(earlier)) return isCalm;
    return Errand::IsUrgent(earlier) == isUrgent ? !sitsThere : !isUrgent;
  });
}

void TaskQueue::FetchAgainFor(const Interactable& guest, const Servant& servant) {
  const auto* taker = dynamic_cast<const IItemConsumer*>(&guest);
  // If something is left over for the guest, nobody loses anything and there is nothing to fetch.
  if (!taker || HasToSpareFor(guest, servant)) return;
  const std::vector<ItemType> things = servant.ItemsCarried();
  const auto given = std::ranges::find_if(things, [&](const ItemType& thing) { return taker->CanConsume(thing); });
  if (given == things.end()) return;
  // Compares the tasks that could take this kind with the pieces carried and to come. With one
  // juice in hand and two waiting guests who take it, one is missing and its source is queued.
  const auto takers = std::ranges::count_if(queue, [&](const auto& task) {
    const auto* one = dynamic_cast<const IItemConsumer*>(task.Get());
    return one && one->CanConsume(*given);
  });
  // One that is fetched for the guest later can be for the others.
  if (std::ranges::count(things, *given) + std::ranges::count(ToFetch(), *given) >= takers) return;
  Interactable* source =
      Interactable::First<IItemSource>([&](const IItemSource& one) { return one.CanProduce(*given); });
  if (!source) return;
  // Goes straight into the list, so the limit on places does not apply.
  queue.emplace(PlaceFor(*source, queue), *source);
  source->isQueued = true;
  fetchedAgain = *source;
  fetchedAgainAt = engine::Clock::Get().Time();
}

bool TaskQueue::IsFetchedAnyway(const Interactable& thing) {
  constexpr double aMoment = 2;
  // The exchange clears the note, so within the two seconds one tap is swallowed and the next one
  // counts again.
  return fetchedAgain == &thing && engine::Clock::Get().Time() < fetchedAgainAt + aMoment &&
         std::exchange(fetchedAgain, nullptr);
}

// Looks for a waiting task to be done before `next`, seen from where the servant stands now. It
// only chooses and moves nothing; TryPopNextTask takes the answer as its new goal, while OnFrame
// uses it as a reason to put the present one off.
Interactable* TaskQueue::OnTheWayTo(Interactable& next) const {
  Servant* servant = Servant::GetServant(servantRole);
  if (!servant || LeadsOn(next)) return nullptr;
  const engine::Vec2 here = servant->Object().Position().Flat();
  Errand goal(next, here);
  goal.isBegun = activeTask == &next;
  // Things are fetched in the order of the taps.
  const auto isOfUse = [&](Interactable& task) {
    if (FillsHand(task))
      return !goal.isThing && !task.ComesLater() && !TakesTime(task) && HasHandForMore(task, *servant);
    // Whoever will want more is brought that, too.
    const bool comesWithMore = goal.isThing && LeadsOn(task);
    return !Guest::WaitingFor(task).empty() && !comesWithMore && CanServeInPassing(task, *servant);
  };
  Interactable* found = nullptr;
  float nearest = goal.way;
  for (const auto& task : queue) {
    if (!IsOrdered(task) || task == &next) continue;
    const Errand other(*task, here);
    // A detour has to be nearer than the goal, then nearer than the best one so far: with the goal
    // at 300, tasks at 200 and 120 yield the one at 120. One that cannot wait may be farther off
    // than the goal, but only while nothing else has been found.
    const bool goesFirst = other.way < nearest || (!found && other.CannotWaitFor(goal));
    if (goesFirst && other.IsOnTheWayTo(goal) && isOfUse(*task) && task->CanStart(servant, nullptr).IsReadyToStart) {
      nearest = other.way;
      found = task.Get();
    }
    // Tasks behind such a guest are not looked at, though the guest can still be chosen.
    if (LeadsOn(*task)) break;
  }
  return found;
}

bool TaskQueue::TakesFromEarlier() const {
  const Servant* servant = Servant::GetServant(servantRole);
  if (!servant || !IsOrdered(undecided) || !Holds(*undecided)) return false;
  // Lets the earlier guest take a piece first and then sees whether the active one still gets
  // something. With one juice for two who want it the active one must give way; with two juices
  // both are served. The caller has to make sure that there is an active task.
  std::vector<ItemType> things = servant->ItemsCarried();
  if (Guest::WaitingFor(*activeTask).empty() || !TakeFor(undecided.Get(), things)) return false;
  return LeadsOn(*undecided) || !TakeFor(activeTask.Get(), things);
}

void TaskQueue::OnFrame() {
  if (!activeTask || activeTask->IsTakenBack()) return;
  if (TakesFromEarlier()) {
    PutOff();
    // PutOff has just put the former goal at the front, so the earlier guest is moved ahead of it
    // only now.
    return GoFirst(*undecided);
  }
  // A neighbour of whoever was served last may have taken what was meant for it.
  if (!HasHandsFor(*activeTask) || OnTheWayTo(*activeTask)) PutOff();
}

void TaskQueue::PutOff() {
  // SendToPlaceholder overwrites activeTask, so the task has to be kept here to be queued again.
  const engine::Ref<Interactable> later = activeTask;
  SendToPlaceholder(*later);
  queue.push_front(later);
}

Interactable* TaskQueue::TryPopNextTask() {
  ForgetTheLost();
  auto next = std::ranges::find_if(
      queue, [this](const auto& task) { return IsOrdered(task) && !task->ComesLater() && HasHandsFor(*task); });
  if (next == queue.end()) return nullptr;
  const auto earlier = std::find_if(queue.begin(), next, [](const auto& task) { return !IsOrdered(task); });
  // Remembers the first task that was skipped because nobody had ordered it yet, so
  // TakesFromEarlier can return to it if the order comes while the servant walks.
  undecided = earlier == next ? nullptr : *earlier;
  if (const Interactable* nearer = OnTheWayTo(**next)) {
    // A nearer task is found only if there is a servant, so this one is not null. An entry added
    // to the list here leaves `next` valid, as list iterators survive insertion.
    FetchAgainFor(*nearer, *Servant::GetServant(servantRole));
    const auto place = std::ranges::find(queue, nearer, &engine::Ref<Interactable>::Get);
    // Only a guest can use up what was meant for the one passed over; picking up a thing on the
    // way takes nothing from them.
    if (!FillsHand(*place)) overtaken = *next;
    next = place;
  }
  activeTask = *next;
  // Takes out this one entry; further ones of the same task go on waiting.
  queue.erase(next);
  UpdateMarkers();
  return activeTask.Get();
}

void TaskQueue::ExplainStandstill() {
  Servant* servant = Servant::GetServant(servantRole);
  if (!servant) return;
  ForgetTheLost();
  const auto ordered = std::ranges::find_if(queue, IsOrdered);
  // Stays null when nothing is ordered or something can be done, and Explain is told so as well.
  Interactable* first = ordered == queue.end() || CanGoOn() ? nullptr : ordered->Get();
  // A place is left for a tap on what is missing.
  if (first && int(queue.size()) >= maxQueueSize) Cancel(*queue.back(), false);
  if (hindrance.Explain(first, *servant)) Cancel(*first, false);
}

void TaskQueue::SetCurrentlyInteracted(Interactable* task) {
  if (!task || activeTask != task) return;
  // From here on OnFrame leaves the task alone, and its place is free for another tap.
  activeTask = nullptr;
  UpdateMarkers();
}

void TaskQueue::EndTask(Interactable* task, Servant& servant, engine::TaskStatus status) {
  if (activeTask == task) activeTask = nullptr;
  if (overtaken == task) overtaken = nullptr;
  UpdateMarkers();
  // Listeners are told last, when the references and the markers no longer show the ended task.
  OnTaskEnded.Invoke(Object(), task, servant, status);
}

bool TaskQueue::Cancel(Interactable& task, bool replaceActiveTask) {
  const bool removed = queue.remove(engine::Ref<Interactable>(task)) > 0;
  const bool replaced = replaceActiveTask && activeTask == &task;
  if (replaced) SendToPlaceholder(task);
  if (!removed && !replaced) return false;
  // Or the next guest in the suite would seem to be looked after.
  task.isQueued = activeTask == &task;
  UpdateMarkers();
  return true;
}

// The servant's tree must go on as if the task were still there, or it would be torn down in the middle of a step.
void TaskQueue::SendToPlaceholder(Interactable& task) {
  engine::SceneObject& dummy = engine::SceneObject::Make("taskDummy", &Object());
  dummy.SetPosition(task.Object().Position());
  FailedInteractable& placeholder = dummy.Add<FailedInteractable>();
  placeholder.servantRole = task.servantRole;
  if (task.markerTransform) {
    engine::SceneObject& point = engine::SceneObject::Make("markerTransform", &dummy);
    point.SetPosition(task.markerTransform->Position());
    placeholder.markerTransform = point;
  }
  // The queue has its placeholder even if no servant has the task as their current one; the rest
  // turns such a servant over to it, from the current task to the tree's own variable.
  activeTask = placeholder;
  Servant* servant = engine::AtWork<Servant>::First([&](Servant& one) { return one.CurrentTask == &task; });
  if (!servant || !servant->LogicBehavior()) return;
  servant->CurrentTask = placeholder;
  if (servant->personWalker) servant->personWalker->Stop();
  servant->LogicBehavior()->Variables().Set("nextTask", engine::Ref<engine::SceneObject>(dummy));
}

void TaskQueue::Clear(bool keepActive) {
  for (const auto& task : queue)
    if (task) task->isQueued = false;
  queue.clear();
  // With `keepActive` the servant's present goal stays, marked as queued and with its marker.
  if (!keepActive && activeTask) {
    activeTask->isQueued = false;
    activeTask = nullptr;
  }
  UpdateMarkers();
}

void TaskQueue::UpdateMarkers(const Interactable* wobble) {
  Tasks tasks = queue;
  // The active task goes first and so gets number 1.
  if (activeTask) tasks.push_front(activeTask);
  // An empty list hides the markers but leaves the tasks themselves waiting.
  if (LevelController::IsPayDoubled()) tasks.clear();
  markers.Show(tasks, wobble);
}

}  // namespace Corvane
