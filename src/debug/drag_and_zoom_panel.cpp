/*
 * Shows the camera's zoom limits, touch zoom speed and inertia in input fields and writes edits
 * back to the camera. OnActivate fills the fields from the camera, and any edit makes Change read
 * all six again. Without a camera the container is hidden and edits do nothing.
 */
#include "debug/drag_and_zoom_panel.h"

#include "engine/base/read_text.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/camera/camera_input_manager.h"
#include "values/value_text.h"

namespace Corvane {

void DragAndZoomPanel::Describe(engine::Type<DragAndZoomPanel>& type) {
  type.Field("container", &DragAndZoomPanel::container)
      .Field("minHard", &DragAndZoomPanel::minHard)
      .Field("minSoft", &DragAndZoomPanel::minSoft)
      .Field("maxSoft", &DragAndZoomPanel::maxSoft)
      .Field("maxHard", &DragAndZoomPanel::maxHard)
      .Field("zoomSpeed", &DragAndZoomPanel::zoomSpeed)
      .Field("inertiaCoef", &DragAndZoomPanel::inertiaCoef);
}

void DragAndZoomPanel::OnCreate() {
  for (const auto& input : {minHard, minSoft, maxSoft, maxHard, zoomSpeed, inertiaCoef})
    input->changed.Add(this, &DragAndZoomPanel::Change);
}

void DragAndZoomPanel::OnActivate() {
  BoundedCamera* camera = BoundedCamera::Instance();
  container->SetActive(camera);
  if (!camera) return;
  const auto show = [](engine::InputField& input, float value) {
    // Without Notify::No the first field filled would call Change, which would read the other
    // fields before they are filled and write their old content to the camera.
    input.SetValue(ValueToText(value), engine::Notify::No);
  };
  const CameraConfig& config = camera->Config();
  show(*minHard, config.minHardZoom);
  show(*minSoft, config.minSoftZoom);
  show(*maxSoft, config.maxSoftZoom);
  show(*maxHard, config.maxHardZoom);
  show(*zoomSpeed, camera->InputManager()->zoomSpeedTouch);
  show(*inertiaCoef, camera->InputManager()->inertiaResistance);
}

// The new text is not used, since it does not tell which field it came from.
void DragAndZoomPanel::Change(std::string) {
  BoundedCamera* camera = BoundedCamera::Instance();
  if (!camera) return;
  const auto read = [](const engine::InputField& input, float value) {
    // The parameter starts as the current setting and is returned unchanged if the text is no
    // number: "abc" in minSoft keeps the old minSoftZoom.
    engine::ReadNumber(input.Value(), value);
    return value;
  };
  const CameraConfig& config = camera->Config();
  // The four limits are read first and set in one call, so the camera never gets a half-changed
  // set.
  camera->SetZoomLimits(read(*minHard, config.minHardZoom), read(*minSoft, config.minSoftZoom),
                        read(*maxSoft, config.maxSoftZoom), read(*maxHard, config.maxHardZoom));
  CameraInputManager& hands = *camera->InputManager();
  hands.zoomSpeedTouch = read(*zoomSpeed, hands.zoomSpeedTouch);
  hands.inertiaResistance = read(*inertiaCoef, hands.inertiaResistance);
}

}  // namespace Corvane
