#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace Corvane {

/// Copies of one template that are used again and again. One that is neither active nor held is free.
class ObjectPool : public engine::Component {
 public:
  /// On every copy, so that whoever uses it can give it back.
  class PooledObject : public engine::Component {
   public:
    static void Describe(engine::Type<PooledObject>& type);
    /// Hides the copy and puts it back under its pool; destroys it when the pool is gone.
    void ReturnToPool();

    /// In somebody's hand, who may well hide it: not free until it is returned.
    bool held = false;

   private:
    friend class ObjectPool;
    engine::Ref<ObjectPool> pool;
  };

  static void Describe(engine::Type<ObjectPool>& type);

  /// A free copy, created but inactive: until the caller activates or holds it, the next call gives the same one.
  engine::SceneObject& Get();
  /// Makes so many copies ahead of need and returns the last one; null when it made none.
  engine::SceneObject* InstantiateSample(int count);
  /// The pool is to hold at least so many copies.
  void Reserve(int count) { InstantiateSample(count - int(pool.size())); }

  void OnActivate() override;

  engine::Template* sample = nullptr;

 private:
  void Own(engine::SceneObject& copy);

  std::vector<engine::Ref<engine::SceneObject>> pool;
};

}  // namespace Corvane
