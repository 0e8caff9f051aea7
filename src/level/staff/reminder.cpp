/*
 * Looks each frame for the next thing to tap and brings a finger once it has been left alone long
 * enough. A change of target starts the wait again and takes the old finger away.
 */
#include "level/staff/reminder.h"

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
  // A lesson stops the game, and has a finger of its own.
  const bool playing = LevelController::Playing() && engine::Clock::Get().Delta() > 0;
  // While the game stands still there is no target, so the full wait begins anew afterwards.
  engine::SceneObject* wanted = playing ? NextTap() : nullptr;
  if (wanted != target.Get()) {
    target = wanted;
    next = now + after;
    if (finger) finger->SetActive(false);
    finger = nullptr;
  }
  if (!wanted || now < next) return;
  const engine::Vec3 middle{0, wanted->Get<Selector>() ? 132.0f : 0, 0};
  finger = HintController::AskForTap(*wanted, middle);
  // A target found at 10 seconds gets its finger at 14, and is asked for again from 15.7 on.
  next = now + again;
}

engine::SceneObject* Reminder::NextTap() {
  // A room to be chosen goes before any waiting guest.
  for (const Selector* room : engine::Scenes::Get().All<Selector>())
    if (room->ActiveAndEnabled() && room->IsSelectable()) return &room->Object();
  for (const Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsWaiting()) return &guest->order->Interactable()->Object();
  return nullptr;
}

}  // namespace Corvane
