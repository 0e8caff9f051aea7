/*
 * Leads the player from a scene's opening into play, and out of a cutscene into the next scene. A
 * normal level goes from StartScene through the goals window to Begin, which starts the level; an
 * instant test skips the window and sets the camera directly.
 */
#include "level/flow/level_intro_controller.h"

#include "configuration/confs_controller.h"
#include "engine/animation/clip_player.h"
#include "engine/tree/behavior_tree.h"
#include "hotel/camera/bounded_camera.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "level/tree/camera_tasks.h"
#include "level/windows/objectives_window.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_controller_old.h"
#include "upgrades/upgrade_animation_manager.h"
#include "windows/loading/scenes_loading_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

void LevelIntroController::OnStart() {
  if (IsInstantTest() && !GameController::Instance()) LevelController::Instance()->BeginLevel();
}

void LevelIntroController::StartScene() {
  if (IsInstantTest()) {
    PlaceCamera();
    return LevelController::Instance()->BeginLevel();
  }
  Start(TellGoals());
}

engine::Routine LevelIntroController::TellGoals() {
  const engine::Ref<LevelIntroController> self = this;
  // Shared because the window's callback keeps its own hold on the flag, while the routine reads
  // it afterwards to avoid beginning twice.
  const auto told = std::make_shared<bool>(false);
  co_await WindowManager::ShowWindowRoutine<ObjectivesWindow>([self, told](ObjectivesWindow& window) {
    window.Show([self, told] {
      *told = true;
      if (self) self->Begin();
    });
  });
  // A player whom the window failed is not left between the menu and the level.
  if (!*told) Begin();
}

void LevelIntroController::Begin() {
  // What is new appears while the first guest is on the way to the desk.
  if (auto* reveal = UpgradeAnimationManager::Instance()) reveal->StartReveal();
  LevelController::Instance()->BeginLevel();
}

void LevelIntroController::PlaceCamera() {
  BoundedCamera* camera = BoundedCamera::Instance();
  engine::BehaviorTree* tree = camera ? camera->Get<engine::BehaviorTree>() : nullptr;
  if (!tree) return;
  // The tree is switched off so that it does not go on moving the camera placed here.
  tree->SetEnabled(false);
  const auto lengths = tree->Tasks<GetClipLength>();
  if (!lengths.empty()) lengths.back()->ShowEnd();
  const auto views = tree->Tasks<SetCamera>();
  if (views.empty()) return;
  // The index is held to the last view: with three views, 3 becomes 2. The check for an empty list
  // must come first, as size() - 1 would wrap around.
  const size_t wanted = tree->Variables().Read<bool>("smallHouse") ? 2 : 3;
  camera->SetBounds(views[std::min(wanted, views.size() - 1)]->Finish());
}

void CutsceneController::End() {
  // Later calls return here, so the event is sent and the scene loaded once.
  if (std::exchange(endOnce, true)) return;
  const LevelInfo* level = ConfsController::Instance()->FindLevelInfo(ProgressController::Instance()->LevelId());
  const std::string scene = engine::Scenes::Get().Active().Name();
  AnalyticsControllerOld::CustomEvent("CutsceneEnd", {{"cutscene_name", scene}});
  // The level follows only if this scene is its intro; an unknown level or another scene leads to
  // the main menu.
  ScenesLoadingController::Instance()->LoadSceneByTemplate(level && level->introScene == scene ? level->sceneName
                                                                                               : "MainMenu");
}

}  // namespace Corvane
