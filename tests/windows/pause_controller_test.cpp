/*
 * Checks that a pause lasts as long as somebody holds it, by the clock's scale and by the events
 * sent.
 */
#include "windows/pause_controller.h"

#include "events/event_manager.h"
#include "events/system_events.h"
#include "save/game_state.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

class Pauses : public engine::EngineTest {
 protected:
  Pauses() { EventManager::Subscribe(this, &Pauses::OnPaused); }
  // Runs before the members go, so an event sent while state is destroyed cannot write to told,
  // which is destroyed first.
  ~Pauses() override { EventManager::Drop(this); }
  void OnPaused(const Game_Paused& event) { told += event.isPaused ? "stop " : "go "; }

  GameState state{{{"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }}}};
  std::string told;
  // Just their addresses count, as two different holders.
  int window = 0, loader = 0;
};

TEST_F(Pauses, LastUntilTheLastHolderLetsGo) {
  state.Reload();
  PauseController& pause = *PauseController::Instance();
  pause.PauseBy(&window);
  pause.PauseBy(&window);
  pause.PauseBy(&loader);
  EXPECT_EQ(engine->clock.Scale(), 0);
  pause.UnpauseBy(&window);
  EXPECT_TRUE(pause.IsPaused());
  EXPECT_EQ(engine->clock.Scale(), 0);
  pause.UnpauseBy(&loader);
  // Letting go twice sends no second "go", just as holding twice above needed one release.
  pause.UnpauseBy(&loader);
  EXPECT_EQ(engine->clock.Scale(), 1);
  pause.PauseBy(&window);
  pause.UnpauseAll();
  pause.PauseBy(&window);
  // Replaces the controller while the window still holds it, so pause is not used from here on.
  state.Reload();
  EXPECT_EQ(engine->clock.Scale(), 1) << "nobody is left who could let go";
  EXPECT_EQ(told, "stop go stop go stop go ");
}

}  // namespace
}  // namespace Corvane
