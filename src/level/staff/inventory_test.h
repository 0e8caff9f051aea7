#pragma once

#include <vector>

#include "engine/scene/scene_singleton.h"
#include "level/items/item_type.h"

namespace engine {
class Image;
}

namespace Corvane {

struct Game_HintShown;

/// Shows on the display what the bellboy carries, and pale what he was asked to fetch. A tap on what he has throws it
/// away.
class InventoryTest : public engine::SceneSingleton<InventoryTest> {
 public:
  static void Describe(engine::Type<InventoryTest>& type);

  void AddItem(const std::string& key);
  void RemoveItem(const std::string& key);
  void UpdateItems(const std::string& left, const std::string& right);
  /// What throws such a thing away; null when no hand holds one.
  engine::SceneObject* DropButton(const ItemType& type) const;
  void DropLeft();
  void DropRight();

  /// For trying things out: whoever picks something up with full hands drops the oldest thing.
  static inline bool EnableJugglerTest = false;

  void OnFrame() override;

 private:
  /// Full hands can be emptied here.
  void OnHintShown(const Game_HintShown& event);
  void SetItem(engine::Image* image, engine::SceneObject* button, const ItemType& type);
  void ShowLeft(const ItemType& type);
  void ShowRight(const ItemType& type);
  /// False when nothing was thrown away.
  static bool Drop(const ItemType& type, const char* hand);

  engine::Ref<engine::Image> leftPos, rightPos;
  std::vector<engine::Ref<engine::Image>> later;  ///< For what is asked for while both hands are full.
  engine::Ref<engine::SceneObject> leftButton, rightButton;
  engine::Ref<engine::SceneObject> trashButton;  ///< Empties both hands, once they are full of what nobody wants.
  ItemType leftType, rightType;
};

}  // namespace Corvane
