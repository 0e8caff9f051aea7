/*
 * Turns touches and the mouse into moves and zooms of the BoundedCamera on the same object.
 * OnFrame decides whether input counts at all and lets the view glide on; OnLateFrame then reads
 * the fingers, or the mouse when there are none. A press must begin off the interface to be
 * approved, and the later steps of a drag depend on that. Drags leave their last step behind as
 * the velocity for the inertia after release.
 */
#include "scene/camera/camera_input_manager.h"

#include <algorithm>

#include "core/game/main_menu_controller.h"
#include "engine/input/event_system.h"
#include "engine/time/clock.h"
#include "engine/ui/screen.h"
#include "scene/camera/bounded_camera.h"
#include "ui/windows/window_manager.h"

namespace Corvane {

using engine::Clock;
using engine::Input;
using engine::PointerButton;
using engine::Touch;
using engine::Vec2;
using engine::Vec3;

void DoubleClickTrigger::RegisterPointerDown() { lastPointerDownTime = Clock::Get().RealTime(); }

// A click is a press released within clickMaxTime. Two such releases less than doubleClickTime
// apart make a double click, and since each click renews the time, a quick third one triggers
// again.
void DoubleClickTrigger::RegisterPointerUp() {
  double now = Clock::Get().RealTime();
  if (now - lastPointerDownTime > clickMaxTime) return;
  bool second = now - lastClickTime < doubleClickTime;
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

// Undoes what OnActivate added, so that activating again does not lead to two calls for one double
// click.
void CameraInputManager::OnDeactivate() {
  doubleClickTrigger.OnTriggered.Remove(this, &CameraInputManager::HandleDoubleClick);
}

void CameraInputManager::Lock(const void* locker) {
  // A locker is listed once however often it asks, and null is ignored.
  if (!locker || std::ranges::count(lockers, locker)) return;
  lockers.push_back(locker);
  Set(CameraInputAction::None);
}

bool CameraInputManager::IsUpdateAllowed() const {
  MainMenuController* menu = MainMenuController::Instance();
  // The order counts: the menu is tested for null before it is used, and WindowManager::Exists is
  // asked before Instance.
  return menu && menu->Object().Active() && !menu->IsInterfaceBlocked() && WindowManager::Exists() &&
         !WindowManager::Instance().SomeWindowsAreOpen() && !IsLocked();
}

void CameraInputManager::OnFrame() {
  // The answer is kept for OnLateFrame, so both halves of a frame go by the same decision even if
  // a window opens in between.
  updateAllowed = IsUpdateAllowed();
  if (updateAllowed) UpdateInertia();
}

void CameraInputManager::OnLateFrame() {
  if (!updateAllowed) return;
  if (Input::Get().Touches().empty())
    UpdateMouse();
  else
    UpdateTouches();
}

bool CameraInputManager::ValidatePointerDown(Vec2 position) {
  return !engine::EventSystem::Get().Raycast(position).OnInterface();
}

// Fingers

void CameraInputManager::UpdateTouches() {
  auto touches = Input::Get().Touches();
  if (touches.size() == 2) return Pinch(touches[0], touches[1]);
  if (touches.size() == 1) return DragByFinger(touches[0]);
  // Three or more fingers are neither a drag nor a pinch, so both end.
  Clear(CameraInputAction::Dragging);
  Clear(CameraInputAction::Zooming);
}

// The first frame of a pinch only notes the positions and stops the camera's own movement. From
// the second on, the change in distance zooms: fingers 200 apart and then 260 give a spread of 60.
void CameraInputManager::Pinch(const Touch& first, const Touch& second) {
  for (const Touch* touch : {&first, &second})
    if (touch->phase == Touch::Phase::Began && !ValidatePointerDown(touch->position)) return;
  std::array<Vec2, 2> positions{first.position, second.position};
  if (Is(CameraInputAction::Zooming)) {
    float spread = (positions[0] - positions[1]).Length() - (lastZoomPositions[0] - lastZoomPositions[1]).Length();
    Vec2 middle = (positions[0] + positions[1]) / 2, screen = engine::Screen::Size();
    ZoomCamera({middle.x / screen.x, middle.y / screen.y}, spread, zoomSpeedTouch);
  } else {
    Set(CameraInputAction::Zooming);
    boundedCamera->TryToStopCameraMoving();
  }
  lastZoomPositions = positions;
}

void CameraInputManager::DragByFinger(const Touch& touch) {
  bool began = touch.phase == Touch::Phase::Began;
  // Decided once when the finger goes down and kept while it moves, so a finger that began on the
  // interface does not drag the camera after sliding off it.
  if (began) pointerDownApproved = ValidatePointerDown(touch.position);
  if (!pointerDownApproved) return;
  if (began || Is(CameraInputAction::Zooming)) {
    // A pinch that loses a finger goes on as a drag from where the other one is.
    lastDragPosition = touch.position;
    dragFingerId = touch.finger;
    dragging = true;
  }
  if (began) {
    Set(CameraInputAction::None);
    doubleClickTrigger.RegisterPointerDown();
  } else if (touch.phase == Touch::Phase::Moved && touch.finger == dragFingerId && dragging) {
    Set(CameraInputAction::Dragging);
    DragCamera(touch.position);
  } else if (touch.phase == Touch::Phase::Ended) {
    dragging = false;
    Set(CameraInputAction::Inertia);
    doubleClickTrigger.RegisterPointerUp();
  }
}

// The mouse

void CameraInputManager::UpdateMouse() {
  const Input& input = Input::Get();
  Vec2 mouse = input.MousePosition(), screen = engine::Screen::Size();
  // A wheel step lasts one frame, so zooming is cleared again in the first frame without one.
  if (float wheel = input.Wheel().y) {
    Set(CameraInputAction::Zooming);
    boundedCamera->TryToStopCameraMoving();
    ZoomCamera({mouse.x / screen.x, mouse.y / screen.y}, wheel, zoomSpeedMouse);
  } else {
    Clear(CameraInputAction::Zooming);
  }
  if (input.Pressed(PointerButton::Left)) {
    if (!ValidatePointerDown(mouse)) return;
    pointerDownApproved = true;
    lastDragPosition = mouse;
    Set(CameraInputAction::None);
    boundedCamera->TryToStopCameraMoving();
    doubleClickTrigger.RegisterPointerDown();
  } else if (pointerDownApproved && input.Held(PointerButton::Left)) {
    Set(CameraInputAction::Dragging);
    DragCamera(mouse);
  } else if (pointerDownApproved) {
    Set(CameraInputAction::Inertia);
    doubleClickTrigger.RegisterPointerUp();
    // Makes the release count once. Otherwise each later frame without a button would start the
    // inertia and report a click's end again.
    pointerDownApproved = false;
  }
}

// Movements

void CameraInputManager::MoveCamera(Vec3 by) {
  engine::Box view = boundedCamera->CameraBounds();
  view.center += by;
  boundedCamera->SetBounds(view);
}

/// A step deeper into a margin is the shorter the deeper the view is in it; the way back is free.
static float Damped(float step, float coef) {
  // The coefficient has the opposite sign of the step that leads deeper. With -0.25 a step of 4
  // becomes 3, while a step of -4 stays whole.
  return coef != 0 && (coef < 0) != (step < 0) ? step * (1 - std::abs(coef)) : step;
}

void CameraInputManager::DragCamera(Vec2 position) {
  const engine::Camera& camera = boundedCamera->Camera();
  // Old position minus new: the camera moves against the pointer, so the scene seems to stick to
  // it.
  Vec3 delta = camera.ScreenToWorld(Vec3(lastDragPosition)) - camera.ScreenToWorld(Vec3(position));
  Vec3 coefs = boundedCamera->GetRubberPowerCoefs();
  delta = {Damped(delta.x, coefs.x), Damped(delta.y, coefs.y), 0};
  if (inertiaAllowed) inertiaVelocity = delta;
  lastDragPosition = position;
  MoveCamera(delta);
}

void CameraInputManager::ZoomCamera(Vec2 pivot, float offset, float speed) {
  if (offset == 0) return;
  float size = boundedCamera->Camera().orthographicSize;
  // A positive offset makes the view smaller and so zooms in. From size 5, with offset 1, speed
  // 0.5 and a coefficient of 0.2, it goes to 4.6.
  size -= (1 - std::abs(boundedCamera->GetRubberPowerCoefs().z)) * offset * speed;
  // The strongest zoom is the smallest view, which is why the Max extents are the lower limit.
  size = std::clamp(size, boundedCamera->MaxHardZoomBoundsExtents().y, boundedCamera->MinHardZoomExtents().y);
  boundedCamera->SetBounds(boundedCamera->GetZoomedBounds(boundedCamera->CameraBounds(), size, pivot));
}

void CameraInputManager::UpdateInertia() {
  static constexpr float standstill = 0.00001f;
  if (!inertiaAllowed || !(inputAction & int(CameraInputAction::Inertia))) return;
  Vec3& velocity = inertiaVelocity;
  // The squared length is compared, so the glide ends at a speed of about 0.003.
  if (engine::Dot(velocity.Flat(), velocity.Flat()) <= standstill) return Clear(CameraInputAction::Inertia);
  float frame = Clock::Get().Delta();
  Vec3 coefs = boundedCamera->GetRubberPowerCoefs();
  // The limit of 1 keeps a long frame from turning the velocity round: a resistance of 3 and a
  // frame of 0.5 seconds give 0, not -0.5.
  velocity = velocity * (1 - std::min(1.0f, frame * inertiaResistance));
  velocity.x -= std::abs(coefs.x) * velocity.x;
  velocity.y -= std::abs(coefs.y) * velocity.y;
  // The velocity is a step per frame, taken as one sixtieth of a second. At 30 frames a second the
  // factor is 2, so the glide covers a like distance.
  MoveCamera(velocity * (frame * 60));
  // In a margin only the way to the right or up glides on.
  if ((coefs.x != 0 && velocity.x < standstill) || (coefs.y != 0 && velocity.y < standstill)) velocity = {};
}

void CameraInputManager::HandleDoubleClick() {
  CameraLayer next = layerSwitchConfigs.GetSwitchLayer(boundedCamera->CurrentLayer());
  // The pivot is a fraction of the screen: a mouse at 480 of 1920 gives 0.25.
  Vec2 mouse = Input::Get().MousePosition(), screen = engine::Screen::Size();
  boundedCamera->AutoZoomToLayer(next, {mouse.x / screen.x, mouse.y / screen.y}, 0.5f);
}

}  // namespace Corvane
