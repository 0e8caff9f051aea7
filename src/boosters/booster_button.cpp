/*
 * Runs the button of one booster. Activation draws it from the booster and lock data, and events
 * then keep the counter, animation and buff timer current. A tap switches the booster on or off,
 * or opens a window for it when it can't be switched on.
 */
#include "boosters/booster_button.h"

#include "boosters/booster_counter.h"
#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "engine/animation/animator.h"
#include "engine/ui/button.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "shop/additional_window.h"
#include "values/locale_utils.h"
#include "windows/tooltips/tooltip_summoner.h"
#include "windows/window_manager.h"

namespace Corvane {

void BoosterButton::Describe(engine::Type<BoosterButton>& type) {
  type.Field("booster", &BoosterButton::booster)
      .Field("open", &BoosterButton::open)
      .Field("close", &BoosterButton::close)
      .Field("icon", &BoosterButton::icon)
      .Field("closedIcon", &BoosterButton::closedIcon)
      .Field("name", &BoosterButton::name)
      .Field("opensAt", &BoosterButton::opensAt)
      .Field("activeBack", &BoosterButton::activeBack)
      .Field("buffTimerObject", &BoosterButton::buffTimerObject)
      .Field("buffTimer", &BoosterButton::buffTimer)
      .Field("counter", &BoosterButton::counter);
  Hears(type, &BoosterButton::OnBoosterCountChange, &BoosterButton::OnBoosterActivated,
        &BoosterButton::OnBuffHadSetChanged, &BoosterButton::OnBuffTimerChanged);
}

// Attached on creation rather than in OnActivate, so that switching the object on again doesn't
// add a second handler.
void BoosterButton::OnCreate() { Needed(Get<engine::Button>()).click.Add(this, &BoosterButton::Toggle); }

void BoosterButton::OnActivate() { SetupButton(); }

void BoosterButton::SetupButton() {
  if (booster == BoosterName::None) return;
  const std::string key = engine::EnumName(booster);
  Object().SetName(key);
  // Both pictures are set, so the booster can be recognized whether the open or the closed side
  // shows.
  for (const auto& picture : {icon, closedIcon}) picture->SetSprite(BoostersController::GetSprite(booster, "big"));
  LocaleUtils::SetLocale(name.Get(), "Boosters/" + key + "/Name");
  isOpened = BoostersController::IsBoosterAvailable(booster);
  open->SetActive(isOpened);
  close->SetActive(!isOpened);
  if (!isOpened) ShowLock();
  if (auto* summoner = buffTimerObject->Get<TooltipSummoner>())
    summoner->SetTooltip("AB and PR/Autoboosters/Tooltip/Auto" + key);
  ChangeBoosterCount(BoostersController::Instance()->GetBoosterCount(booster));
}

void BoosterButton::ShowLock() {
  const LocksInfo* lock = ConfsController::Instance()->locks.Find(engine::EnumName(booster));
  auto& parameters = close->GetOrAdd<engine::TermParameters>();
  // One is added to the stored level: 4 is shown as 5. Without a lock entry the text says 1.
  parameters.Set("LEVEL", lock ? lock->level.level + 1 : 1);
  // The parameters sit on the closed side, so that object is passed along for the text to find
  // LEVEL.
  LocaleUtils::SetLocale(opensAt.Get(), "Boosters/OpensAt", close.Get());
  if (auto* summoner = close->Get<TooltipSummoner>()) summoner->SetTooltip("Boosters/Closed", &parameters);
}

void BoosterButton::ChangeBoosterCount(int count) {
  using enum BoosterCounter::CounterState;
  const bool active = BoostersController::Instance()->IsBoosterActive(booster);
  // An infinite booster shows as such even while it is active, whereas the background below
  // follows the active state alone.
  counter->Set(count, BoostersController::IsBoosterInfinitive(booster) ? Infinitive : active ? Active : Idle);
  activeBack->SetActive(active);
}

void BoosterButton::AnimateButton(bool reverse) {
  auto* animator = Get<engine::Animator>();
  if (!animator) return;
  // Clears the opposite trigger first, so that one left over from an earlier tap doesn't compete
  // with the new one.
  animator->ResetTrigger(reverse ? "Activate" : "FailActivate");
  animator->SetTrigger(reverse ? "FailActivate" : "Activate");
}

void BoosterButton::Toggle() {
  // A locked booster can't be used yet, and an infinite one has nothing to switch.
  if (!isOpened || BoostersController::IsBoosterInfinitive(booster)) return;
  BoostersController& boosters = *BoostersController::Instance();
  if (boosters.IsBoosterActive(booster)) {
    boosters.DeactivateBooster(booster);
    return AnimateButton(true);
  }
  // Success isn't animated here, because Booster_Activated leads to OnBoosterActivated, which does
  // it.
  if (boosters.ActivateBooster(booster)) return;  // And tells so.
  AnimateButton(true);
  // The name is captured by value, so the callback doesn't depend on this button.
  WindowManager::ShowWindow<AdditionalWindow>([name = booster](AdditionalWindow& window) { window.Show(name); });
}

// What happens elsewhere

void BoosterButton::OnBoosterCountChange(const Booster_CountChange& event) {
  // Events for other boosters arrive here too and must not change this counter.
  if (event.BoosterName == booster) ChangeBoosterCount(event.Count);
}

void BoosterButton::OnBoosterActivated(const Booster_Activated& event) {
  if (event.BoosterName == booster) AnimateButton(false);
}

void BoosterButton::OnBuffHadSetChanged(const Buff_HadSet& event) {
  // Only the matching buff animates the button, forwards when it is available and backwards when
  // not. The counter is drawn again after any buff, since that may change whether it shows as
  // infinite.
  if (BoostersController::BoosterOf(event.Name) == booster) AnimateButton(!event.IsAvailable);
  ChangeBoosterCount(BoostersController::Instance()->GetBoosterCount(booster));
}

void BoosterButton::OnBuffTimerChanged(const Buff_TimerChange& event) {
  if (BoostersController::BoosterOf(event.Name) != booster) return;
  buffTimerObject->SetActive(event.IsAvailable);
  // The time is set only while the buff is available; otherwise the timer has just been hidden.
  if (event.IsAvailable) buffTimer->Set(event.Timer);
}

}  // namespace Corvane
