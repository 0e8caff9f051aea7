/*
 * Mirrors the bellboy's two hands on the display and lets the player empty them. The servant
 * reports what comes and goes through `AddItem` and `RemoveItem`, and `OnFrame` fills the empty
 * hands and the later places with pale icons of what is queued. A drop starts here, goes through
 * the servant and returns as `RemoveItem`, so the stored types change while `Drop` is still
 * running. While the objective against throwing away is active the buttons stay hidden, and a drop
 * that happens all the same fails it.
 */
#include "level/staff/inventory_test.h"

#include "engine/animation/clip_player.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/items/item.h"
#include "level/objectives/objectives_controller.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_controller_old.h"
#include "sound/sound_manager.h"

namespace Corvane {

void InventoryTest::Describe(engine::Type<InventoryTest>& type) {
  type.Field("leftPos", &InventoryTest::leftPos)
      .Field("rightPos", &InventoryTest::rightPos)
      .Field("later", &InventoryTest::later)
      .Field("leftButton", &InventoryTest::leftButton)
      .Field("rightButton", &InventoryTest::rightButton)
      .Field("trashButton", &InventoryTest::trashButton)
      .Call("DropLeft", &InventoryTest::DropLeft)
      .Call("DropRight", &InventoryTest::DropRight);
  Hears(type, &InventoryTest::OnHintShown);
}

static bool CarriesWanted() {
  const Servant* bellboy = Servant::GetServant(ServantRole::Bellboy);
  return bellboy && bellboy->CarriesWanted();
}

// Where nothing may be thrown away, a slip of the finger would end the level.
static bool MayDrop() { return !ObjectivesController::NoTrash || !ObjectivesController::NoTrash->IsActive(); }

/// Nothing without an icon.
static void Show(engine::Image& image, const engine::Sprite* icon, float alpha) {
  image.SetSprite(icon);
  image.SetEnabled(icon != nullptr);
  image.color.a = alpha;
}

void InventoryTest::SetItem(engine::Image* image, engine::SceneObject* button, const ItemType& type) {
  const engine::Sprite* icon = type.Icon();
  if (image) Show(*image, icon, 1);
  if (button) button->SetActive(icon && MayDrop());
  // Any change in the hands withdraws the offer to empty them, until the next hint brings it back.
  if (trashButton) trashButton->SetActive(false);
}

/// Whoever doesn't see that a tap has counted taps again, and has one too many.
void InventoryTest::OnFrame() {
  constexpr float notYetHeld = 0.4f;
  const TaskQueue* queue = TaskQueue::GetInstance(ServantRole::Bellboy);
  const std::vector<ItemType> things = queue ? queue->ToFetch() : std::vector<ItemType>();
  auto thing = things.begin();
  // Takes the next queued thing, or clears the place when there are none left, and tells whether
  // it shows something.
  const auto showNext = [&](engine::Image& place) {
    Show(place, thing == things.end() ? nullptr : (thing++)->Icon(), notYetHeld);
    return place.Enabled();
  };
  // Hands that are full for nobody take no more.
  bool isFull = !leftType.Icon() || !rightType.Icon() || CarriesWanted();
  // With one hand empty and two things queued, the first goes pale into that hand and the second
  // into the first later place. With one queued, that later place stays open but empty. `showNext`
  // stands before `isFull` so that the hand is refreshed in any case.
  for (const auto& [image, held] : {std::pair(leftPos, leftType), std::pair(rightPos, rightType)})
    if (image && !held.Icon()) isFull = showNext(*image) && isFull;
  // An empty place tells that there is one.
  for (const engine::Ref<engine::Image>& image : later) {
    // The exchange lets one empty place at most stay open, the first.
    const bool isOpen = std::exchange(isFull, false);
    image->Object().Parent()->SetActive(showNext(*image) || isOpen);
  }
}

void InventoryTest::OnHintShown(const Game_HintShown& event) {
  if (event.hintName != "no-hands" || !leftType.Icon() || !rightType.Icon() || !MayDrop()) return;
  if (auto* call = Get<engine::ClipPlayer>()) call->Play();
  // The clip plays for any two full hands, but emptying them is offered when nobody wants either
  // thing.
  if (trashButton) trashButton->SetActive(!CarriesWanted());
}

void InventoryTest::ShowLeft(const ItemType& type) { SetItem(leftPos.Get(), leftButton.Get(), leftType = type); }
void InventoryTest::ShowRight(const ItemType& type) { SetItem(rightPos.Get(), rightButton.Get(), rightType = type); }

// The left hand is filled first. With both full, the right one is overwritten.
void InventoryTest::AddItem(const std::string& key) { leftType.Template() ? ShowRight({key}) : ShowLeft({key}); }

void InventoryTest::RemoveItem(const std::string& key) {
  // Of two equal things the right one is cleared, which `DropLeft` counts on.
  if (rightType.key == key)
    ShowRight({});
  else if (leftType.key == key)
    ShowLeft({});
}

void InventoryTest::UpdateItems(const std::string& left, const std::string& right) {
  if (leftType.key != left) ShowLeft({left});
  if (rightType.key != right) ShowRight({right});
}

engine::SceneObject* InventoryTest::DropButton(const ItemType& type) const {
  if (!type) return nullptr;
  if (rightType == type) return rightButton.Get();
  return leftType == type ? leftButton.Get() : nullptr;
}

bool InventoryTest::Drop(const ItemType& type, const char* hand) {
  const engine::Template* sample = type.Template();
  const Item* item = sample ? sample->Root().Get<Item>() : nullptr;
  Servant* bellboy = Servant::GetServant(ServantRole::Bellboy);
  // Everything is checked before anything changes, so a refused drop leaves hands, sound and
  // objective alone.
  if (!item || item->indestructible || !bellboy || !bellboy->HasItem(type.key)) return false;
  bellboy->DropItem(type.key, true);
  Sound::Play(AudioEvent::InventoryTrash);
  if (ObjectivesController::NoTrash && ObjectivesController::NoTrash->IsActive())
    ObjectivesController::NoTrash->Failed();
  AnalyticsControllerOld::CustomEvent("item-dropped", {{"level", ProgressController::Instance()->LevelId().ToString()},
                                                       {"hand", hand},
                                                       {"item", sample->Root().Name()}});
  return true;
}

void InventoryTest::DropLeft() {
  // Both are settled before the drop, because `RemoveItem` clears one of the types during it. With
  // two towels the right display goes empty, and the left one then has to hand its towel over.
  const ItemType dropped = leftType;
  const bool both = rightType == leftType;
  // The one that is left moves to the right hand, whose display was cleared.
  if (Drop(dropped, "left") && both) {
    ShowLeft({});
    ShowRight(dropped);
  }
}

// The copy keeps the type unchanged while the drop clears `rightType`.
void InventoryTest::DropRight() { Drop(ItemType(rightType), "right"); }

}  // namespace Corvane
