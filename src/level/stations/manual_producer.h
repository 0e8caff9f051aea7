#pragma once

#include "level/interactables/timed_interactable.h"
#include "level/items/item_source.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

/// A station where a servant makes something and walks away with it.
class ManualProducer : public TimedInteractable, public IItemSource {
 public:
  static void Describe(engine::Type<ManualProducer>& type);

  ItemType SourceType() const override { return result; }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnCreate() override;

 private:
  ItemType result;
  engine::Signal<> onDone;
  int poolSize = 2;
  engine::Ref<engine::ObjectPool> pool;
};

}  // namespace Corvane
