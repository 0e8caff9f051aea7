/*
 * Puts a hand on the most urgent useful tap once the player has hesitated for too long. Late
 * frames do the looking, while given tasks, guests being served and answered taps restart the wait
 * by setting since. One target is followed at a time, and a change of target takes the hand away
 * and starts the count of calls anew.
 */
#include "bot/reminder.h"

#include "engine/input/event_system.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/orders/move_in_order.h"
#include "level/staff/hint_controller.h"
#include "player/progress/progress_controller.h"
#include "tutor/tutor_tasks.h"

namespace Corvane {

void Reminder::Describe(engine::Type<Reminder>& type) {
  type.Call("KnowsUsefulTap", &Reminder::KnowsUsefulTap);
  Hears(type, &Reminder::OnTaskGiven, &Reminder::OnOrderChange);
}

// Only a tap on something that handles a press or a click counts. Unlike BeginAnew, this keeps
// seen, so a target that was called for in vain isn't forgotten because of a mere tap.
void Reminder::OnTap() {
  const engine::Input& input = engine::Input::Get();
  engine::SceneObject* hit = engine::EventSystem::Get().Raycast(input.MousePosition()).object.Get();
  const bool isAnswered = engine::EventSystem::HandlerAbove<engine::PointerDownHandler>(hit) ||
                          engine::EventSystem::HandlerAbove<engine::PointerClickHandler>(hit);
  if (!isAnswered) return;
  Forget();
  since = engine::Clock::Get().Time();
}

void Reminder::OnTaskGiven(const Game_TaskQueueCounter&) {
  BeginAnew();
  ++tasksGiven;
}

void Reminder::OnOrderChange(const Order::StateChange& change) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(change.order.get());
  if (stay && !stay->IsMoveOut() && change.state == Order::State::IN_SERVICE) BeginAnew();
}

void Reminder::BeginAnew() {
  Forget();
  seen = nullptr;
  since = engine::Clock::Get().Time();
}

void Reminder::Forget() {
  target = nullptr;
  if (marker) marker->SetActive(false);
  marker = nullptr;
}

void Reminder::OnLateFrame() {
  constexpr double interval = 0.2, again = 1.7;
  constexpr int callsInVain = 3, tasksOfBeginners = 5;
  const ProgressController* progress = ProgressController::Instance();
  const bool isBeginner = progress && progress->LevelId().level == 0 && tasksGiven < tasksOfBeginners;
  const double hesitation = isBeginner ? 2.5 : 6;
  const double now = engine::Clock::Get().Time();
  // One that has gone by itself may soon serve somebody else.
  if (marker && !marker->ActiveSelf()) marker = nullptr;
  // A lesson stops the game, and has a finger of its own.
  if (engine::Clock::Get().Delta() <= 0) return;
  if (engine::Input::Get().Pressed(engine::PointerButton::Left)) OnTap();
  if (now < nextLook) return;
  nextLook = now + interval;
  // Some lessons let it go on, and are not to be talked over.
  const bool isTaught = PointAt::IsAnythingShown() || (!marker && HintController::IsAskingForTap());
  engine::SceneObject* wanted = LevelController::Undecided() && !isTaught ? taps.MostUrgent(seen.Get()) : nullptr;
  // Time in which there was nothing to do is not hesitation, so the wait runs from the last look
  // that found no target.
  if (!wanted) since = now;
  if (wanted != target.Get()) {
    Forget();
    target = wanted;
    calls = 0;
  }
  // After a hand has gone, the next one comes at the earliest 1.7 seconds after the last was
  // shown.
  if (!wanted || marker || now < nextCall || now < since + hesitation) return;
  marker = HintController::AskForTap(*wanted);
  nextCall = now + again;
  // The third call for the same target hands it to MostUrgent as seen from the next look on.
  if (++calls == callsInVain) seen = target;
}

}  // namespace Corvane
