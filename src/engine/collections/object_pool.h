#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace engine {

/// Copies of one template that are used again and again. One that is neither active nor held is free.
class ObjectPool : public Component {
 public:
  /// On every copy, so that whoever uses it can give it back.
  class PooledObject : public Component {
   public:
    static void Describe(Type<PooledObject>& type);
    /// Hides the copy and puts it back under its pool; destroys it when the pool is gone.
    void ReturnToPool();

    /// In somebody's hand, who may well hide it: not free until it is returned.
    bool held = false;

   private:
    friend class ObjectPool;
    Ref<ObjectPool> pool;
  };

  static void Describe(Type<ObjectPool>& type);

  /// A free copy, created but inactive: until the caller activates or holds it, the next call gives the same one.
  SceneObject& Get();
  /// Makes so many copies ahead of need and returns the last one; null when it made none.
  SceneObject* InstantiateSample(int count);
  /// The pool is to hold at least so many copies.
  void Reserve(int count) { InstantiateSample(count - int(pool.size())); }

  void OnActivate() override;

  Template* sample = nullptr;

 private:
  void Own(SceneObject& copy);

  std::vector<Ref<SceneObject>> pool;
};

}  // namespace engine
