/*
 * Brings up the level display over the hotel's main scene and keeps pictures of it for the eye;
 * neither test body states an expectation of its own. The fixture builds the game state, loads the
 * scene and sets the display under a camera of its own. A test then fills in a level and hands it
 * to Prepare, which must come before the frames and shots that follow, because it replaces the
 * level's settings and announces the level.
 */
#include "core/configuration/confs_controller.h"
#include "core/state/game_state.h"
#include "core/state/pause_controller.h"
#include "engine/draw/renderer.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "level/objectives/objectives_controller.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"
#include "ui/level_windows/objectives_window.h"
#include "ui/stage/obj_widget.h"
#include "ui/stage/score_obj_widget.h"
#include "ui/stage/stage_timer.h"
#include "ui/stage/stage_ui.h"
#include "ui/stage/timer.h"
#include "ui/windows/window_manager.h"

namespace Corvane {
namespace {

/// The game's own display over its own hotel.
class Stage : public engine::EngineTest {
 protected:
  Stage()
      : EngineTest(HOTEL_CONTENT),
        state({{"confs", [](GameState& owner) { return std::make_shared<ConfsController>(owner); }},
               {"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }},
               {"objectives", [](GameState& owner) { return std::make_shared<ObjectivesController>(owner); }}}) {
    RegisterGameTypes(engine->types);
    state.Reload();
    const auto load = engine->scenes.LoadAlone("Seaside_Main");
    while (!load->Done()) Frames(1);
    engine::Camera& camera = engine::SceneObject::Make("UICamera").Add<engine::Camera>();
    camera.cullingMask = 0;
    camera.clears = false;
    // The copy is inactive, so both cameras are in place before its components are switched on.
    engine::SceneObject& display = engine->assets.Load<engine::Template>("hud/stage")->CopyInactive();
    display.Get<engine::Canvas>()->worldCamera = camera;
    display.Get<StageUI>()->UICamera = camera;
    engine::SceneObject::Make("UICanvas").Add<engine::Canvas>().sortingOrder = 10;
  }

  // Overwrites the settings of the current level in place. The objectives are reloaded after that,
  // so that they are built from the new settings, and the event goes out last, when its listeners
  // can find both ready.
  void Prepare(const LevelInfo& level) {
    *ConfsController::Instance()->FindLevelInfo(LevelId()) = level;
    ObjectivesController::Reload();
    StageUI::Instance()->Show(false);
    EventManager::Fire(Level_Prepare{});
  }

  GameState state;
};

TEST_F(Stage, Window) {
  LevelInfo level;
  level.scores.goldGoal = 280;
  level.timeLimit = 110;
  level.guests = 6;
  level.noTrash = level.noExpire = true;
  Prepare(level);
  bool closed = false;
  WindowManager::ShowWindow<ObjectivesWindow>([&](ObjectivesWindow& w) { w.Show([&] { closed = true; }); });
  Frames(80);
  engine::KeepPicture(engine->renderer.Shot(), "goals-1");
  int i = 0;
  // Runs until the window reports that it closed, for at most 599 frames. The printed number is
  // 600 if it stayed open.
  while (!closed && ++i < 600) {
    Frames(1);
    // Together with the 80 frames above, this is the 259th frame since the window was shown.
    if (i == 179) engine::KeepPicture(engine->renderer.Shot(), "goals-2");
  }
  printf("closed after %d\n", i);
  Frames(30);
  engine::KeepPicture(engine->renderer.Shot(), "goals-3");
}

TEST_F(Stage, Look) {
  LevelInfo level;
  level.scores.goldGoal = 280;
  level.timeLimit = 110;
  level.guests = 6;
  level.noTrash = level.noExpire = true;
  level.custom = {"Build", 2};
  Prepare(level);
  Frames(60);
  for (auto* widget : engine->scenes.All<ObjWidget>()) widget->ShowIcon();
  Timer::Show(*engine->scenes.FindObject("Lobby/Desk"), 4);
  Frames(90);
  engine::KeepPicture(engine->renderer.Shot(), "stage");
}

}  // namespace
}  // namespace Corvane
