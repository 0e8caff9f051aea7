/*
 * Hands the application's frames, focus, pauses and end on to GameState, and opens a notice window
 * when a save fails or is lost. Starter, the template in the header, keeps one instance per type
 * and calls TickGameState each frame. DefaultSceneStarter adds the window manager and the objects
 * that wait for it.
 */
#include "start/common_starter.h"

#include "engine/input/event_system.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "windows/notices/save_failed_window.h"
#include "windows/notices/save_lost_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void CommonStarter::Describe(engine::Type<CommonStarter>& type) {
  type.Order(-1000);  // They are created before everything else in their scene.
  Hears(type, &CommonStarter::OnSaveFailed, &CommonStarter::OnSaveLost);
}

void CommonStarter::OnSaveFailed(const State_SaveFailed&) {
  Start(WindowManager::ShowWindowRoutine<SaveFailedWindow>());
}

void CommonStarter::OnSaveLost(const State_SaveLost&) { Start(WindowManager::ShowWindowRoutine<SaveLostWindow>()); }

void CommonStarter::OnFocus(bool hasFocus) {
  if (GameState* state = GameState::Instance()) state->OnAppFocus(hasFocus);
}

void CommonStarter::OnPause(bool paused) {
  // Fired before GameState is told, and also when there is none.
  EventManager::Fire(State_AppPause{paused});
  if (GameState* state = GameState::Instance()) state->OnAppPause(paused);
}

void CommonStarter::OnQuit() {
  if (GameState* state = GameState::Instance()) state->OnQuit();
}

void CommonStarter::LockAllControls() {
  engine::EventSystem::Get().enabled = false;
  // Remembered so that Starter's OnDestroy can give the controls back.
  isControlsLocked = true;
}

void CommonStarter::UnlockAllControls() {
  engine::EventSystem::Get().enabled = true;
  isControlsLocked = false;
}

void CommonStarter::TickGameState() {
  if (GameState* state = GameState::Instance()) return state->Update();
  engine::Log::Error("GameState instance was destroyed");
  // A state made here gets its first Update with the next tick, not in this one.
  GameState::TryCreate();
}

void DefaultSceneStarter::Describe(engine::Type<DefaultSceneStarter>& type) {
  type.Base<CommonStarter>().Field("deferredActivates", &DefaultSceneStarter::deferredActivates);
}

void DefaultSceneStarter::OnCreate() {
  Starter::OnCreate();
  WindowManager::TryInitialize();
  // Switched on last, after the calls that set up GameState and the window manager; empty
  // references are skipped.
  for (const auto& object : deferredActivates)
    if (object) object->SetActive(true);
}

}  // namespace Corvane
