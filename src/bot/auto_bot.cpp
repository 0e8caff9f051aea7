/*
 * Keeps at most one bot at play and carries its settings from scene to scene. Each frame the bot
 * picks the handler for lessons, levels or menus, resets it if the turn has just passed to it,
 * lets it act, and then sees to the game's speed. A bot that is deactivated fires
 * `BotDisabledEvent`; `InstanceProvider`, which outlives the scenes, copies the settings from it
 * and gives them to a new bot when the next scene is loaded. Switching off therefore removes both
 * objects.
 */
#include "bot/auto_bot.h"

#include "debug/debug_screen.h"
#include "engine/base/format.h"
#include "engine/draw/window.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "player/progress/progress_controller.h"
#include "shop/adverts/ads_controller.h"
#include "tutor/tutor_screen.h"
#include "windows/pause_controller.h"

namespace Corvane {

using engine::Clock;

void AutoBot::Create(const ConfigState& state) {
  if (Instance()) return;
  // Made inactive, so that `OnActivate`, which writes the settings into the journal, runs only
  // after they have been applied.
  engine::SceneObject& object = engine::SceneObject::Make("AutoBot", nullptr, false);
  object.Add<AutoBot>().ApplyConfigState(state);
  object.SetActive(true);
}

void AutoBot::ApplyConfigState(const ConfigState& state) {
  sharedParams.Config = state;
  // A speed of 20 becomes 15 and one of 0 becomes 0.1, so the bot cannot ask for a scale of 0,
  // which `AdjustTimeScale` takes for a pause.
  sharedParams.Config.TargetTimeScale = std::clamp(state.TargetTimeScale, 0.1f, 15.0f);
  levelHandler.ReactionSpeed = state.ReactionSpeed;
  levelHandler.IsPerson = state.IsPerson;
  state.LoggerEnabled ? sharedParams.Journal.Start() : sharedParams.Journal.Stop();
}

/// The bot has the rewards of advertisements without watching them.
static void SkipAdvertisements(bool yes) {
  using enum AdsController::ShowAdMode;
  engine::Services::Get().Find<AdsController>().SetShowAdvertisementMode(yes ? SkipAdCheat : Default);
}

void AutoBot::OnActivate() {
  engine::Window::Get().SetKeepsAwake(true);
  const ConfigState& config = sharedParams.Config;
  sharedParams.Journal.Create("AutoBotEnabled")
      .SetParameter(CustomParameter::Details,
                    engine::Format("JournalUpgradesMode: {0}\n{1}\nLooseStreakForBooster: {2}",
                                   engine::EnumName(config.JournalUpgradesMode), config.SessionsSchedule.ToString(),
                                   config.LossesForBooster))
      .Send();
  EventManager::Subscribe(this, &AutoBot::OnLevelEnd);
  SkipAdvertisements(true);
}

void AutoBot::OnDeactivate() {
  engine::Window::Get().SetKeepsAwake(false);
  EventManager::Unsubscribe(this, &AutoBot::OnLevelEnd);
  SkipAdvertisements(false);
  // Fired while the bot still exists, since the provider reads the settings through the reference
  // in the event.
  EventManager::Fire(BotDisabledEvent{this});
}

void AutoBot::OnDestroy() {
  SceneSingleton::OnDestroy();
  sharedParams.HandleDestroy();
}

void AutoBot::OnLevelEnd(const Level_End&) {
  const ConfigState& config = sharedParams.Config;
  // `SwitchOff` destroys this bot at once, so nothing that follows it here may touch a member.
  if (config.AutoFinishEnabled && ProgressController::Instance()->LevelId().level == config.AutoFinishLevel)
    InstanceProvider::SwitchOff();
}

IAutoBotHandler& AutoBot::ChooseHandler() {
  const TutorScreen* lessons = TutorScreen::Instance();
  // Asked before the level, so that a lesson shown during play gets the taps.
  if (lessons && (lessons->IsShown() || lessons->LockEnabled)) return tutorHandler;
  const PauseController* pause = PauseController::Instance();
  if (LevelController::Playing() && pause && !pause->IsPaused()) return levelHandler;
  return menuHandler;
}

void AutoBot::OnFrame() {
  if (DebugScreen::IsOpen()) return;
  IAutoBotHandler* next = &ChooseHandler();
  // The first frame counts as a change too, since `currentHandler` starts as null.
  if (std::exchange(currentHandler, next) != next) next->Reset();
  currentHandler->Update();
  AdjustTimeScale();
}

/// Only play is hurried on: menus and lessons go by real time, and a paused game stays paused.
void AutoBot::AdjustTimeScale() const {
  const float wanted = sharedParams.Config.TargetTimeScale;
  const float scale = Clock::Get().Scale();
  if (currentHandler == &levelHandler && scale != 0 && scale != wanted) Clock::Get().SetScale(wanted);
}

// A bot that plays already keeps its old settings; to start with others, call `SwitchOff` first.
void InstanceProvider::SwitchOn(const ConfigState& state) {
  if (!instance) engine::SceneObject::Make("AutoBotInstanceProvider").Add<InstanceProvider>();
  AutoBot::Create(state);
}

/// At once, since it may be switched on again in the same frame.
void InstanceProvider::SwitchOff() {
  if (AutoBot* bot = AutoBot::Instance()) bot->Object().DestroyNow();
  if (instance) instance->Object().DestroyNow();
}

void InstanceProvider::OnCreate() {
  instance = this;
  engine::Scenes::Get().Outlive(Object());
  engine::Scenes::Get().loaded.Add(this, &InstanceProvider::OnSceneLoaded);
  EventManager::Subscribe(this, &InstanceProvider::OnBotDisabled);
}

void InstanceProvider::OnDestroy() {
  engine::Scenes::Get().loaded.Remove(this, &InstanceProvider::OnSceneLoaded);
  EventManager::Drop(this);
}

void InstanceProvider::OnSceneLoaded(engine::Scene&, engine::Scenes::Loading) { AutoBot::Create(configState); }

}  // namespace Corvane
