#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "level/items/item_type.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

class Guest;
class Item;

/// Lets things fly from here to guests who want one, so that nobody has to bring it.
class Treat : public engine::Component {
 public:
  static void Describe(engine::Type<Treat>& type);

  /// Does nothing for somebody who wants something else, or to whom it is being brought.
  void Send(engine::Ref<engine::SceneObject> guest);

  void OnCreate() override;
  void OnDeactivate() override;

 private:
  engine::Routine Fly(engine::Ref<Item> thing, engine::Ref<Guest> guest);

  ItemType itemType;
  engine::Ref<engine::ObjectPool> pool;
};

}  // namespace Corvane
