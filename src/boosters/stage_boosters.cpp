/*
 * Builds the row of booster buttons used during a level and spends a booster when its button is
 * clicked. The layout copies a template for each usable booster and sets the buttons up again
 * before each level. A button follows Booster_CountChange for its number, while its animator is
 * told on each frame whether to offer the booster.
 */
#include "boosters/stage_boosters.h"

#include "boosters/booster_counter.h"
#include "boosters/boosters_controller.h"
#include "boosters/djinn_controller.h"
#include "engine/animation/animator.h"
#include "engine/time/clock.h"
#include "engine/ui/button.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/flow/level_controller.h"
#include "level/objectives/objectives_controller.h"
#include "shop/additional_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void StageBoosterButton::Describe(engine::Type<StageBoosterButton>& type) {
  type.Field("booster", &StageBoosterButton::booster)
      .Field("icon", &StageBoosterButton::icon)
      .Field("ready", &StageBoosterButton::ready)
      .Field("counter", &StageBoosterButton::counter);
}

void StageBoosterButton::OnCreate() {
  Needed(Get<engine::Button>()).click.Add(this, &StageBoosterButton::ButtonClicked);
  EventManager::Subscribe(this, &StageBoosterButton::OnCountChange);
}

// Hides the button of a locked booster and leaves the rest as it was. It can be called again, and
// a booster that has been unlocked since then appears.
void StageBoosterButton::SetupButton() {
  Object().SetActive(BoostersController::IsBoosterAvailable(booster));
  if (!Object().ActiveSelf()) return;
  Object().SetName(engine::EnumName(booster));
  if (icon) icon->SetSprite(BoostersController::GetSprite(booster, "big"));
  SetButton(BoostersController::Instance()->GetBoosterCount(booster));
}

void StageBoosterButton::SetButton(int count) {
  counter->Set(count, BoosterCounter::CounterState::Idle);
  if (ready) ready->SetActive(count > 0);
}

void StageBoosterButton::OnCountChange(const Booster_CountChange& event) {
  if (event.BoosterName == booster) SetButton(event.Count);
}

// A booster in stock is always offered. One that has run out is offered too when the level is
// undecided, the two thirds mark is not reached and time is nearly up; a click then leads to the
// shop window.
void StageBoosterButton::OnFrame() {
  const bool savesTheDay = LevelController::Undecided() && !LevelController::Instance()->IsPartReached(2.0f / 3) &&
                           ObjectivesController::TimeObjective->IsNearlyUp();
  if (auto* animator = Get<engine::Animator>())
    animator->SetBool("Offered", savesTheDay || BoostersController::Instance()->GetBoosterCount(booster) > 0);
}

void StageBoosterButton::ButtonClicked() {
  const double now = engine::Clock::Get().Time();
  // A click counts only while the level is undecided and the rest since the last use is over. A
  // click that spends nothing does not start a new rest.
  if (!LevelController::Undecided() || now < usedAt + rest) return;
  const DjinnController* djinn = booster == BoosterName::DjinnTonic ? DjinnController::Instance() : nullptr;
  // Has to come before the spending: DjinnController ignores the event while he or his sparks are
  // still there, and the tonic would be lost without effect.
  if (djinn && !djinn->CanPlay()) return;
  // The window gets its own copy of the name and so does not depend on this button.
  if (!BoostersController::Instance()->TrySpendBooster(booster))
    return WindowManager::ShowWindow<AdditionalWindow>(
        [name = booster](AdditionalWindow& window) { window.Show(name); });
  usedAt = now;
  if (auto* animator = Get<engine::Animator>()) animator->SetTrigger("Use");
}

void StageBoosterLayout::Describe(engine::Type<StageBoosterLayout>& type) {
  type.Field("usableBoosters", &StageBoosterLayout::usableBoosters)
      .Field("boosterStageButtonTemplate", &StageBoosterLayout::boosterStageButtonTemplate);
}

void StageBoosterLayout::OnCreate() {
  for (BoosterName booster : usableBoosters) {
    // The copy starts inactive so that its booster can be set before SetupButton decides whether
    // to show it.
    engine::SceneObject& object = Needed(boosterStageButtonTemplate).CopyInactive(&Object());
    StageBoosterButton& button = *btns.emplace_back(Needed(object.Get<StageBoosterButton>()));
    button.booster = booster;
    button.SetupButton();
  }
  EventManager::Subscribe(this, &StageBoosterLayout::OnLevelReset);
}

void StageBoosterLayout::OnLevelReset(const Level_Prepare&) {
  for (const auto& button : btns) button->SetupButton();
}

}  // namespace Corvane
