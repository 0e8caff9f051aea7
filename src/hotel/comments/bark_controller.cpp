#include "hotel/comments/bark_controller.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/kept_in_sight.h"
#include "hotel/people/character.h"

namespace Corvane {

void BarkController::Describe(engine::Type<BarkController>& type) {
  type.Field("room", &BarkController::room)
      .Field("menu", &BarkController::menu)
      .Field("roomInMenu", &BarkController::roomInMenu)
      .Field("teacher", &BarkController::teacher)
      .Field("clearOf", &BarkController::clearOf)
      .Field("tapString", &BarkController::tapString);
  Hears(type, &BarkController::OnLevelClosing, &BarkController::OnLevelEnd);
}

void BarkController::Init() {
  pool = Get<engine::ObjectPool>();
  blocker = Get<engine::HitArea>();
}

/// The window may change its size at any time.
void BarkController::UpdateBounds() {
  const engine::SceneObject& within = menu && menu->Active() && roomInMenu ? *roomInMenu : room ? *room : Object();
  const engine::Rect bounds = Needed(within.InterfaceRectangle()).WorldBounds();
  MinX = bounds.Min().x, MinY = bounds.Min().y;
  MaxX = bounds.Max().x, MaxY = bounds.Max().y;
}

bool BarkController::IsFree(const engine::Rect& place) const {
  return std::ranges::none_of(clearOf, [&](const engine::Ref<engine::SceneObject>& holder) {
    return holder && std::ranges::any_of(holder->Children(), [&](const auto& one) {
             return one->Active() && one->InterfaceRectangle()->WorldBounds().Overlaps(place);
           });
  });
}

bool BarkController::IsSomebodySpeaking(const BarkBubble* but) const {
  if (teacher && teacher->Active()) return true;
  for (const auto& one : Object().Children()) {
    const auto* bubble = one->Active() ? one->Get<BarkBubble>() : nullptr;
    if (but && bubble == but) {
      if (but->IsSeen()) break;
      continue;
    }
    if (bubble && bubble->IsSeen() && (but || !bubble->IsLeaving())) return true;
  }
  return false;
}

void BarkController::Silence(bool everybody) {
  for (const auto& one : Object().Children()) {
    auto* bubble = one->Active() ? one->Get<BarkBubble>() : nullptr;
    if (bubble && !bubble->IsLeaving() && (everybody || bubble->givesWay)) bubble->Hide();
  }
}

void BarkController::OnLevelClosing(const Level_Closing& event) {
  isQuiet = event.Won;
  if (isQuiet) Silence(true);
}

void BarkController::OnLevelEnd(const Level_End&) {
  isQuiet = false;
  Silence(true);
}

engine::Rect BarkController::InHotel(const engine::Rect& place) const {
  const engine::Camera *words = Get<engine::Canvas>()->SeenBy(), *hotel = engine::Camera::Main();
  const auto toHotel = [&](engine::Vec2 point) {
    return hotel->ScreenToWorld(engine::Camera::ToScreen(words, engine::Vec3(point))).Flat();
  };
  return engine::Rect::Between(toHotel(place.Min()), toHotel(place.Max()));
}

bool BarkController::HangsBefore(const engine::Rect& part) const {
  return engine::Camera::Main() && std::ranges::any_of(clearOf, [&](const engine::Ref<engine::SceneObject>& holder) {
           return holder && std::ranges::any_of(holder->Children(), [&](const auto& one) {
                    return one->Active() && InHotel(one->InterfaceRectangle()->WorldBounds()).Overlaps(part);
                  });
         });
}

int BarkController::HiddenBy(const engine::Rect& place, const Character* but) const {
  if (!engine::Camera::Main()) return 0;
  const engine::Rect hidden = InHotel(place);
  // In patches, so that words don't move for a hair's breadth.
  constexpr float patch = 50 * 50;
  const auto patches = [&](const engine::Rect& thing) {
    const float width = std::min(thing.Max().x, hidden.Max().x) - std::max(thing.x, hidden.x);
    const float height = std::min(thing.Max().y, hidden.Max().y) - std::max(thing.y, hidden.y);
    return width > 0 && height > 0 ? int(std::ceil(width * height / patch)) : 0;
  };
  constexpr engine::Vec2 face{90, 100}, underPin{-45, -125};
  constexpr int faceWorth = 6;
  int sum = 0;
  for (const Character* one : engine::Scenes::Get().All<Character>())
    if (one->bubblePin && one != but) {
      const engine::Vec2 corner = one->bubblePin->Position().Flat() + underPin;
      sum += faceWorth * patches(engine::Rect::Between(corner, corner + face));
    }
  for (const KeptInSight* one : engine::Scenes::Get().All<KeptInSight>()) sum += patches(one->Place());
  return sum;
}

BarkBubble& BarkController::Play(engine::SceneObject& point, const std::string& term, bool pause, HideAction hideAction,
                                 bool allowOffScreen, float autoHideTime) {
  // Whoever the player taps answers at once.
  Silence(hideAction == HideAction::TapBark);
  BarkBubble& bubble = *pool->Get().Get<BarkBubble>();
  bubble.Object().ToLast();  // Whoever speaks last is read first.
  bubble.SetHideOnTap(hideAction == HideAction::TapBark);
  bubble.allowOffscreen = allowOffScreen;
  bubble.Play(point, term, pause, autoHideTime);
  if (hideAction == HideAction::TapScreen) {
    tapQueue.emplace_back(bubble);
    UpdateQueue();
  }
  return bubble;
}

void BarkController::OnMouseDown() {
  if (!tapQueue.empty()) tapQueue.front()->Hide();
}

void BarkController::Dismiss(BarkBubble& bubble) {
  if (std::erase(tapQueue, &bubble) > 0) UpdateQueue();
}

void BarkController::UpdateQueue() {
  const int waiting = int(tapQueue.size());
  blocker->SetEnabled(waiting > 0);
  // Orders and buttons of the level lie over mere talk.
  Get<engine::Canvas>()->sortingOrder = waiting > 0 ? 1 : -1;
  if (waiting > 0) {
    tapString->Object().SetActive(true);
    tapString->ResetTrigger("Hide");
  } else {
    tapString->SetTrigger("Hide");
  }
  tapString->SetInt("TapQueue", waiting);
}

}  // namespace Corvane
