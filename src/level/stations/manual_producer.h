#pragma once

#include "level/interactables/timed_interactable.h"
#include "level/items/item_source.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

/// A station where a servant makes something and walks away with it. Some levels let it make several at once, as far as
/// they are wanted.
class ManualProducer : public TimedInteractable, public IItemSource {
 public:
  static void Describe(engine::Type<ManualProducer>& type);

  ItemType SourceType() const override { return result; }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnCreate() override;
  bool IsDoneOnce() const override { return Count() > 1; }
  void Reset() override;
  void MakeAtOnce(int count) { atOnce = count; }

 private:
  /// How many are wanted and not carried yet.
  int Missing(const Servant& servant) const;
  /// How many it makes now: as many as are missing and the hands hold, but at least one.
  int Count() const;

  ItemType result;
  engine::Signal<> onDone;
  int poolSize = 2;
  int atOnce = 1;  ///< Until the level begins anew.
  engine::Ref<engine::ObjectPool> pool;
};

}  // namespace Corvane
