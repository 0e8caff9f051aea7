#pragma once

#include <vector>

#include "engine/describe/listeners.h"
#include "engine/input/input.h"
#include "engine/scene/component.h"
#include "hotel/camera/camera_config.h"

namespace Corvane {

class BoundedCamera;

/// What the player's hands do with the camera.
enum class CameraInputAction { None, Dragging, Zooming, Inertia };

/// Recognises double taps, on real time.
class DoubleClickTrigger {
 public:
  void RegisterPointerDown();
  void RegisterPointerUp();
  engine::Listeners<> OnTriggered;

 private:
  static constexpr float doubleClickTime = 0.2f;  ///< At most so long after the last click.
  static constexpr float clickMaxTime = 0.2f;     ///< A longer press is no click.

  double lastClickTime = -1, lastPointerDownTime = -1;
};

/// Lets the player move the hotel's camera: drag, pinch or wheel, a glide after the drag, and a double tap to come
/// closer. Gestures that begin on the interface do nothing.
class CameraInputManager : public engine::Component {
 public:
  static void Describe(engine::Type<CameraInputManager>& type);

  /// Keeps all input off until each locker has unlocked.
  void Lock(const void* locker);
  void Unlock(const void* locker) { std::erase(lockers, locker); }
  void UnlockAll() { lockers.clear(); }
  bool IsLocked() const { return !lockers.empty(); }
  CameraInputAction InputAction() const { return inputAction; }

  float zoomSpeedTouch = 0.01f;  ///< For each layout pixel that the fingers move apart.
  float inertiaResistance = 3;   ///< How soon a glide ends.

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;
  void OnLateFrame() override;

 private:
  using Vec2 = engine::Vec2;
  using Vec3 = engine::Vec3;

  static bool ValidatePointerDown(Vec2 position);
  bool IsUpdateAllowed() const;
  /// Whatever the player was doing has ended, without a glide.
  void LetGo();
  bool Is(CameraInputAction action) const { return inputAction == action; }
  void Set(CameraInputAction action) { inputAction = action; }
  void End(CameraInputAction action) {
    if (Is(action)) Set(CameraInputAction::None);
  }

  void UpdateTouches();
  void Pinch(const engine::Touch& first, const engine::Touch& second);
  void DragByFinger(const engine::Touch& touch);
  void UpdateMouse();
  void UpdateWheel(Vec2 mouse);
  /// The point under `position` stays where it is.
  void ZoomCamera(Vec2 position, float offset, float speed);
  /// From (0, 0) to (1, 1), for a point of the screen.
  Vec2 InView(Vec2 position) const;
  void DragCamera(Vec2 position);
  void UpdateVelocity(Vec3 step);
  void MoveCamera(Vec3 by);
  void UpdateInertia();
  void HandleDoubleClick();

  LayerSwitchConfigs layerSwitchConfigs;
  float zoomSpeedMouse = 1;  ///< For each notch of the wheel.
  bool inertiaAllowed = true;

  DoubleClickTrigger doubleClickTrigger;
  engine::Ref<BoundedCamera> boundedCamera;
  CameraInputAction inputAction = CameraInputAction::None;
  bool updateAllowed = false, pointerDownApproved = false;
  std::vector<const void*> lockers;
  bool dragging = false, touched = false;
  float wheelLeft = 0;  ///< What is still to come of the wheel's last notches.
  Vec2 lastDragPosition;
  int dragFingerId = 0;
  std::array<Vec2, 2> lastZoomPositions;
  Vec3 inertiaVelocity;  ///< A step for each sixtieth of a second.
};

}  // namespace Corvane
