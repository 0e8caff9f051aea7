#pragma once

#include <vector>

#include "level/interactables/interactable.h"
#include "level/items/item_source.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

struct Level_Closing;

/// A stock of one kind of thing, of which servants take one at a time. What is seen of it is what is there.
class ItemHeap : public Interactable, public IItemSource {
 public:
  static void Describe(engine::Type<ItemHeap>& type);

  int Count() const;
  int MaxCount() const { return int(items.size()); }
  /// Where the next thing will be seen, or null.
  engine::SceneObject* FreePlace() const { return Count() < MaxCount() ? items[size_t(Count())].Get() : nullptr; }
  void SetCount(int count);
  void Fill() { SetCount(MaxCount()); }
  void ChangeCountBy(int change) { SetCount(Count() + change); }
  /// A thing to carry away, or null.
  engine::SceneObject* TakeOne();

  ItemType SourceType() const override { return itemType; }
  bool TakesBack() const override { return true; }
  void TakeBack() override { ChangeCountBy(1); }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsExpecting() const override;
  bool ComesLater() const override;
  void Reset() override { SetCount(fullAtStart ? MaxCount() : 0); }
  void OnCreate() override;
  void OnFrame() override;

  engine::Signal<> onCountChanged, onCountIncreased, onCountDecreased, onCountEmpty, onCountFull;

 private:
  /// For the last orders there is all that fits, also of what somebody has to make.
  void OnClosing(const Level_Closing& event);
  void Raise(size_t item, float height);

  /// Each one as it is seen; all that lies in "Stock" unless others are named.
  std::vector<engine::Ref<engine::SceneObject>> items;
  std::vector<float> raised;  ///< How far above its place each one is: the player has asked for those that are.
  ItemType itemType;
  bool fullAtStart = false;                   ///< Each level begins with all that fits; without it, with nothing.
  engine::Ref<engine::SceneObject> provider;  ///< What fills it; pointed out while it is empty.
  engine::Ref<engine::ObjectPool> pool;
};

}  // namespace Corvane
