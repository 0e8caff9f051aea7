#pragma once

#include "engine/scene/scene_singleton.h"
#include "level/items/item_type.h"

namespace engine {
class Image;
}

namespace Corvane {

/// Shows on the display what the bellboy carries. Once both hands are full, a tap on what nobody waits for throws it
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

  void OnFrame() override;

  /// For trying things out: whoever picks something up with full hands drops the oldest thing.
  static inline bool EnableJugglerTest = false;

 private:
  static void SetItem(engine::Image* image, const ItemType& type);
  void ShowLeft(const ItemType& type);
  void ShowRight(const ItemType& type);
  /// Whether a tap on such a thing is meant to throw it away.
  bool MayDrop(const ItemType& type) const;
  /// False when nothing was thrown away.
  static bool Drop(const ItemType& type, const char* hand);

  engine::Ref<engine::Image> leftPos, rightPos;
  engine::Ref<engine::SceneObject> leftButton, rightButton;
  ItemType leftType, rightType;
};

}  // namespace Corvane
