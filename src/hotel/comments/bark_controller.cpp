#include "hotel/comments/bark_controller.h"

#include <algorithm>

#include "hotel/comments/bark_bubble.h"

namespace Corvane {

void BarkController::Describe(engine::Type<BarkController>& type) {
  type.Field("room", &BarkController::room).Field("tapString", &BarkController::tapString);
}

void BarkController::Init() {
  pool = Get<engine::ObjectPool>();
  blocker = Get<engine::HitArea>();
}

/// The window may change its size at any time.
void BarkController::UpdateBounds() {
  const engine::Rect bounds = Needed((room ? *room : Object()).InterfaceRectangle()).WorldBounds();
  MinX = bounds.Min().x, MinY = bounds.Min().y;
  MaxX = bounds.Max().x, MaxY = bounds.Max().y;
}

BarkBubble& BarkController::Play(engine::SceneObject& point, const std::string& term, bool pause, HideAction hideAction,
                                 bool allowOffScreen, float autoHideTime) {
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
