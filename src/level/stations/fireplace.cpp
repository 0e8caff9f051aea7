/*
 * Runs a fire, the wood for it and the guests who thaw beside it. The enabled flag is the state of
 * the fire: EnableWarm and DisableWarm set it, Burns reads it, and OnFrame moves warmProcess from
 * 0 to 1 until it goes out. Firewood holds a log back until it is wanted and then invokes onDone.
 * WarmTask gains warmth only while its Fireplace burns, and calls KeepBurning when it is nearly
 * done.
 */
#include "level/stations/fireplace.h"

#include <algorithm>
#include <utility>

#include "engine/collections/object_pool.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/alps_guest.h"
#include "hotel/people/character.h"
#include "level/guests/guest.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/timer.h"
#include "level/interactables/custom_interactable.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "level/stations/company.h"

namespace Corvane {

using engine::TaskStatus;

// Fireplace

void Fireplace::Timer::Describe(engine::Type<Timer>& type) {
  type.Field("animator", &Timer::animator).Field("fillImage", &Timer::fillImage);
}

void Fireplace::Timer::Enabled(bool value) const {
  if (animator) animator->SetBool("enabled", value);
}

void Fireplace::Timer::FillAmount(float value) const {
  if (fillImage) fillImage->SetFillAmount(value);
}

void Fireplace::Describe(engine::Type<Fireplace>& type) {
  type.Field("WarmDuration", &Fireplace::WarmDuration)
      .Field("Animator", &Fireplace::Animator)
      .Field("timer", &Fireplace::timer)
      .Call("Burns", &Fireplace::Burns)
      .Call("EnableWarm", &Fireplace::EnableWarm)
      .Call("DisableWarm", &Fireplace::DisableWarm);
  Hears(type, &Fireplace::OnLevelPrepare, &Fireplace::OnLevelEnd);
}

// Reads isForParty to decide about the timer, so whoever lights it for the party has to set that
// first.
void Fireplace::EnableWarm() {
  warmProcess = 0;
  SetEnabled(true);
  AllowLighting(false);
  if (Animator) Animator->SetBool("Fire", true);
  timer.Enabled(!isForParty);
  timer.FillAmount(1);
  // A new fire is a new deed, so the bonuses start again with the first guest.
  if (auto* company = Get<Company>()) company->Begin();
}

void Fireplace::AllowLighting(bool value) {
  for (CustomInteractable* lighter : Object().AllInChildren<CustomInteractable>(engine::Inactive::Include))
    lighter->SetEnabled(value);
}

void Fireplace::DisableWarm() {
  // OnStart takes 1 to mean that it is not lit.
  warmProcess = 1;
  isForParty = false;
  SetEnabled(false);
  AllowLighting(true);
  if (Animator) Animator->SetBool("Fire", false);
  timer.Enabled(false);
}

void Fireplace::OnLevelClosing(const Level_Closing& event) {
  if (!event.Won) return;
  // A fire that already burns keeps its progress, as OnFrame stands still from here on; only its
  // timer has to be hidden. The flag lasts until DisableWarm.
  isForParty = true;
  if (!Burns()) EnableWarm();
  timer.Enabled(false);
}

void Fireplace::OnLevelEnd(const Level_End& event) {
  if (!event.Win) DisableWarm();
}

/// Ashes hear of the party, too.
void Fireplace::OnCreate() { EventManager::Subscribe(this, &Fireplace::OnLevelClosing); }

/// Unless it was lit even before its first frame.
void Fireplace::OnStart() {
  if (warmProcess >= 1) SetEnabled(false);
}

void Fireplace::OnFrame() {
  if (isForParty) return;
  // With a duration of 10 seconds, a frame of 0.02 seconds adds 0.002.
  warmProcess += engine::Clock::Get().Delta() / WarmDuration.Value();
  // The progress can pass 1 while guests keep the fire going, so the bar is held at 0.
  timer.FillAmount(std::max(0.0f, 1 - warmProcess));
  // The request is used up in each frame. A guest has to repeat it with every tick, or a fire that
  // is burnt down goes out.
  const bool goesOn = std::exchange(isNeeded, false);
  if (warmProcess >= 1 && !goesOn) DisableWarm();
}

// Firewood

void Firewood::Describe(engine::Type<Firewood>& type) { type.Base<ItemConsumer>().Field("wood", &Firewood::wood); }

bool Firewood::Burns() const {
  const auto* fire = InParents<Fireplace>();
  return fire && fire->Burns();
}

Interactable::CanStartResult Firewood::CanStart(Servant* servant, HintList* hints) {
  // Without a log the servant has to bring one. With one laid in, nothing needs to be carried:
  // lighting it is refused while the fire burns and is plain timed work afterwards.
  if (!isLaidIn) return ItemConsumer::CanStart(servant, hints);
  return Burns() ? WithHint(Refused(), hints) : TimedInteractable::CanStart(servant, hints);
}

void Firewood::OnPointerDown(engine::PointerEvent& event) {
  const TaskQueue* errands = TaskQueue::GetInstance(servantRole);
  // Missing means that no log lies ready and the queue cannot have one brought. Without a queue
  // this stays false.
  const bool isMissing = !isLaidIn && errands && !errands->CanBeDone(*this);
  // Whoever taps those who thaw need not hear of it.
  if (Burns() && (isLaidIn || isMissing)) return;
  ItemConsumer::OnPointerDown(event);
  // One would learn it only after all that was asked for before.
  Servant* servant = Servant::GetServant(servantRole);
  if (isMissing && servant && servant->IsBusy()) Refuse(*servant);
}

void Firewood::Take(Servant& servant) {
  // Two visits end here: one brings a log, the other lights a log laid in earlier, and only the
  // first uses up an item. The log stays if the fire burns, or if it was just brought and nobody
  // waits. Otherwise it is spent and onDone is invoked.
  const bool wasLaidIn = std::exchange(isLaidIn, true);
  if (!wasLaidIn) servant.UseItem(itemType.key, false);
  if (Burns() || (!wasLaidIn && Guest::WaitingFor(*this).empty())) return;
  // Cleared before the signal, so that its listeners find the place free for the next log.
  isLaidIn = false;
  onDone.Invoke(Object());
}

void Firewood::Show(bool value) const {
  if (wood) wood->SetActive(value);
}

void Firewood::OnFrame() { Show(isLaidIn || Burns()); }

void Firewood::OnDeactivate() {
  ItemConsumer::OnDeactivate();
  // The wood is left visible here, whatever OnFrame showed last.
  Show(true);
}

void Firewood::Reset() {
  ItemConsumer::Reset();
  isLaidIn = false;
}

// WarmTask

void WarmTask::Describe(engine::Type<WarmTask>& type) {
  type.Field("warmDuration", &WarmTask::warmDuration).Field("fireplaceObj", &WarmTask::fireplaceObj);
}

void WarmTask::OnStart() {
  // Warmth below 1 is kept, so a guest who was interrupted goes on from there.
  if (warmProcess >= 1) warmProcess = 0;  // Frozen once more.
  const auto place = fireplaceObj.Get();
  fireplace = place ? place->InChildren<Fireplace>(engine::Inactive::Include) : nullptr;
  auto* pool = fireplace ? fireplace->Get<engine::ObjectPool>() : nullptr;
  // The task still works without a pool, since OnTick needs only the fireplace; there is just no
  // widget for this guest.
  if (!pool) return;
  engine::SceneObject& widget = pool->Get();
  timers.clear();
  for (TimeSlider* slider : widget.AllInChildren<TimeSlider>(engine::Inactive::Include)) timers.emplace_back(slider);
  timerAnimator = widget.Get<engine::Animator>();
  const auto* guest = Object().Get<Character>();
  CanvasPin::Pin(widget, guest && guest->bubblePin ? *guest->bubblePin : Object());
  // Set before the widget is switched on, so it does not appear with the progress of an earlier
  // guest.
  ShowProgress();
  widget.SetActive(true);
  // Deliberately the opposite of the present state, so the first tick sees a change and sends
  // "Warm" or "Freeze".
  warming = !fireplace->Burns();
}

TaskStatus WarmTask::OnTick() {
  if (!fireplace) return TaskStatus::Failure;
  const bool burns = fireplace->Burns();
  if (burns) {
    warmProcess += engine::Clock::Get().Delta() / warmDuration;
    ShowProgress();
    constexpr float worthWaiting = 2.5f;
    // With a duration of 4 seconds this holds from a progress of 0.375 on, as 0.625 * 4 = 2.5.
    // Guests who need longer let the fire go out and keep the warmth they have.
    if ((1 - warmProcess) * warmDuration <= worthWaiting) fireplace->KeepBurning();
  }
  if (burns != warming) Show(burns ? "Warm" : "Freeze");
  warming = burns;
  return warmProcess < 1 ? TaskStatus::Running : TaskStatus::Success;
}

void WarmTask::OnEnd() { Show("Hide"); }

void WarmTask::Show(const char* trigger) const {
  if (timerAnimator) timerAnimator->SetTrigger(trigger);
}

void WarmTask::ShowProgress() const {
  constexpr float meltsAtTheFire = 0.45f;
  const auto* guest = Object().Get<AlpsGuest>();
  // Passes the total so far, not a step: half warmed gives 0.225, fully warmed 0.45.
  if (FreezeController* ice = guest ? guest->Freeze() : nullptr) ice->Melt(warmProcess * meltsAtTheFire);
  for (const auto& slider : timers)
    if (slider) slider->SetProgress(warmProcess);
}

}  // namespace Corvane
