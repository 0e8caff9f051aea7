#pragma once

#include "level/interactables/timed_interactable.h"
#include "level/items/item_source.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

/// A station where a servant makes something and walks away with it. What was made too early stands ready there, and
/// costs neither time nor fuel.
class ManualProducer : public TimedInteractable, public IItemSource {
 public:
  static void Describe(engine::Type<ManualProducer>& type);

  ItemType SourceType() const override { return result; }
  bool TakesBack() const override { return true; }
  void TakeBack() override { SetReady(ready + 1); }
  float OperationTime() const override { return ready ? 0 : TimedInteractable::OperationTime(); }
  FuelTank* Tank() const override { return ready ? nullptr : TimedInteractable::Tank(); }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnCreate() override;
  void Reset() override;

 private:
  /// `Stock` shows each of them.
  void SetReady(int count);

  ItemType result;
  engine::Signal<> onDone;
  int poolSize = 2, ready = 0;
  engine::Ref<engine::ObjectPool> pool;
};

}  // namespace Corvane
