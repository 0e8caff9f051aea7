/*
 * Makes picking up a thing that lies about into a task. CanStart asks for room in the servant's
 * hands, OnEnd puts the thing into them, and Consume returns it to its pool or, if it came from
 * none, destroys it.
 */
#include "level/items/item.h"

#include "engine/collections/object_pool.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

void Item::Describe(engine::Type<Item>& type) {
  type.Base<Interactable>()
      .Field("type", &Item::type)
      .Field("indestructible", &Item::indestructible)
      .Field("scale", &Item::scale);
}

engine::ObjectPool& Item::AddPool(engine::SceneObject& owner, const ItemType& type, int count) {
  engine::ObjectPool& pool = owner.Add<engine::ObjectPool>();
  pool.sample = type.Template();
  if (pool.sample)
    pool.InstantiateSample(count);
  else
    engine::Log::Error("{}: the hotel knows no item \"{}\"", owner.Path(), type.key);
  return pool;
}

void Item::Consume() {
  if (auto* pooled = Get<engine::ObjectPool::PooledObject>())
    pooled->ReturnToPool();
  else
    Object().Destroy();
}

Interactable::CanStartResult Item::CanStart(Servant* servant, HintList* hints) {
  return WithFreeHand(type, servant, hints);
}

void Item::OnEnd(Servant* servant, engine::TaskStatus status) {
  Interactable::OnEnd(servant, status);
  if (status != engine::TaskStatus::Success || !servant) return;
  // Once the thing is taken, further taps on it have no purpose, so their tasks are cancelled
  // before it changes hands.
  if (TaskQueue* queue = TaskQueue::GetInstance(servantRole)) queue->Cancel(*this, false);
  servant->PickUpItem(Object());
}

}  // namespace Corvane
