/*
 * Hands out inactive copies of one template and makes a new one only when no listed copy is free.
 * Copies stay on the pool's list while in use and carry a component that points back to the pool,
 * which is how a returned copy finds its parent again.
 */
#include "engine/collections/object_pool.h"

#include <stdexcept>

namespace engine {

void ObjectPool::PooledObject::Describe(Type<PooledObject>& type) { type.Field("pool", &PooledObject::pool); }

void ObjectPool::Describe(Type<ObjectPool>& type) {
  type.Field("sample", &ObjectPool::sample).Field("pool", &ObjectPool::pool);
}

void ObjectPool::PooledObject::ReturnToPool() {
  held = false;
  if (!pool) return Object().Destroy();
  Object().SetActive(false);
  Object().SetParent(&pool->Object(), Keep::Local);
}

void ObjectPool::OnActivate() {
  for (const auto& copy : pool)
    if (copy) Own(*copy);
}

void ObjectPool::Own(SceneObject& copy) { copy.GetOrAdd<PooledObject>().pool = this; }

SceneObject& ObjectPool::Get() {
  for (const auto& copy : pool)
    if (copy && !copy->ActiveSelf() && !copy->GetOrAdd<PooledObject>().held) return *copy;
  return *InstantiateSample(1);
}

SceneObject* ObjectPool::InstantiateSample(int count) {
  if (!sample) throw std::logic_error("the pool " + Object().Path() + " has no sample");
  SceneObject* last = nullptr;
  // Reserve(5) with 8 copies asks for -3: the loop is skipped and the result is null.
  for (int i = 0; i < count; ++i) {
    // Active for a moment, under a pool that is not somewhere else: whoever gets it may use what its first steps
    // prepare.
    last = &sample->CopyInactive(Object().Active() ? &Object() : nullptr);
    pool.push_back(last);
    Own(*last);
    last->SetActive(true);
    last->SetActive(false);
    last->SetParent(&Object(), Keep::Local);
  }
  return last;
}

}  // namespace engine
