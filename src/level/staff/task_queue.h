#pragma once

#include <functional>
#include <list>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/scene/component.h"
#include "engine/tree/task.h"
#include "level/items/item_type.h"
#include "level/staff/hindrance.h"
#include "level/staff/servant_role.h"
#include "level/staff/task_markers.h"

namespace Corvane {

class Interactable;
class Servant;
struct Level_Won;

/// What the servant of one role is to do, in the order of the player's taps. Each task has a marker
/// until the servant sets to work on it, with its number if the marker has a label.
class TaskQueue : public engine::Component {
 public:
  using Tasks = std::list<engine::Ref<Interactable>>;

  static void Describe(engine::Type<TaskQueue>& type);

  /// Null while the scene has no queue for the role.
  static TaskQueue* GetInstance(ServantRole role);
  static void ClearAll();

  /// Nothing waits; the task that the servant is on the way to does not count.
  bool IsEmpty() const;
  /// The servant has the hands for something that waits there.
  bool CanGoOn() const;
  /// False when the player has already asked for as much as fits. What needs to be done only once stays there once,
  /// however often it is tapped.
  bool Enqueue(Interactable& task);
  /// The next task is taken even if there is no place for it.
  void AddPlaceForNext() { hasExtraPlace = true; }
  /// How often the task stands in a row at the end, that which the servant is on the way to included.
  int TimesAtEnd(const Interactable& task) const;
  /// It waits there; the task that the servant is on the way to does not count.
  bool Holds(const Interactable& task) const;
  /// The servant is on the way to it.
  bool IsNext(const Interactable& task) const { return activeTask == &task; }
  /// How often it is still to be done, that which the servant is on the way to included.
  int Count(const Interactable& task) const;
  /// Things that were asked for, in the order in which they will be fetched.
  std::vector<ItemType> ToFetch() const;
  /// Things that are carried or will be fetched, and that nobody was promised, or nobody earlier than that task.
  std::vector<ItemType> ToSpare(const Interactable* before = nullptr) const;
  /// What it takes is carried or will be fetched, and is not for somebody who was tapped earlier.
  bool CanBeDone(Interactable& task) const;
  /// All that waits there.
  const Tasks& Waiting() const { return queue; }
  /// The oldest one that can be done with what the servant carries, or what is hardly out of the way there.
  /// The servant is on the way to it from now on; null when there is none. What is still being made waits until it is
  /// nearly ready, what a guest only thinks of until it is ordered, and what the hands are not ready for until they
  /// are.
  Interactable* TryPopNextTask();
  /// Shows once what is missing when the servant can do nothing of what waits, which goes on waiting.
  void ExplainStandstill();
  /// Takes the task out, however often it stands there. A servant who is already on the way to it stops there
  /// and has a placeholder instead, if `replaceActiveTask` says so.
  bool Cancel(Interactable& task, bool replaceActiveTask);
  void Clear(bool keepActive);
  /// The servant has begun with the task.
  void SetCurrentlyInteracted(Interactable* task);
  /// The servant is done with the task.
  void EndTask(Interactable* task, Servant& servant, engine::TaskStatus status);

  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;

  engine::Signal<engine::Ref<Interactable>, engine::Ref<Servant>, engine::TaskStatus> OnTaskEnded;

 private:
  /// Things that ceased to be while they waited are no tasks any more.
  void ForgetTheLost();
  /// Once the goal is reached nobody needs them any more.
  void OnWon(const Level_Won&) { UpdateMarkers(); }
  /// `wobble` is the task that was tapped just now.
  void UpdateMarkers(const Interactable* wobble = nullptr);
  bool HasHandsFor(Interactable& task) const;
  /// Even after all that is to be fetched.
  bool HasHandToSpare() const;
  /// The servant is on the way there or has hardly left, and has a hand for one more.
  bool TakesMoreOf(Interactable& task) const;
  /// Before all else that waits.
  void GoFirst(const Interactable& task);
  /// It would be done twice, for nothing.
  bool IsRepeated(const Interactable& task) const;
  /// Earlier tasks have hands for what they fetch, and there is one more.
  bool HasHandForMore(const Interactable& thing, const Servant& servant) const;
  using IsBefore = std::function<bool(const Interactable&)>;
  /// The servant carries something for the task that no earlier one needs, of those that go before it.
  bool HasToSpareFor(const Interactable& task, const Servant& servant, const IsBefore& isBefore = {}) const;
  /// The same, and whoever keeps others from a suite goes before whoever does not.
  bool CanServeInPassing(const Interactable& task, const Servant& servant) const;
  /// What is given to the guest may have been fetched for others, who are still to get theirs.
  void FetchAgainFor(const Interactable& guest, const Servant& servant);
  /// That was just decided, so a tap on it asks for nothing more.
  bool IsFetchedAnyway(const Interactable& thing);
  /// What comes first, as it is nearer and hardly out of the way: a guest who gets something out of the hands, or a
  /// thing for a free one. Null without any. Whoever has let others go first does so only for those whom one passes.
  Interactable* OnTheWayTo(Interactable& next) const;
  /// The guest that the servant is on the way to would get what somebody is to have who was tapped earlier, and has
  /// only ordered it since.
  bool TakesFromEarlier() const;
  /// What the servant is on the way to comes right after something else.
  void PutOff();
  void SendToPlaceholder(Interactable& task);

  ServantRole servantRole = ServantRole::Bellboy;
  int maxQueueSize = 3;  ///< With the task that the servant is on the way to.
  TaskMarkers markers;

  Tasks queue;
  engine::Ref<Interactable> activeTask;
  engine::Ref<Interactable> overtaken;  ///< Has let a guest go first.
  engine::Ref<Interactable> undecided;  ///< Was passed by, as the guest there had ordered nothing yet.
  engine::Ref<Interactable> fetchedAgain;
  double fetchedAgainAt = 0;
  bool hasExtraPlace = false;
  Hindrance hindrance;
};

}  // namespace Corvane
