#pragma once

#include "level/interactables/interactable.h"
#include "level/items/item_type.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

/// A thing that servants carry around. One that lies about can be tapped and is picked up.
class Item : public Interactable {
 public:
  static void Describe(engine::Type<Item>& type);
  /// A pool of such things on the object, with some of them made already.
  static engine::ObjectPool& AddPool(engine::SceneObject& owner, const ItemType& type, int count = 2);

  /// It is used up.
  void Consume();

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  ItemType type;
  bool indestructible = false;  ///< Cannot be thrown away, and stays when a level begins anew.
  float scale = 1;              ///< Of its picture in somebody's hands.
};

}  // namespace Corvane
