/*
 * Holds the steps that behaviour trees run on guests: moving in and out of suites, riding in cars,
 * waiting for a place or a touch, and turning a servant into a guest and back. Each task does its
 * work in OnTick on the object that carries the tree, except ConvertToGuest, which looks for a
 * servant by role. The two car tasks work together through the shared `car`, which SitToCar may
 * fill and ExitFromCar may clear. The waiting tasks answer Running until their condition holds,
 * while the others finish within one tick.
 */
#include "level/guests/guest_tasks.h"

#include <map>

#include "engine/animation/rig_renderer.h"
#include "engine/collections/object_pool.h"
#include "engine/collections/pick.h"
#include "engine/collision/collider.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "hotel/places/room_base.h"
#include "level/guests/guest.h"
#include "level/rooms/suite.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

using engine::BehaviorTree;
using engine::TaskStatus;

TaskStatus EvictGuest::OnTick() {
  Guest* guest = Get<Guest>();
  if (guest) guest->Evict();
  return guest ? TaskStatus::Success : TaskStatus::Failure;
}

TaskStatus InstantMoveIn::OnTick() {
  Guest* guest = Get<Guest>();
  if (!guest) return TaskStatus::Success;
  std::vector<Suite*> free = engine::AtWork<Suite>::All();
  // An empty `suitable` lets every kind of suite through. What is left are suites without an
  // owner, one of which is picked at random below.
  std::erase_if(free, [this](const Suite* one) {
    return one->Owner() || (!suitable.empty() && !std::ranges::count(suitable, one->type));
  });
  // A guest who already has a suite is angry too and keeps the one it has.
  if (guest->GetSuite() || free.empty())
    guest->PlayEmote(Character::Emote::Angry);
  else
    guest->SetSuite(engine::PickAny(free));
  return TaskStatus::Success;
}

TaskStatus InstantMoveOut::OnTick() {
  if (Guest* guest = Get<Guest>()) guest->ForceVacate();
  return TaskStatus::Success;
}

// Inactive bodies are found as well, so the mask is right once they are shown. Car and room tasks
// write the same field, and the last one to run decides.
static void SetMask(const engine::SceneObject& person, engine::MaskSide side) {
  if (auto* body = person.InChildren<engine::RigRenderer>(engine::Inactive::Include)) body->mask = side;
}

void SitToCar::Describe(engine::Type<SitToCar>& type) {
  type.Field("carsPool", &SitToCar::carsPool).Field("car", &SitToCar::car);
}

// The pool is optional. Without one, `car` must have been set before, or the task fails and the
// guest stays where it is.
TaskStatus SitToCar::OnTick() {
  const auto garage = carsPool.Get();
  if (auto* pool = garage ? garage->Get<engine::ObjectPool>() : nullptr) {
    engine::SceneObject& fresh = pool->Get();
    fresh.SetActive(true);
    fresh.SetPosition(Object().Position());
    // Must come before the guest becomes a child of the car, or it would be switched off with the
    // other children.
    for (const auto& child : fresh.Children()) child->SetActive(false);
    car.Set(fresh);
  }
  const auto seat = car.Get();
  if (!seat) return TaskStatus::Failure;
  if (BehaviorTree* driver = BehaviorTree::Find(*seat, "Logic"))
    driver->Variables().Set("guest", engine::Ref<engine::SceneObject>(Object()));
  Object().SetParent(seat.Get());
  SetMask(Object(), engine::MaskSide::Outside);
  return TaskStatus::Success;
}

void ExitFromCar::Describe(engine::Type<ExitFromCar>& type) {
  type.Field("car", &ExitFromCar::car)
      .Field("returnToPool", &ExitFromCar::returnToPool)
      .Field("resetToIdle", &ExitFromCar::resetToIdle);
}

TaskStatus ExitFromCar::OnTick() {
  const auto seat = car.Get();
  if (!seat) return TaskStatus::Failure;
  // The guest has to be let go before the car returns to the pool, or it would go there along with
  // it.
  Object().SetParent(nullptr);
  if (auto* pooled = returnToPool ? seat->Get<engine::ObjectPool::PooledObject>() : nullptr) {
    pooled->ReturnToPool();
    // The pool may hand the same car to another guest, so this tree must not keep hold of it.
    car.Set(nullptr);
  }
  SetMask(Object(), engine::MaskSide::Any);
  const auto* person = Get<Character>();
  if (resetToIdle && person && person->animator) person->animator->SetTrigger("ResetToIdle");
  return TaskStatus::Success;
}

TaskStatus RoomMask::OnTick() {
  const Guest* guest = Get<Guest>();
  SetMask(Object(), maskIsActive && guest && guest->GetSuite() ? engine::MaskSide::Inside : engine::MaskSide::Any);
  return TaskStatus::Success;
}

// A missing room or walker also counts as not there yet: the task never fails but keeps its tree
// waiting. WaitTriggerEnter does the same when either collider is missing.
TaskStatus WaitUntilInRoom::OnTick() {
  const auto place = room.Get();
  const auto* wanted = place ? place->Get<RoomBase>() : nullptr;
  const auto* walker = Get<BaseWalker>();
  return wanted && walker && walker->IsInsideRoom(*wanted) ? TaskStatus::Success : TaskStatus::Running;
}

TaskStatus WaitTriggerEnter::OnTick() {
  const auto other = trigger.Get();
  const auto* theirs = other ? other->Get<engine::Collider>() : nullptr;
  const auto* own = Get<engine::Collider>();
  return theirs && own && own->Overlaps(*theirs) ? TaskStatus::Success : TaskStatus::Running;
}

void ConvertToGuest::Describe(engine::Type<ConvertToGuest>& type) {
  type.Field("servant", &ConvertToGuest::servant)
      .Field("behavior", &ConvertToGuest::behavior)
      .Field("referenceGuestBase", &ConvertToGuest::referenceGuestBase);
}

/// What the servants did before they became guests.
static std::map<ServantRole, engine::TreeAsset*> savedBehaviors;

// Undoes the conversion: the guest's part is removed before the servant's own tree returns, and
// the servant is enabled last, when its behaviour is in place again.
static void ServeAgain(Servant& servant) {
  if (BehaviorTree* routine = servant.RoutineBehavior()) routine->SetEnabled(false);
  servant.Get<Guest>()->Destroy();
  if (BehaviorTree* life = servant.LogicBehavior()) {
    life->SetTree(savedBehaviors[servant.GetRole()]);
    life->SetEnabled(true);
  }
  servant.SetEnabled(true);
}

/// It will not arrive where it was sent.
static void GiveUpTask(Servant& servant) {
  // The task is cleared first, so the servant no longer holds it while the queue and the
  // interactable are told of the failure.
  const engine::Ref<Interactable> task = std::exchange(servant.CurrentTask, nullptr);
  if (!task) return;
  if (TaskQueue* queue = TaskQueue::GetInstance(servant.GetRole()))
    queue->EndTask(task.Get(), servant, TaskStatus::Failure);
  task->OnEnd(&servant, TaskStatus::Failure);
}

TaskStatus ConvertToGuest::OnTick() {
  Servant* found = nullptr;
  // If several servants have the role, the last one found is taken.
  for (Servant* one : engine::Scenes::Get().All<Servant>())
    if (one->GetRole() == servant) found = one;
  if (!found) return TaskStatus::Success;
  // The Guest component itself marks a converted servant, so running the task again turns it back.
  // This works from another task of the same role too, since the saved trees are shared by all of
  // them.
  if (found->Get<Guest>()) return ServeAgain(*found), TaskStatus::Success;

  BehaviorTree *life = found->LogicBehavior(), *routine = found->RoutineBehavior();
  found->SetEnabled(false);
  // Must be read before SetTree below replaces it. There is one entry for each role.
  if (life) savedBehaviors[servant] = life->Tree();
  if (routine) routine->Stop();
  Guest& guest = found->Object().Add<Guest>();
  const auto* receiver = referenceGuestBase
                             ? referenceGuestBase->Root().InChildren<ItemConsumerVariant>(engine::Inactive::Include)
                             : nullptr;
  // The servant gets its own copy of the receiver as a child, because the one found belongs to the
  // template.
  if (receiver) guest.itemReceiver = receiver->Object().CopyInactive(&found->Object()).Get<ItemConsumerVariant>();
  guest.ignoresGuestCounter = true;
  guest.bubblePin = found->bubblePin;
  // The new tree starts only after the guest has its receiver and bubble, so its first steps find
  // them ready.
  if (life) life->SetTree(behavior);
  GiveUpTask(*found);
  return TaskStatus::Success;
}

}  // namespace Corvane
