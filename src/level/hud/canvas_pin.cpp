/*
 * Keeps an interface element over a scene point by working out each late frame where that point is
 * seen. Target converts the point, PlaceAt adds an offset and clamps the result, and
 * UpdatePosition moves the element. The frame check compares Target alone, so a change of `offset`
 * or `within` shows only after a call of UpdatePosition.
 */
#include "level/hud/canvas_pin.h"

#include <algorithm>

#include "engine/ui/canvas.h"
#include "level/hud/stage_ui.h"

namespace Corvane {

using engine::Camera;
using engine::Vec2;
using engine::Vec3;

void CanvasPin::Describe(engine::Type<CanvasPin>& type) {
  type.Field("pinnedTo", &CanvasPin::pinnedTo)
      .Field("srcCamera", &CanvasPin::srcCamera)
      .Field("dstCamera", &CanvasPin::dstCamera)
      .Field("worldOffset", &CanvasPin::worldOffset);
}

CanvasPin& CanvasPin::Pin(engine::SceneObject& element, engine::SceneObject& point) {
  auto& pin = element.GetOrAdd<CanvasPin>();
  pin.pinnedTo = point;
  pin.UpdatePosition();
  return pin;
}

void CanvasPin::OnCreate() {
  if (!srcCamera) srcCamera = Camera::Main();
  const auto* canvas = InParents<engine::Canvas>(engine::Inactive::Include);
  overScreen = canvas && !canvas->SeenBy() && !canvas->Root().inWorld;
  const StageUI* stage = StageUI::Instance();
  if (!dstCamera && stage) dstCamera = stage->UICamera;
}

void CanvasPin::OnActivate() {
  if (pinnedTo) UpdatePosition();
}

void CanvasPin::OnLateFrame() {
  if (pinnedTo && Target() != placed) UpdatePosition();
}

Vec2 CanvasPin::Target() const {
  const Vec3 point = pinnedTo->Position() + worldOffset;
  if (srcCamera && overScreen) return srcCamera->WorldToScreen(point).Flat();
  // Without both cameras the world position is used unchanged. Otherwise the viewport links them,
  // as its coordinates do not depend on either camera's place or zoom.
  if (!srcCamera || !dstCamera) return point.Flat();
  return dstCamera->ViewportToWorld(srcCamera->WorldToViewport(point)).Flat();
}

Vec2 CanvasPin::PlaceAt(Vec2 by) const {
  const Vec2 place = Target() + by;
  if (!within) return place;
  return {std::clamp(place.x, within->Min().x, within->Max().x), std::clamp(place.y, within->Min().y, within->Max().y)};
}

void CanvasPin::UpdatePosition() {
  // Kept without the offset, because OnLateFrame compares it with Target; a shifted value would
  // force an update each frame.
  placed = Target();
  const Vec2 place = PlaceAt(offset);
  Object().SetPosition({place.x, place.y, Object().Position().z});
}

}  // namespace Corvane
