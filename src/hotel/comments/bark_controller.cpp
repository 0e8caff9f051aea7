#include "hotel/comments/bark_controller.h"

#include <algorithm>

#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/bark_bubble.h"

namespace Corvane {

void BarkController::Describe(engine::Type<BarkController>& type) {
  type.Field("room", &BarkController::room)
      .Field("menu", &BarkController::menu)
      .Field("roomInMenu", &BarkController::roomInMenu)
      .Field("teacher", &BarkController::teacher)
      .Field("tapString", &BarkController::tapString);
  Hears(type, &BarkController::OnLevelClosing, &BarkController::OnLevelEnd);
}

void BarkController::Init() {
  pool = Get<engine::ObjectPool>();
  blocker = Get<engine::HitArea>();
}

void BarkController::OnFrame() {
  UpdateBounds();
  Get<engine::Canvas>()->sortingOrder = IsMereTalk() ? -1 : 1;
}

bool BarkController::IsMereTalk() const {
  return !IsWaitingForTap() && std::ranges::none_of(Object().Children(), [](const auto& one) {
    const auto* bubble = one->Active() ? one->template Get<BarkBubble>() : nullptr;
    return bubble && bubble->comesAtOnce;
  });
}

/// The window may change its size at any time.
void BarkController::UpdateBounds() {
  const engine::SceneObject& within = menu && menu->Active() && roomInMenu ? *roomInMenu : room ? *room : Object();
  const engine::Rect bounds = Needed(within.InterfaceRectangle()).WorldBounds();
  MinX = bounds.Min().x, MinY = bounds.Min().y;
  MaxX = bounds.Max().x, MaxY = bounds.Max().y;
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

bool BarkController::IsSaidIn(const engine::Rect& place) const {
  return std::ranges::any_of(Object().Children(), [&](const auto& one) {
    const auto* bubble = one->Active() ? one->template Get<BarkBubble>() : nullptr;
    return bubble && bubble->IsSeen() && bubble->Frame().Overlaps(place);
  });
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
  if (waiting > 0) {
    tapString->Object().SetActive(true);
    tapString->ResetTrigger("Hide");
  } else {
    tapString->SetTrigger("Hide");
  }
  tapString->SetInt("TapQueue", waiting);
}

}  // namespace Corvane
