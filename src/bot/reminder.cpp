#include "bot/reminder.h"

#include <algorithm>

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
  Hears(type, &Reminder::OnTaskGiven, &Reminder::OnOrderChange, &Reminder::OnWork);
}

static double InAMoment() { return engine::Clock::Get().Time() + 0.5; }

/// Where something is missing, that is pointed out already.
void Reminder::OnWork(const Interact::StateChange& change) {
  if (change.end && !change.success && Interactable::HintBuffer.empty()) answerUntil = InAMoment();
}

void Reminder::OnTap() {
  const engine::Input& input = engine::Input::Get();
  engine::SceneObject* hit = engine::EventSystem::Get().Raycast(input.MousePosition()).object.Get();
  const bool isAnswered = engine::EventSystem::HandlerAbove<engine::PointerDownHandler>(hit) ||
                          engine::EventSystem::HandlerAbove<engine::PointerClickHandler>(hit);
  if (!isAnswered) return void(answerUntil = InAMoment());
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
  constexpr double fingerComes = 9, urgentFinger = 4, firstFinger = 2.5;
  constexpr int callsInVain = 3, tasksOfBeginners = 5;
  const ProgressController* progress = ProgressController::Instance();
  const bool isFirstLevel = progress && progress->LevelId().level == 0;
  const double ringComes = isFirstLevel ? 3 : 5.5;
  const double now = engine::Clock::Get().Time();
  // One that has gone by itself may soon serve somebody else.
  if (marker && !marker->ActiveSelf()) marker = nullptr;
  // A lesson stops the game, and has a finger of its own.
  if (engine::Clock::Get().Delta() <= 0) return;
  if (engine::Input::Get().Pressed(engine::PointerButton::Left)) OnTap();
  if (now < nextLook) return;
  nextLook = now + interval;
  engine::SceneObject* wanted = LevelController::Undecided() ? taps.MostUrgent(seen.Get()) : nullptr;
  if (!wanted) since = now;
  // Some lessons let it go on, and are not to be talked over, but whoever hesitates is helped soon after them.
  if (PointAt::IsAnythingShown() || (!marker && HintController::IsAskingForTap())) {
    Forget();
    since = std::max(since, now - ringComes);
    return;
  }
  if (wanted != target.Get()) {
    Forget();
    target = wanted;
    calls = 0;
  }
  if (!wanted || marker || now < nextCall) return;
  const bool isBeginner = isFirstLevel && tasksGiven < tasksOfBeginners;
  const double finger = isBeginner ? firstFinger : UsefulTaps::IsAnybodyPressing() ? urgentFinger : fingerComes;
  if (now >= since + finger)
    marker = HintController::AskForTap(*wanted);
  else if (now >= since + ringComes || now < answerUntil)
    marker = HintController::PointOut(*wanted);
  else
    return;
  nextCall = now + again;
  if (++calls == callsInVain) seen = target;
}

}  // namespace Corvane
