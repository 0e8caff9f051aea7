#pragma once

#include <string>
#include <vector>

#include "engine/scene/at_work.h"
#include "hotel/people/character.h"
#include "level/items/item_type.h"
#include "level/staff/servant_role.h"

namespace engine {
class TreeAsset;
}

namespace Corvane {

class Interactable;
class InventoryTest;
class Item;
class SpeedBooster;
struct Booster_Spent;
struct Level_End;
struct Level_LastOrders;
struct Level_Started;

/// Someone who works in the hotel and does what the player taps, with a few hands to carry things in.
class Servant : public Character {
 public:
  using Role = ServantRole;

  static void Describe(engine::Type<Servant>& type);

  /// The one who works in that role just now, or null.
  static Servant* GetServant(Role role);
  /// Throws away all that the bellboy carries and that may be thrown away.
  static void DestroyItems();

  std::string Name() const override { return engine::EnumName(role); }
  Role GetRole() const { return role; }
  /// Something is being done, or waits to be done with the hands as they are.
  bool IsBusy() const;
  bool RepeatTask() const { return CurrentTask == LastTask; }

  // Hands

  bool HasFreeHands(int hands) const;
  bool HasItem(const std::string& key) const;
  int ItemsCarriedCount() const { return int(itemsCarried.size()); }
  std::vector<ItemType> ItemsCarried() const;
  /// Somebody waits for one of the things.
  bool CarriesWanted() const;

  /// Something that nobody wants or thinks of; null when there is none, or enough of `thing` is carried already.
  Item* ToPutBackFor(const ItemType& thing) const;
  /// Full hands put back what nobody wants. False when they stay full.
  bool MakeRoomFor(const ItemType& thing);
  /// False when no hand is free.
  bool PickUpItem(engine::SceneObject& object);
  /// Hands over the first thing of that kind and returns it, used up unless `dontDestroy`; null when there is none.
  Item* UseItem(const std::string& key, bool dontDestroy);
  void DropItem(int hand, bool ignoreIndestructible);
  void DropItem(const std::string& key, bool ignoreIndestructible);

  /// Begins what a station has the servant do.
  void SetRoutineBehavior(engine::TreeAsset* tree);
  void EnableSpeedBooster();
  /// Throws up the arms until the level is put away, unless still on the way somewhere.
  void Cheer();
  /// Where the clock of a work that takes time hangs.
  engine::SceneObject& TimerPoint() const;

  void Reset(const Level_Reset&) override;
  void OnCreate() override;
  void OnActivate() override;
  void OnStart() override;
  void OnDeactivate() override;

  engine::Ref<Interactable> CurrentTask, LastTask;

 private:
  void OnLevelStarted(const Level_Started&);
  void OnLastOrders(const Level_LastOrders&);
  void OnLevelEnd(const Level_End& event);
  void OnBoosterSpent(const Booster_Spent& event);
  void DisableSpeedBooster();
  SpeedBooster* Booster() const;
  void OnFacingChange(CharacterFacing, bool mirrored);

  InventoryTest* HandsDisplay() const;
  Item* FirstOf(const std::string& key) const;
  /// What may be thrown away.
  void DropAll();
  /// Takes the thing out of the hands, and tells the display of hands.
  void Release(Item& item);
  /// Shows in the hands what they hold.
  void ArrangeItems();

  Role role = Role::Bellboy;
  std::vector<std::string> itemSlots;        ///< Where the rig shows what each hand holds.
  engine::Ref<engine::SceneObject> timer;    ///< Over the head when there is none.
  engine::Ref<engine::SceneObject> superFx;  ///< Has the `SpeedBooster`.
  float itemScale = 1;

  std::vector<engine::Ref<Item>> itemsCarried;  ///< Oldest first. They are hidden; the rig shows their icons.
  bool lastInverseScale = false;
  engine::Ref<engine::SceneObject> post;  ///< Where each level begins, and the party after its goal.
};

}  // namespace Corvane
