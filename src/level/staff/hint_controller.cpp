/*
 * Turns a hint key into something to see: rings or a finger on places, and a cloud over a
 * character. `Show` looks for hints with that key, or with the key of an ingredient if no heap has
 * the thing itself, and points them out before it hangs up the cloud. Rings and fingers both go
 * through `ShowPing`, which pins a marker from a pool. While the last finger is visible, `Show`
 * adds no rings and no second finger comes. Queueing a task that has a hint clears the clouds and
 * its ring.
 */
#include "level/staff/hint_controller.h"

#include "engine/animation/animator.h"
#include "engine/collections/object_pool.h"
#include "engine/collision/collider.h"
#include "engine/draw/camera.h"
#include "engine/scene/at_work.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "hotel/people/character.h"
#include "level/flow/level_controller.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/stage_ui.h"
#include "level/interactables/interactable.h"
#include "level/items/item_heap.h"
#include "level/items/item_type.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"
#include "level/stations/item_consumer.h"
#include "sound/sound_manager.h"

namespace Corvane {

void HintController::Describe(engine::Type<HintController>& type) {
  type.Field("pings", &HintController::pings)
      .Field("fingers", &HintController::fingers)
      .Field("clouds", &HintController::clouds);
  Hears(type, &HintController::OnTaskGiven);
}

/// An empty tray helps nobody: there one sees what has to be brought for the next meal.
static std::string WhereToBegin(const std::string& item) {
  const auto has = [&](const Interactable& one) {
    const auto* heap = dynamic_cast<const ItemHeap*>(&one);
    return heap && heap->SourceType().key == item && heap->Count() > 0;
  };
  if (engine::AtWork<Interactable>::First(has)) return item;
  // This goes back a single step: the first station that makes the item names its ingredient, even
  // if that has run out as well.
  for (const Interactable* one : engine::AtWork<Interactable>::All()) {
    const auto* maker = dynamic_cast<const ItemConsumerVariant*>(one);
    const ItemType ingredient = maker ? maker->IngredientOf(item) : ItemType();
    if (ingredient) return ingredient.key;
  }
  return item;
}

void HintController::Show(const std::string& hint, Character* character, engine::SceneObject* place) {
  HintController* controller = Instance();
  // Outside a level hints still appear. What stops them is a level in play that takes no more
  // tasks.
  const bool isTooLate = LevelController::Playing() && !LevelController::TakesTasks();
  if (!controller || isTooLate) return;
  EventManager::Fire(Game_HintShown{hint, character ? character->Object().Name() : "none"});
  const std::string begin = WhereToBegin(hint);
  for (Hint* anchor : engine::AtWork<Hint>::All()) {
    if (anchor->Key() != begin) continue;
    // A ring would compete with the finger, but the animation of the place runs in either case.
    if (!IsAskingForTap()) PointOut(anchor->Object());
    if (auto* look = anchor->Get<engine::Animator>()) look->SetTrigger("Wanted");
  }
  // The cloud keeps the key that was asked for, while the places may have been found by its
  // ingredient.
  if (character) controller->ShowCloud(*character, hint, place);
}

void HintController::OnTaskGiven(const Game_TaskQueueCounter& event) {
  if (!pings || !clouds) return;
  for (const engine::Ref<Interactable>& task : *event.Queue) {
    if (!task || !task->Get<Hint>()) continue;
    // Any task with a hint hides every cloud, but the rings at other places stay, since those
    // things are still to be fetched.
    for (const auto& cloud : clouds->Object().Children()) cloud->SetActive(false);
    for (const auto& ring : pings->Object().Children())
      if (const auto* pin = ring->Get<CanvasPin>(); pin && pin->pinnedTo == &task->MarkerPoint())
        ring->SetActive(false);
  }
}

engine::SceneObject* HintController::PointOut(engine::SceneObject& target) {
  HintController* controller = Instance();
  return controller ? ShowPing(controller->pings.Get(), target) : nullptr;
}

engine::SceneObject* HintController::AskForTap(engine::SceneObject& target) {
  // The hand is drawn leaning, and comes from a little below on either side.
  constexpr float roomForHand = -270, roomAbove = 200, fromRight = 54, fromLeft = -90, fromAbove = 144;
  HintController* controller = Instance();
  // Null when a finger is already up, so whoever asks has to expect that.
  engine::SceneObject* marker = controller && !IsAskingForTap() ? ShowPing(controller->fingers.Get(), target) : nullptr;
  if (!marker) return nullptr;
  controller->finger = marker;
  // Near the lower edge the hand comes from the side. To a wish it comes from above if it can, since neighbours and
  // their own wishes are on all other sides.
  const engine::Vec3 place = marker->LocalPosition();
  const bool isWish = target.Get<Character>();
  const float fromSide = place.x < 0 ? fromRight : fromLeft;
  // A wish at height 150 is below 200 and gets 144, while one at 250 left of the middle gets 54.
  // Anything else at -300 right of the middle gets -90.
  if (isWish)
    marker->SetLocalRotation(place.y < roomAbove ? fromAbove : fromSide);
  else
    marker->SetLocalRotation(place.y > roomForHand ? 0 : fromSide);
  return marker;
}

const engine::SceneObject* HintController::Finger() {
  const HintController* controller = Instance();
  // A finger that has been hidden counts as none, although the reference to it remains. That lets
  // the next one come.
  return controller && controller->finger && controller->finger->ActiveSelf() ? controller->finger.Get() : nullptr;
}

engine::SceneObject* HintController::ShowPing(engine::ObjectPool* pool, engine::SceneObject& target) {
  if (!pool) return nullptr;
  const engine::Vec3 fromPinToWish{0, 99, 0};
  // The marker may have been used before, so its camera, parent and offset are all set afresh
  // below.
  engine::SceneObject& marker = pool->Get();
  CanvasPin& pin = marker.GetOrAdd<CanvasPin>();
  // What belongs to the display is not seen by the hotel's camera, and would hide a ring among the wishes.
  const StageUI* display = target.InParents<engine::Canvas>() ? StageUI::Instance() : nullptr;
  pin.srcCamera = display ? display->UICamera : engine::Camera::Main();
  marker.SetParent(display ? &display->Object() : &pool->Object(), engine::Keep::Local);
  if (const auto* person = target.Get<Character>(); person && person->bubblePin) {
    pin.worldOffset = fromPinToWish;
    CanvasPin::Pin(marker, *person->bubblePin);
  } else {
    // Markers hang over a station, but a ring goes around what is to be tapped.
    const Interactable* station = target.Get<Interactable>();
    engine::SceneObject& place = station ? station->MarkerPoint() : target;
    const auto* area = target.InChildren<engine::Collider>();
    // Moves the ring from the marker point to the middle of what can be tapped: with the point at
    // height 300 and the middle at 120, the offset is -180. Without a collider it stays at the
    // point.
    pin.worldOffset = area ? area->Bounds().center - place.Position() : engine::Vec3();
    CanvasPin::Pin(marker, place);
  }
  // Shown last, so that it doesn't appear with the settings of its former use.
  marker.SetActive(true);
  return &marker;
}

void HintController::ShowCloud(Character& character, const std::string& hint, engine::SceneObject* place) {
  if (!clouds) return;
  engine::SceneObject& cloud = clouds->Get();
  if (!place) place = character.bubblePin ? character.bubblePin.Get() : &character.Object();
  CanvasPin::Pin(cloud, *place);
  const auto show = [&](const char* part, const engine::Sprite* icon) {
    engine::SceneObject* object = cloud.Find(part);
    engine::Image* image = object ? object->Get<engine::Image>() : nullptr;
    if (!image) return;
    image->SetSprite(icon);
    // Clouds are used again, so a part without an icon has to be switched off, or it would stay
    // from the last hint.
    image->SetEnabled(icon != nullptr);
  };
  show("content", GetCloudIcon(hint));
  const Servant* fullHanded = hint == "no-hands" ? character.Object().Get<Servant>() : nullptr;
  std::vector<ItemType> held = fullHanded ? fullHanded->ItemsCarried() : std::vector<ItemType>();
  // Pads with empty types, so that both indexes below exist even when nothing is held.
  held.resize(2);
  show("content/Left", held[0].Icon());
  show("content/Right", held[1].Icon());
  Sound::Play(AudioEvent::ErrorFullHands);
  cloud.SetActive(true);
  if (character.animator) character.animator->SetTrigger("Refuse");
}

const engine::Sprite* HintController::GetCloudIcon(const std::string& hint) {
  const HotelConfig* config = HotelConfig::Instance();
  // An entry in the configuration wins even if its sprite is null, and then the cloud shows no
  // icon for the hint.
  const engine::Sprite* const* custom = config ? config->customHints.Find(hint) : nullptr;
  return custom ? *custom : ItemType{hint}.Icon();
}

}  // namespace Corvane
