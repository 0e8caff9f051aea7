/*
 * Turns a point on the screen into a tap, offered to the interface first. World objects get mouse
 * messages only when the raycast finds nothing of the interface there. A place in the world is
 * projected by its camera and then goes the same way.
 */
#include "bot/taps/mouse_click_emulator.h"

#include "bot/taps/click_view.h"
#include "engine/draw/camera.h"
#include "engine/input/event_system.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"

namespace Corvane {

using engine::EventSystem;

void MouseClickEmulator::EmulateClickScreenSpace(engine::Vec2 point) {
  LastTime = engine::Clock::Get().RealTime();
  MouseClickVisualizer::CreateVisualization(point);
  if (!CanvasClicker::EmulateClick(point)) WorldClicker::EmulateClick(point);
}

void MouseClickEmulator::EmulateClickWorldSpace(const engine::Vec3& position, const engine::Camera* camera) {
  if (camera) EmulateClickScreenSpace(camera->WorldToScreen(position).Flat());
}

bool CanvasClicker::EmulateClick(engine::Vec2 point) {
  // True ends the tap here: with the event system disabled, the world is not tried either.
  if (!EventSystem::Get().enabled) return true;
  const engine::RaycastHit hit = EventSystem::Get().Raycast(point);
  if (!hit) return false;
  // Read before the events are sent, since their handlers may destroy the object.
  const bool onInterface = hit.OnInterface();
  engine::PointerEvent event{.position = point, .pressPosition = point, .hit = hit, .pressHit = hit};
  EventSystem::Send(hit.object.Get(), &engine::PointerDownHandler::OnPointerDown, event);
  // The press may have been the end of what was hit.
  EventSystem::Send(hit.object.Get(), &engine::PointerClickHandler::OnPointerClick, event);
  return onInterface;
}

void WorldClicker::EmulateClick(engine::Vec2 point) {
  using engine::MouseMessages;
  static MouseMessages messages;
  using Button = MouseMessages::Button;
  const Button own = engine::Input::Get().Held(engine::PointerButton::Left) ? Button::Held : Button::Up;
  // With the real left button up, this sends Up, Pressed, Up, Up.
  for (const Button button : {own, Button::Pressed, own, own}) messages.Send(MouseMessages::At(point), button);
}

}  // namespace Corvane
