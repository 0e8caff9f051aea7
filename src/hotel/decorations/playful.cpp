/*
 * Each frame a left press inside the object's collider fires its signal, unless the pointer is
 * over the interface.
 */
#include "hotel/decorations/playful.h"

#include "engine/collision/collider.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderable.h"
#include "engine/input/event_system.h"
#include "engine/input/input.h"

namespace Corvane {

void Playful::OnFrame() {
  const engine::Input& input = engine::Input::Get();
  if (!input.Pressed(engine::PointerButton::Left) || !IsSeenAt(input.MousePosition())) return;
  if (!engine::EventSystem::Get().Raycast(input.MousePosition()).OnInterface()) Answer();
}

bool Playful::IsSeenAt(engine::Vec2 screenPoint) const {
  const engine::Camera* camera = engine::Camera::Main();
  const auto* area = Get<engine::Collider>();
  const auto* picture = Get<engine::Renderable>();
  // The collider is required and must be enabled. A picture is optional, but one that is switched
  // off makes the object deaf to touches.
  return camera && area && area->ActiveAndEnabled() && (!picture || picture->Enabled()) &&
         area->Contains(camera->ScreenToWorld(engine::Vec3(screenPoint)).Flat());
}

}  // namespace Corvane
