/*
 * Turns fingers, the mouse and the wheel into drags, zooms, glides and double taps of the
 * BoundedCamera. OnFrame decides whether the player may act, lets go once when that ends, and runs
 * the glide; OnLateFrame then reads the devices. The current action is shared state: BoundedCamera
 * springs back from its margins only while it is None. Drags, zooms and glides all end in
 * BoundedCamera::SetBounds, which holds them within the limits. Whoever is in `lockers` keeps the
 * hands off, as BoundedCamera does during its own moves.
 */
#include "hotel/camera/camera_input_manager.h"

#include <algorithm>

#include "engine/input/event_system.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "events/event_manager.h"
#include "events/menu_events.h"
#include "hotel/camera/bounded_camera.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Clock;
using engine::Input;
using engine::PointerButton;
using engine::Touch;
using engine::Vec2;
using engine::Vec3;

void DoubleClickTrigger::RegisterPointerDown() { lastPointerDownTime = Clock::Get().RealTime(); }

void DoubleClickTrigger::RegisterPointerUp() {
  double now = Clock::Get().RealTime();
  // Held too long, it is no click and leaves the time of the last one untouched. Only time counts
  // here, not how far the pointer went.
  if (now - lastPointerDownTime > clickMaxTime) return;
  bool second = now - lastClickTime < doubleClickTime;
  // Set even when this click completes a pair, so a third quick one tells again.
  lastClickTime = now;
  if (second) OnTriggered.Tell();
}

void CameraInputManager::Describe(engine::Type<CameraInputManager>& type) {
  type.Field("layerSwitch", &CameraInputManager::layerSwitchConfigs)
      .Field("zoomSpeedTouch", &CameraInputManager::zoomSpeedTouch)
      .Field("zoomSpeedMouse", &CameraInputManager::zoomSpeedMouse)
      .Field("inertiaAllowed", &CameraInputManager::inertiaAllowed)
      .Field("inertiaResistance", &CameraInputManager::inertiaResistance);
}

void CameraInputManager::OnCreate() { boundedCamera = Get<BoundedCamera>(); }

void CameraInputManager::OnActivate() {
  Set(CameraInputAction::None);
  doubleClickTrigger.OnTriggered.Add(this, &CameraInputManager::HandleDoubleClick);
}

void CameraInputManager::OnDeactivate() {
  doubleClickTrigger.OnTriggered.Remove(this, &CameraInputManager::HandleDoubleClick);
}

void CameraInputManager::Lock(const void* locker) {
  // A locker counts once however often it calls, so repeated moves of the camera do not pile up
  // locks.
  if (!locker || std::ranges::count(lockers, locker)) return;
  lockers.push_back(locker);
  Set(CameraInputAction::None);
}

bool CameraInputManager::IsUpdateAllowed() const {
  bool allowed = false;
  // The answer is written into the local variable during the call. If nobody answers, it stays
  // false and the camera is not to be moved.
  EventManager::Fire(Menu_AskLookingAround{&allowed});
  return allowed && WindowManager::Exists() && !WindowManager::Instance().SomeWindowsAreOpen() && !IsLocked();
}

void CameraInputManager::OnFrame() {
  const bool wasAllowed = std::exchange(updateAllowed, IsUpdateAllowed());
  // Only on the change from allowed to not allowed, so that no half-finished drag, glide or wheel
  // step goes on when control returns.
  if (wasAllowed && !updateAllowed) LetGo();
  if (updateAllowed) UpdateInertia();
}

void CameraInputManager::LetGo() {
  Set(CameraInputAction::None);
  pointerDownApproved = dragging = false;
  inertiaVelocity = {};
  wheelLeft = 0;
}

void CameraInputManager::OnLateFrame() {
  // The lock is asked for again, since it may have been taken after OnFrame worked out
  // `updateAllowed`.
  if (!updateAllowed || IsLocked()) return;
  const bool touches = !Input::Get().Touches().empty();
  // `touched` tells of the frame before. Once the last finger is gone, UpdateTouches runs one more
  // time with an empty list to end its actions, and the mouse is heard only from the frame after
  // that.
  if (touches || touched) UpdateTouches();
  if (!touches && !touched) UpdateMouse();
  touched = touches;
}

bool CameraInputManager::ValidatePointerDown(Vec2 position) {
  return !engine::EventSystem::Get().Raycast(position).OnInterface();
}

// Fingers

void CameraInputManager::UpdateTouches() {
  auto touches = Input::Get().Touches();
  if (touches.size() == 2) return Pinch(touches[0], touches[1]);
  if (touches.size() == 1) return DragByFinger(touches[0]);
  End(CameraInputAction::Dragging);
  End(CameraInputAction::Zooming);
  if (touches.empty()) pointerDownApproved = false;
}

void CameraInputManager::Pinch(const Touch& first, const Touch& second) {
  for (const Touch* touch : {&first, &second})
    if (touch->phase == Touch::Phase::Began && !ValidatePointerDown(touch->position)) return;
  std::array<Vec2, 2> positions{first.position, second.position};
  if (Is(CameraInputAction::Zooming)) {
    // The change in distance between the fingers since the last frame; positive when they move
    // apart, which zooms in.
    float spread = (positions[0] - positions[1]).Length() - (lastZoomPositions[0] - lastZoomPositions[1]).Length();
    // Makes the zoom independent of the resolution: on a screen twice as high as the layout, 100
    // pixels count as 50.
    const float layoutPixels = spread * engine::Canvas::Layout.y / engine::Screen::Size().y;
    ZoomCamera((positions[0] + positions[1]) / 2, layoutPixels, zoomSpeedTouch);
  } else {
    // The first frame of a pinch only notes where the fingers are, as there is no earlier distance
    // to compare with.
    Set(CameraInputAction::Zooming);
    boundedCamera->TryToStopCameraMoving();
  }
  lastZoomPositions = positions;
}

void CameraInputManager::DragByFinger(const Touch& touch) {
  bool began = touch.phase == Touch::Phase::Began;
  // Decided once, where the finger comes down. A finger that began on the interface does not drag,
  // even after it slides off.
  if (began) pointerDownApproved = ValidatePointerDown(touch.position);
  if (!pointerDownApproved) return;
  if (began || Is(CameraInputAction::Zooming)) {
    // A pinch that loses a finger goes on as a drag from where the other one is.
    lastDragPosition = touch.position;
    dragFingerId = touch.finger;
    dragging = true;
    inertiaVelocity = {};
  }
  if (began) {
    Set(CameraInputAction::None);
    doubleClickTrigger.RegisterPointerDown();
  } else if (touch.phase == Touch::Phase::Moved && touch.finger == dragFingerId && dragging) {
    Set(CameraInputAction::Dragging);
    DragCamera(touch.position);
  } else if (touch.phase == Touch::Phase::Stationary && dragging) {
    // A resting finger feeds in a speed of zero, so a pause before letting go takes the glide
    // away.
    UpdateVelocity({});
  } else if (touch.phase == Touch::Phase::Ended) {
    dragging = false;
    Set(CameraInputAction::Inertia);
    // Comes after the action is set: a double tap starts a camera move whose lock sets the action
    // to None, and that must have the last word. The mouse keeps the same order.
    doubleClickTrigger.RegisterPointerUp();
  }
}

// The mouse

void CameraInputManager::UpdateMouse() {
  const Input& input = Input::Get();
  Vec2 mouse = input.MousePosition();
  UpdateWheel(mouse);
  if (input.Pressed(PointerButton::Left)) {
    // A press on the interface approves nothing, so the held and released branches below pass it
    // over.
    if (!ValidatePointerDown(mouse)) return;
    pointerDownApproved = true;
    lastDragPosition = mouse;
    inertiaVelocity = {};
    Set(CameraInputAction::None);
    boundedCamera->TryToStopCameraMoving();
    doubleClickTrigger.RegisterPointerDown();
  } else if (pointerDownApproved && input.Held(PointerButton::Left)) {
    Set(CameraInputAction::Dragging);
    DragCamera(mouse);
  } else if (pointerDownApproved) {
    Set(CameraInputAction::Inertia);
    doubleClickTrigger.RegisterPointerUp();
    pointerDownApproved = false;
  }
}

/// A notch is a big step, so the view takes it within a moment.
void CameraInputManager::UpdateWheel(Vec2 mouse) {
  constexpr float pace = 15, least = 0.01f;
  wheelLeft += Input::Get().Wheel().y;
  if (wheelLeft == 0) return End(CameraInputAction::Zooming);
  // At 60 frames a second a quarter of the rest is taken each time: one notch gives 0.25, then
  // 0.1875 and so on. Below 0.01 the rest goes at once, so that it reaches exactly 0 and the
  // zooming can end.
  const float step =
      std::abs(wheelLeft) < least ? wheelLeft : wheelLeft * std::min(1.0f, pace * Clock::Get().RealDelta());
  wheelLeft -= step;
  Set(CameraInputAction::Zooming);
  boundedCamera->TryToStopCameraMoving();
  ZoomCamera(mouse, step, zoomSpeedMouse);
}

// Movements

void CameraInputManager::MoveCamera(Vec3 by) {
  engine::Box view = boundedCamera->CameraBounds();
  // Starts from what is shown now, so whatever SetBounds trims is not made up for later.
  view.center += by;
  boundedCamera->SetBounds(view);
}

/// What a margin leaves of a movement into it: the deeper the view is in it, the less.
static float Rest(float coef) { return 1 - std::min(std::abs(coef), 1.0f); }

/// The way back out of a margin is free.
static float Damped(float step, float coef) { return coef != 0 && (coef < 0) != (step < 0) ? step * Rest(coef) : step; }

/// The hand's speed over its last moments, so that neither a frame without news nor a pause before letting go misleads.
void CameraInputManager::UpdateVelocity(Vec3 step) {
  constexpr float memory = 0.03f;
  // The floor keeps the division below from blowing up in a frame of no length.
  const float frame = std::max(Clock::Get().RealDelta(), 0.001f);
  // Speed is kept in units per sixtieth of a second. A step of 0.1 in a frame of 1/30 counts as
  // 0.05, and as that frame is longer than the memory, it replaces the old value altogether.
  inertiaVelocity = engine::Lerp(inertiaVelocity, step / (frame * 60), std::min(1.0f, frame / memory));
}

void CameraInputManager::DragCamera(Vec2 position) {
  const engine::Camera& camera = boundedCamera->Camera();
  // Old minus new, since the camera goes against the hand to keep the same spot under it.
  Vec3 delta = camera.ScreenToWorld(Vec3(lastDragPosition)) - camera.ScreenToWorld(Vec3(position));
  Vec3 coefs = boundedCamera->GetRubberPowerCoefs();
  // With a coefficient of 0.5, as in the left margin, a step of -2 shrinks to -1, while one of 2
  // back to the right stays whole.
  delta = {Damped(delta.x, coefs.x), Damped(delta.y, coefs.y), 0};
  UpdateVelocity(delta);
  lastDragPosition = position;
  MoveCamera(delta);
}

void CameraInputManager::ZoomCamera(Vec2 position, float offset, float speed) {
  if (offset == 0) return;
  float size = boundedCamera->Camera().orthographicSize;
  // A positive offset makes the view smaller, which is closer. In a zoom margin the step is damped
  // in both directions, unlike a drag.
  size -= Rest(boundedCamera->GetRubberPowerCoefs().z) * offset * speed;
  size = std::clamp(size, boundedCamera->MaxHardZoomBoundsExtents().y, boundedCamera->MinHardZoomExtents().y);
  // The point under the pointer serves as the pivot and stays in place, unless the bounds push the
  // view aside.
  boundedCamera->SetBounds(boundedCamera->GetZoomedBounds(boundedCamera->CameraBounds(), size, InView(position)));
}

Vec2 CameraInputManager::InView(Vec2 position) const {
  return boundedCamera->Camera().ScreenToViewport(Vec3(position)).Flat();
}

void CameraInputManager::UpdateInertia() {
  if (!Is(CameraInputAction::Inertia)) return;
  // So slow that nobody sees it move.
  const float standstill = boundedCamera->Camera().orthographicSize * 0.0005f;
  Vec3& velocity = inertiaVelocity;
  if (!inertiaAllowed || velocity.Length() <= standstill) return End(CameraInputAction::Inertia);
  float frame = Clock::Get().Delta();
  Vec3 coefs = boundedCamera->GetRubberPowerCoefs();
  // With a resistance of 5 and a frame of 1/60, about 92 percent is left. The cap at 1 stops a
  // long frame from turning the direction round.
  velocity = velocity * (1 - std::min(1.0f, frame * inertiaResistance));
  velocity.x *= Rest(coefs.x);
  velocity.y *= Rest(coefs.y);
  // Undoes the scaling of UpdateVelocity, so the glide covers the same way at any frame rate.
  MoveCamera(velocity * (frame * 60));
  // In a margin only the way to the right or up glides on.
  if ((coefs.x != 0 && velocity.x < standstill) || (coefs.y != 0 && velocity.y < standstill)) velocity = {};
}

void CameraInputManager::HandleDoubleClick() {
  // The target depends on the layer shown at this moment; the move then takes half a second with
  // the input locked and gives control back at its end.
  CameraLayer next = layerSwitchConfigs.GetSwitchLayer(boundedCamera->CurrentLayer());
  boundedCamera->AutoZoomToLayer(next, InView(Input::Get().MousePosition()), 0.5f);
}

}  // namespace Corvane
