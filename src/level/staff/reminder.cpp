#include "level/staff/reminder.h"

#include "engine/input/input.h"
#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/interactables/interactable.h"
#include "level/staff/hint_controller.h"
#include "level/staff/selector.h"

namespace Corvane {

void Reminder::OnLateFrame() {
  constexpr float again = 1.7f;
  const double now = engine::Clock::Get().Time();
  const bool tapped = engine::Input::Get().Held(engine::PointerButton::Left);
  if (next < 0 || tapped || !LevelController::Playing()) next = now + after;
  if (now >= next && (PointAtRoom() || PointAtWaiting())) next = now + again;
}

bool Reminder::PointAtRoom() {
  const engine::Vec3 middle{0, 132, 0};
  for (const Selector* room : engine::Scenes::Get().All<Selector>()) {
    if (!room->ActiveAndEnabled() || !room->IsSelectable()) continue;
    HintController::AskForTap(room->Object(), middle);
    return true;
  }
  return false;
}

bool Reminder::PointAtWaiting() {
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->IsWaiting()) continue;
    HintController::AskForTap(guest->order->Interactable()->Object());
    return true;
  }
  return false;
}

}  // namespace Corvane
