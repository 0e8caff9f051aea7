#include "hotel/comments/bark_bubble.h"

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "hotel/comments/bark_controller.h"
#include "level/hud/canvas_pin.h"
#include "windows/pause_controller.h"

namespace Corvane {

using engine::Clock;

void BarkBubble::Describe(engine::Type<BarkBubble>& type) {
  type.Field("text", &BarkBubble::text)
      .Field("speechFrame", &BarkBubble::speechFrame)
      .Field("tapToContinue", &BarkBubble::tapToContinue)
      .Field("clickRaycastReceiver", &BarkBubble::clickRaycastReceiver);
  Hears(type, &BarkBubble::OnLanguageChange);
}

void BarkBubble::OnCreate() {
  animator = Get<engine::Animator>();
  speechFrameLocal = speechFrame->LocalPosition();
}

void BarkBubble::Play(engine::SceneObject& at, const std::string& words, bool pauses, float hideAt) {
  point = at;
  term = words;
  pause = pauses;
  autoHideTime = hideAt;
  CanvasPin::Pin(Object(), at);
  if (!tooltipTextController) tooltipTextController.emplace(*text, *speechFrame->InterfaceRectangle());
  tooltipTextController->SetText(term, false, nullptr);
  if (tapToContinue) tapToContinue->SetActive(pause);
  Object().SetActive(true);
}

void BarkBubble::Hide() {
  autoHideTime = -1;
  if (animator) animator->SetTrigger("Disappear");
  if (BarkController* controller = BarkController::Instance()) controller->Dismiss(*this);
}

void BarkBubble::SetHideOnTap(bool value) {
  hideOnTap = value;
  if (clickRaycastReceiver) clickRaycastReceiver->takesTouches = value;
}

void BarkBubble::OnPointerDown(engine::PointerEvent&) {
  if (hideOnTap) Hide();
}

void BarkBubble::OnActivate() {
  speechFrame->SetLocalPosition(speechFrameLocal);
  if (pause) PauseController::Instance()->PauseBy(this);
}

void BarkBubble::OnDeactivate() {
  if (PauseController* holder = PauseController::Instance()) holder->UnpauseBy(this);
  if (BarkController* controller = BarkController::Instance()) controller->Dismiss(*this);
}

void BarkBubble::OnFrame() {
  if (autoHideTime == -1) return;
  // While it stops the game's time itself, real time counts.
  if (pause) autoHideTime -= Clock::Get().RealDelta();
  if (Clock::Get().Time() >= autoHideTime) Hide();
}

/// The frame rests at its place when it fits there, else it is pushed just inside; left and bottom edges win.
void BarkBubble::OnLateFrame() {
  const BarkController* bounds = BarkController::Instance();
  if (allowOffscreen || !bounds) return;
  speechFrame->SetLocalPosition(speechFrameLocal);
  const engine::Rect frame = speechFrame->InterfaceRectangle()->WorldBounds();
  const auto push = [](float low, float high, float min, float max) {
    return low < min ? min - low : high > max ? std::max(max - high, min - low) : 0;
  };
  const engine::Vec3 by{push(frame.Min().x, frame.Max().x, bounds->MinX, bounds->MaxX),
                        push(frame.Min().y, frame.Max().y, bounds->MinY, bounds->MaxY)};
  if (by != engine::Vec3()) speechFrame->SetPosition(speechFrame->Position() + by);
}

}  // namespace Corvane
