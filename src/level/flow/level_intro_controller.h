#pragma once

#include "engine/scene/scene_singleton.h"
#include "engine/time/routine.h"
#include "level/windows/enter_name_window.h"
#include "windows/window_manager.h"

namespace Corvane {

/// Opens a level: shows its goals, then play begins, and what is new in the hotel appears.
class LevelIntroController : public engine::SceneSingleton<LevelIntroController> {
 public:
  enum class SceneType {
    NormalLevel,
    NoDirectorInstantTest  ///< For trying the hotel out: nothing but the camera is set, and play begins at once.
  };

  static void Describe(engine::Type<LevelIntroController>& type) {
    type.Field("sceneType", &LevelIntroController::sceneType);
  }
  static bool IsInstantTest() { return Instance() && Instance()->sceneType == SceneType::NoDirectorInstantTest; }

  void StartScene();
  void OnStart() override;

 private:
  engine::Routine TellGoals();
  void Begin();
  /// Puts the camera where its behaviour would have moved it.
  static void PlaceCamera();

  SceneType sceneType = SceneType::NormalLevel;
};

/// Ends a scene that tells a story between levels.
class CutsceneController : public engine::SceneSingleton<CutsceneController> {
 public:
  static void Describe(engine::Type<CutsceneController>& type) {
    type.Call("End", &CutsceneController::End).Call("CallEnterName", &CutsceneController::CallEnterName);
  }

  void End();
  void CallEnterName() { WindowManager::ShowWindow<EnterNameWindow>(); }

 private:
  bool endOnce = false;
};

}  // namespace Corvane
