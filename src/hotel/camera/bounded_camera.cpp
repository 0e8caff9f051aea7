/*
 * Fits an orthographic view to the shape of the window and keeps it inside a box. Validate derives
 * the sampled boxes from the config and the camera's aspect, so it has to run before a view is set
 * and again when either changes. SetBounds and AutoZoom fit a request with Sample and ByTheRoom,
 * then show it at once or over time. Both keep the request in `wanted`, from which OnFrame
 * rebuilds the view for a window of another shape. While no input action is going on, OnFrame also
 * pulls the view out of the margins.
 */
#include "hotel/camera/bounded_camera.h"

#include <algorithm>

#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "hotel/camera/camera_input_manager.h"

namespace Corvane {

using engine::Box;
using engine::Vec2;
using engine::Vec3;

void BoundedCamera::Describe(engine::Type<BoundedCamera>& type) {
  type.Order(-50).Field("config", &BoundedCamera::config);
}

void BoundedCamera::Init() {
  inputManager = Get<CameraInputManager>();
  Validate();
  // Must follow Validate, which works out the menu's box.
  wanted = menuBoundsSampled;
  SetBoundsInternal(Sample(wanted, OuterBounds(), 0));
}

void BoundedCamera::Validate() {
  if (!config) {
    engine::Log::Error("Camera config isn't set!");
    config = &dummyTempConfig;
  }
  if (!camera) camera = Object().GetOrAdd<engine::Camera>();
  aspect = camera->Aspect();
  // Compared before the boxes are replaced below. If the last request was the level's or the
  // menu's own view, the end of this method exchanges it for the new one.
  const bool level = wanted == hotelBoundsSampled, menu = wanted == menuBoundsSampled;
  hotelBoundsSampled = GetEnvelopedSampledBounds(config->hotelBounds);
  // A level is never cut off at its sides, so upright windows also show what lies above and below the room.
  outerBounds = config->outerBounds;
  // A level view with half a height of 4 and an offset of 1 stretches bounds of 3.5 to 5.
  outerBounds.extents.y = std::max(outerBounds.extents.y, hotelBoundsSampled.extents.y + config->softBoundsOffset);
  const bool ownMenu = config->menuBounds.extents != Vec3{};
  if (ownMenu) {
    // Nor does the menu come so far away there that the hotel's front hides its people.
    menuBoundsSampled = GetEnvelopedSampledBounds(config->menuBounds);
    const Vec2 front = config->layersZoomConfigs.GetMinSizeMultiplier(Layer::Facade);
    // Just below the size at which the facade begins. With outer bounds of 6 and a front of 0.5
    // the limit is 2.97, so a menu view of 4 is scaled by 0.7425.
    const float widest = outerBounds.extents.x * front.x * 0.99f;
    if (widest > 0)
      menuBoundsSampled.extents = menuBoundsSampled.extents * std::min(1.0f, widest / menuBoundsSampled.extents.x);
    // The height must stay below the facade's size as well, since IsLayerVisible is content with
    // either side. Here the outer bounds grow instead of the menu shrinking.
    if (front.y > 0)
      outerBounds.extents.y = std::max(outerBounds.extents.y, menuBoundsSampled.extents.y * 1.01f / front.y);
  }
  // The outer bounds are final from here on. The zoom extents used below read this sample and
  // hotelBoundsSampled, so both have to be ready.
  outerBoundsSampled = Sample(OuterBounds(), OuterBounds(), 0);
  if (!ownMenu) menuBoundsSampled = {OuterBounds().center, MinSoftZoomBoundsExtents()};
  Vec3 margin{config->softBoundsOffset, config->softBoundsOffset};
  outerSoftBounds = {OuterBounds().center, OuterBounds().extents - margin};
  outerSoftBoundsSampled = Sample(outerSoftBounds, outerSoftBounds, 0);
  if (level)
    wanted = hotelBoundsSampled;
  else if (menu)
    wanted = menuBoundsSampled;
}

void BoundedCamera::SetZoomLimits(float minHard, float minSoft, float maxSoft, float maxHard) {
  // Zooms are divisors in the view extents, so they must stay above 0.
  static constexpr float least = 0.01f;
  config->minHardZoom = std::max(least, minHard);
  config->minSoftZoom = std::max(least, minSoft);
  config->maxSoftZoom = std::max(least, maxSoft);
  config->maxHardZoom = std::max(least, maxHard);
  Validate();
}

void BoundedCamera::SetLayerMaxZoom(Layer layer, float x, float y) {
  config->layersZoomConfigs.SetMinSizeMultiplier(layer, x, y);
  Validate();
}

void BoundedCamera::OnFrame() {
  if (camera->Aspect() != aspect) {
    // Whatever it was showing must be in sight again, since a level leaves no hand to look for it.
    TryToStopCameraMoving();
    // Also takes over the new aspect, so this branch runs once for each change of shape.
    Validate();
    SetBounds(wanted);
  }
  if (!inputManager || inputManager->InputAction() == CameraInputAction::None) ReturnToSoftBounds();
}

// Views

Vec3 BoundedCamera::WidestView(float zoom) const {
  const Vec3 extents = outerBoundsSampled.extents / zoom;
  return extents.y < hotelBoundsSampled.extents.y ? hotelBoundsSampled.extents : extents;
}

Box BoundedCamera::CameraBounds() const {
  float height = camera->orthographicSize;
  return {Object().Position(), {height * camera->Aspect(), height, 0}};
}

Box BoundedCamera::Sample(const Box& content, const Box& outer, float minOrthographicSize) const {
  // Only the content's height counts; the width follows from the aspect. In outer bounds of 6 by
  // 3.5 at 16:9, a height of 3.5 would need a width of 6.22, so the view becomes 6 by 3.375.
  float height = std::min(std::max(content.extents.y, minOrthographicSize), outer.extents.y);
  float width = camera->Aspect() * height;
  if (width > outer.extents.x) {
    width = outer.extents.x;
    height = width / camera->Aspect();
  }
  Box view{content.center, {width, height, 0}};
  // The view is no larger than `outer` by now, so it sticks out on one side of an axis at most,
  // and shifting it back cannot push it out on the other.
  Vec3 below = outer.Min() - view.Min(), above = outer.Max() - view.Max();
  view.center.x += std::max(below.x, 0.0f) + std::min(above.x, 0.0f);
  view.center.y += std::max(below.y, 0.0f) + std::min(above.y, 0.0f);
  // Keeps the camera's own depth, because AutoZoom moves the object to this centre as it is.
  view.center.z = Object().Position().z;
  return view;
}

Box BoundedCamera::GetEnvelopedSampledBounds(const Box& parent) const {
  Vec3 extents = parent.extents;
  float ratio = camera->Aspect();
  // At an aspect of 1.5 a box of 4 by 2 keeps its width and gets a height of 2.67; at 2.5 it keeps
  // its height and gets a width of 5.
  if (ratio < extents.x / extents.y) return {parent.center, {extents.x, extents.x / ratio, 0}};
  return {parent.center, {ratio * extents.y, extents.y, 0}};
}

Box BoundedCamera::GetZoomedBounds(const Box& origin, float size, Vec2 pivot) const {
  Vec3 extents{camera->Aspect() * size, size, 0};
  // What the old view has over the new one is shared out by the pivot. From 0 to 10 with a new
  // width of 4 and a pivot of 0.25, the view starts at 1.5, and the point 2.5 stays a quarter of
  // the way in.
  Vec3 room = origin.Size() - extents * 2;
  Vec3 min = origin.Min() + Vec3{room.x * pivot.x, room.y * pivot.y, 0};
  return {min + extents, extents};
}

/// A view shows either a part of the room or all of it with its front, never a wall from the side. The front begins
/// where the view is as large as the room.
static Box ByTheRoom(Box view, const CameraConfig& config) {
  const Vec2 front = config.layersZoomConfigs.GetMinSizeMultiplier(CameraLayer::Facade);
  if (front == Vec2{}) return view;
  const Vec3 outer = config.outerBounds.extents, middle = config.outerBounds.center;
  // With half a room of 3, a view of 2 may move by 1 and stays inside the room; a view of 4 may
  // also move by 1 and still holds all of it. At equal size the view is pinned to the middle.
  const float x = std::abs(view.extents.x - outer.x * front.x), y = std::abs(view.extents.y - outer.y * front.y);
  view.center.x = std::clamp(view.center.x, middle.x - x, middle.x + x);
  view.center.y = std::clamp(view.center.y, middle.y - y, middle.y + y);
  return view;
}

void BoundedCamera::SetBounds(const Box& bounds) {
  // Stored as asked, before fitting, so that another window shape starts from the request and not
  // from an already trimmed view.
  wanted = bounds;
  SetBoundsInternal(ByTheRoom(Sample(bounds, OuterBounds(), MaxHardZoomBoundsExtents().y), *config));
}

void BoundedCamera::SetBoundsInternal(const Box& bounds) {
  Object().SetPosition({bounds.center.x, bounds.center.y, Object().Position().z});
  camera->orthographicSize = bounds.extents.y;
}

// Layers

bool BoundedCamera::IsLayerVisible(Layer layer) const {
  Vec3 view = CameraBounds().extents, outer = OuterBounds().extents;
  Vec2 least = config->layersZoomConfigs.GetMinSizeMultiplier(layer);
  return view.x > outer.x * least.x || view.y > outer.y * least.y;
}

CameraLayer BoundedCamera::CurrentLayer() const {
  // Goes from the widest layer to the closest, so the first hit wins. A layer whose size is 0 is
  // visible in any view.
  for (Layer layer : allCameraLayers)
    if (IsLayerVisible(layer)) return layer;
  return Layer::Details;
}

Vec3 BoundedCamera::GetLayerZoomExtents(Layer layer, float rangeProgress) const {
  LayerZoomConfigs::Range range = config->layersZoomConfigs.GetLayerMultipliersRange(layer);
  // With a range from 0.5 to 0.8, a progress of 0.5 gives 0.65, which is 3.9 of outer bounds of 6.
  Vec2 part = engine::Lerp(range.Min, range.Max, std::clamp(rangeProgress, 0.0f, 1.0f));
  return {OuterBounds().extents.x * part.x, OuterBounds().extents.y * part.y, 0};
}

// The rubber band

static float GetCoef(float soft, float current, float hard) {
  // Without a margin there is nothing to spring back from.
  if (soft == hard) return 0;
  // Left margin from -5 to -6 with the view's edge at -5.5: soft is greater than hard, so the
  // result is +0.5 and leads right. The right margin mirrors this with -0.5. Short of the margin
  // the quotient is negative and becomes 0.
  return (soft > hard ? 1.0f : -1.0f) * std::max(0.0f, (current - soft) / (hard - soft));
}

Vec3 BoundedCamera::GetRubberPowerCoefs() const {
  Box view = CameraBounds();
  Vec3 viewMin = view.Min(), viewMax = view.Max(), softMin = outerSoftBounds.Min(), softMax = outerSoftBounds.Max();
  Vec3 hardMin = OuterBounds().Min(), hardMax = OuterBounds().Max();
  // A wide view may reach into the margins on both sides, which then hold each other.
  return {GetCoef(softMin.x, viewMin.x, hardMin.x) + GetCoef(softMax.x, viewMax.x, hardMax.x),
          GetCoef(softMin.y, viewMin.y, hardMin.y) + GetCoef(softMax.y, viewMax.y, hardMax.y),
          GetCoef(MinSoftZoomBoundsExtents().y, view.extents.y, MinHardZoomExtents().y) +
              GetCoef(MaxSoftZoomBoundsExtents().y, view.extents.y, MaxHardZoomBoundsExtents().y)};
}

Vec3 BoundedCamera::RubberVelocity() const {
  Vec3 coefs = GetRubberPowerCoefs(), fastest = config->rubberMaxVelocity;
  return {coefs.x * fastest.x, coefs.y * fastest.y, coefs.z * fastest.z};
}

void BoundedCamera::ReturnToSoftBounds() {
  // The pull weakens as the view leaves the margin: halfway in, a top speed of 10 gives 5 a
  // second.
  Vec3 step = RubberVelocity() * engine::Clock::Get().Delta();
  if (step == Vec3{}) return;
  // Written directly and not through SetBounds, so `wanted` stays the last request.
  camera->orthographicSize += step.z;
  Object().SetPosition(Object().Position() + Vec3{step.x, step.y, 0});
}

// Moves

void BoundedCamera::TryToStopCameraMoving() {
  movingSeq.Kill();
  movingSeq = {};
  // Gives the input back only if the stopped move was going to. After a move without that
  // permission the lock stays until a later one releases it.
  if (std::exchange(unlocksAfterMove, false)) UnlockInput();
}

void BoundedCamera::AutoZoom(const Box& bounds, float time, bool allowControlAfterMove) {
  TryToStopCameraMoving();
  wanted = bounds;
  // Fitted into the soft bounds, so that the move does not end in a side margin and get pulled
  // back.
  const Box target = ByTheRoom(Sample(bounds, outerSoftBounds, MaxSoftZoomBoundsExtents().y), *config);
  engine::Sequence move;
  move.Append(engine::Change(*camera, "orthographicSize", target.extents.y, time));
  move.Join(engine::MoveTo(Object(), target.center, time));
  if (allowControlAfterMove) move.AppendCallback(this, &BoundedCamera::UnlockInput);
  unlocksAfterMove = allowControlAfterMove;
  // Must come after TryToStopCameraMoving, which may release this same lock.
  LockInput();
  movingSeq = move.Ease(engine::Easing::InOutSine).Play();
}

void BoundedCamera::AutoZoomToLayer(Layer layer, Vec2 pivot, float time) {
  Vec3 extents = GetLayerZoomExtents(layer, 0.5f);
  float ratio = camera->Aspect();
  // The largest view that fits into the extents: for 4 by 2 at an aspect of 2.5 the width decides,
  // and the size is 1.6.
  float size = ratio > extents.x / extents.y ? extents.x / ratio : extents.y;
  AutoZoom(GetZoomedBounds(CameraBounds(), size, pivot), time, true);
}

void BoundedCamera::LockInput() {
  if (inputManager) inputManager->Lock(this);
}
void BoundedCamera::UnlockInput() {
  if (inputManager) inputManager->Unlock(this);
}

}  // namespace Corvane
