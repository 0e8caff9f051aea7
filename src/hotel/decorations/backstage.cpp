/*
 * Each late frame, two opposite corners of the view are enough to tell whether it lies wholly in
 * the hall, since both are upright rectangles.
 */
#include "hotel/decorations/backstage.h"

#include "engine/draw/camera.h"

namespace Corvane {

void Backstage::Describe(engine::Type<Backstage>& type) {
  type.Field("hall", &Backstage::hall).Field("behind", &Backstage::behind);
}

void Backstage::OnLateFrame() {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera || !behind) return;
  const engine::Rect view = camera->View();
  behind->SetActive(!hall.Contains(view.Min()) || !hall.Contains(view.Max()));
}

}  // namespace Corvane
