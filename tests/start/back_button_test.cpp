/*
 * Checks what the back key does: close the top window if it allows that, and otherwise ask whether
 * to leave the game. Key events go into the engine's input, the back button controller acts on
 * their release, and the tests look at the window manager afterwards. Windows are small templates
 * written for each case. Where a main menu exists, it decides about the question instead.
 */
#include "game_types.h"
#include "menu/main_menu_controller.h"
#include "menu/quit_game_window.h"
#include "start/back_button_controller.h"
#include "start/common_starter.h"
#include "support/engine_test.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

using engine::InputEvent;

/// The content of a window that wants to decide alone, and has nothing to say.
class Stubborn : public engine::Component, public ICommandCreatorHolder {
 public:
  ICommandCreator* CommandCreator() override { return nullptr; }
};

class BackKey : public engine::EngineTest {
 protected:
  BackKey()
      : state({{"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }},
               {"back_button", [](GameState& owner) { return std::make_shared<BackButtonController>(owner); }}}) {
    // The types have to be known before the templates that name them are loaded.
    RegisterGameTypes(engine->types);
    engine->types.Add<Stubborn>();
    state.Reload();
    File("windows/QuitGameWindow.xml", R"(<object name="quit" rect="center 0 0 400 300">
      <QuitGameWindow type="QuitGameWindow" quitButton="yes" returnButton="no" backgroundHide="true"/>
      <object name="yes"><Button/></object><object name="no"><Button/></object></object>)");
    // The canvas and the starter stand in for what a loaded scene would bring.
    engine::SceneObject::Make("UICanvas").Add<engine::Rectangle>();
    engine::SceneObject::Make("starter").Add<DefaultSceneStarter>();
    Frames(1);
  }

  // A whole stroke. Down and up lie in different frames, and the 30 after them leave time for
  // windows to open or close.
  void Press() {
    engine->input.Add({.kind = InputEvent::Kind::KeyDown, .key = engine::Key::Escape});
    Frames(1);
    engine->input.Add({.kind = InputEvent::Kind::KeyUp, .key = engine::Key::Escape});
    Frames(30);
  }
  bool Asks() {
    // No window at all counts as no question.
    WindowController* top = WindowManager::Instance().CurrentWindow();
    return top && top->Type == WindowType::QuitGameWindow;
  }

  GameState state;
};

TEST_F(BackKey, ClosesTheTopWindowInTheWayThatItAllows) {
  struct {
    const char *what, *settings, *button;
    // Just the last case sets this, so the others can leave it out.
    bool closes, decides = false;
  } const cases[] = {
      {"by its button", "hideButton='x'", "<Button/>", true},
      {"beside it", "backgroundHide='true'", "<Button/>", true},
      {"beside it, since the button is off", "hideButton='x' backgroundHide='true'", "<Button interactable='false'/>",
       true},
      {"not, since the button is off", "hideButton='x'", "<Button interactable='false'/>", false},
      {"not, since its content decides", "hideButton='x'", "<Button/>", false, true},
  };
  // Either way out is enough. A button that is off does not hinder closing by the background, but
  // with no background way the window stays. A linked holder of commands overrules even a working
  // button.
  for (const auto& [what, settings, button, closes, decides] : cases) {
    const std::string path = std::string("windows/") + what;
    File(path + ".xml", std::string("<object name='window' rect='fill'><Stubborn/>") +
                            "<WindowController type='WIPWindow' startAnim='NoAnim' endAnim='NoAnim' " + settings +
                            "/><object name='x'>" + button + "</object></object>");
    auto& window = *engine->assets.Load<engine::Template>(path)->Copy().Get<WindowController>();
    // Linked before the window is shown and the key is pressed, or the window would close by its
    // button.
    if (decides) window.LinkedComponent = window.Get<Stubborn>();
    window.Show();
    Frames(2);
    Press();
    EXPECT_EQ(window.State(), closes ? WindowState::Hidden : WindowState::Shown) << what;
    EXPECT_EQ(WindowManager::Instance().CurrentWindow(), closes ? nullptr : &window) << what;
    // Also closes those that stayed, so that the next case does not find an older window on top.
    window.Hide(true);
  }
}

TEST_F(BackKey, AsksWhetherToLeaveWhereNothingIsOpen) {
  // Down without up: the key is held for 30 frames.
  engine->input.Add({.kind = InputEvent::Kind::KeyDown, .key = engine::Key::Escape});
  Frames(30);
  EXPECT_FALSE(Asks()) << "not before it is released";
  Press();
  EXPECT_TRUE(Asks());
  EXPECT_FALSE(engine->application.Quitting());
  Press();
  EXPECT_FALSE(Asks()) << "the key that asked takes it back";
  EXPECT_FALSE(engine->application.Quitting());
}

TEST_F(BackKey, LeavesTheQuestionToTheMenuOverTheHotel) {
  auto& menu = engine::SceneObject::Make("menu").Add<MainMenuController>();
  // A menu that is there but switched off still keeps the question from being asked elsewhere.
  menu.Object().SetActive(false);
  Press();
  EXPECT_FALSE(Asks());
  menu.Object().SetActive(true);
  // The press is remembered while the menu is paused, and the question waits for the pause to end.
  menu.PauseActivities = true;
  Press();
  EXPECT_FALSE(Asks()) << "not yet";
  auto& other = engine::SceneObject::Make("other").Add<engine::Rectangle>().Object().Add<WindowController>();
  TakeComplaints();  // It is of no kind.
  // Opens while the question is still waiting. When the pause ends, the menu finds another window
  // and drops the question for good, so closing that window does not bring it back.
  other.Show();
  menu.PauseActivities = false;
  Frames(30);
  other.Hide(true);
  Frames(30);
  EXPECT_FALSE(Asks()) << "the player went on with something else";
  Press();
  EXPECT_TRUE(Asks());
}

}  // namespace
}  // namespace Corvane
