#pragma once

#include <deque>
#include <vector>

#include "level/interactables/interactable.h"
#include "level/items/item_type.h"

namespace Corvane {

/// A place that keeps things and gives the oldest one back.
class ItemKeeper : public Interactable {
 public:
  static void Describe(engine::Type<ItemKeeper>& type);

  bool IsFull() const { return emptySlots.empty(); }
  bool IsEmpty() const { return filledSlots.empty(); }
  /// Keeps the thing, unless it is full.
  void Store(engine::SceneObject& object);
  /// Keeps a new one of that kind.
  void StoreNew(const ItemType& type);
  /// Null when it is empty.
  engine::SceneObject* Take();

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnCreate() override;

 private:
  /// The first kind that it takes and the servant carries; none otherwise.
  ItemType Acceptable(const Servant& servant) const;
  /// Whether the thing can be tapped and is pointed out, as it is while it lies about by itself.
  static void SetAtLarge(engine::SceneObject& object, bool value);

  std::vector<engine::Ref<engine::SceneObject>> itemSlots;
  std::vector<ItemType> filter;  ///< What it takes from servants.
  engine::Signal<> onCountIncreased, onCountDecreased, onEmptied, onFilled;

  std::vector<engine::Ref<engine::SceneObject>> emptySlots;  ///< The last one is filled next.
  std::deque<engine::Ref<engine::SceneObject>> filledSlots;  ///< Oldest first.
};

}  // namespace Corvane
