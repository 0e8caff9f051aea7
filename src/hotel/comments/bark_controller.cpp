/*
 * Hands out speech bubbles from a pool and tells who may speak. Play fills a bubble and, if a tap
 * on the screen is to close it, adds it to a queue; OnMouseDown hides the front one, and Dismiss
 * takes it out. While the queue holds anything, the blocker is enabled and the canvas is raised.
 * Which bubbles are open is not stored but read from the active children of this object.
 */
#include "hotel/comments/bark_controller.h"

#include <algorithm>

#include "engine/time/clock.h"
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
  Get<engine::Canvas>()->sortingOrder = IsWaitingForTap() ? 1 : -1;
}

bool BarkController::IsTeaching() const { return teacher && teacher->Active(); }

/// The window may change its size at any time.
void BarkController::UpdateBounds() {
  // The room in the menu counts only while the menu is active. Failing that the other room
  // applies, and without one this object itself.
  const engine::SceneObject& within = menu && menu->Active() && roomInMenu ? *roomInMenu : room ? *room : Object();
  const engine::Rect bounds = Needed(within.InterfaceRectangle()).WorldBounds();
  MinX = bounds.Min().x, MinY = bounds.Min().y;
  MaxX = bounds.Max().x, MaxY = bounds.Max().y;
}

std::vector<BarkBubble*> BarkController::Bubbles() const {
  std::vector<BarkBubble*> bubbles;
  for (const auto& one : Object().Children())
    if (auto* bubble = one->Active() ? one->Get<BarkBubble>() : nullptr) bubbles.push_back(bubble);
  return bubbles;
}

bool BarkController::IsSomebodySpeaking() const {
  // A bubble on its way out no longer speaks here, though HasToWait keeps others waiting until its
  // alpha has sunk to 0.5.
  const auto speaks = [](const BarkBubble* one) { return one->IsSeen() && !one->IsLeaving(); };
  return IsTeaching() || std::ranges::any_of(Bubbles(), speaks);
}

bool BarkController::HasToWait(const BarkBubble& bubble) const {
  const auto goesFirst = [&](const BarkBubble* other) {
    return other != &bubble && (other->IsSeen() || other->GoesBefore(bubble));
  };
  // Once seen, a bubble waits only for the teacher. Otherwise two that are seen together would
  // each wait for the other.
  return IsTeaching() || (!bubble.WasSeen() && std::ranges::any_of(Bubbles(), goesFirst));
}

bool BarkController::IsSaidIn(const engine::Rect& place) const {
  return std::ranges::any_of(Bubbles(),
                             [&](const BarkBubble* one) { return one->IsSeen() && one->Frame().Overlaps(place); });
}

BarkBubble& BarkController::PlayFor(float seconds, engine::SceneObject& point, const std::string& term) {
  // With the clock at 40, 3 seconds make an end at 43.
  return Play(point, term, false, HideAction::None, false, float(engine::Clock::Get().Time()) + seconds);
}

void BarkController::Silence(const std::string& term) {
  for (BarkBubble* bubble : Bubbles())
    if (!bubble->IsLeaving() && (term.empty() || bubble->Term() == term)) bubble->Hide();
}

void BarkController::OnLevelClosing(const Level_Closing& event) {
  // A level that closes without a win leaves the talk alone until OnLevelEnd.
  isQuiet = event.Won;
  if (isQuiet) Silence();
}

void BarkController::OnLevelEnd(const Level_End&) {
  isQuiet = false;
  Silence();
}

BarkBubble& BarkController::Play(engine::SceneObject& point, const std::string& term, bool pause, HideAction hideAction,
                                 bool allowOffScreen, float autoHideTime) {
  // Whoever the player taps answers at once.
  if (hideAction == HideAction::TapBark) Silence();
  // Silence has to come before this, or it would hide the new bubble as well.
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
  // For a bubble that was not in the queue nothing is updated, so the Hide trigger is not set
  // needlessly.
  if (std::erase(tapQueue, &bubble) > 0) UpdateQueue();
}

void BarkController::UpdateQueue() {
  const int waiting = int(tapQueue.size());
  blocker->SetEnabled(waiting > 0);
  if (waiting > 0) {
    tapString->Object().SetActive(true);
    // Clears a Hide left from when the queue last ran empty, which could otherwise hide the string
    // again.
    tapString->ResetTrigger("Hide");
  } else {
    tapString->SetTrigger("Hide");
  }
  tapString->SetInt("TapQueue", waiting);
}

}  // namespace Corvane
