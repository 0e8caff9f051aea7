/*
 * Drives the real start menu with simulated taps and back presses: text fit, lasting settings,
 * restarts and random hammering. The tests find objects by their path in the scene and let frames
 * pass between steps, since windows open and close over time. Complaints collected by the engine
 * count as failures where a test reads them at its end.
 */
#include "boosters/tokens_info_window.h"
#include "engine/ui/button.h"
#include "level/windows/enter_name_window.h"
#include "menu/prompts/prompt_windows.h"
#include "menu/quit_game_window.h"
#include "menu/settings/language_window.h"
#include "menu/settings/settings_controller.h"
#include "menu/settings/settings_window.h"
#include "menu/settings/sound_switches.h"
#include "rewards/compensation/compensation_window.h"
#include "services/logs/logs_controller.h"
#include "sound/sound_manager.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "windows/loading/interface_blocker.h"
#include "windows/loading/loading_screen.h"
#include "windows/notices/last_level_window.h"
#include "windows/notices/new_update_window.h"
#include "windows/notices/no_internet_window.h"
#include "windows/notices/save_failed_window.h"
#include "windows/notices/save_lost_window.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

using engine::InputEvent;

class StartMenuTest : public RealGameTest {
 protected:
  StartMenuTest() {
    // A fixed seed makes the random taps the same in each run; the frames after it let the menu
    // come up.
    engine->random.Seed(7);
    Frames(60);
  }

  /// As fast as a finger can, wherever the object is just now.
  void Tap(const engine::SceneObject& object) {
    // Taken once, so press and release hit the same spot even if the object moves in the frame
    // that may pass between them.
    const engine::Vec2 place = object.InterfaceRectangle()->WorldBounds().Center();
    engine->input.Add({.kind = InputEvent::Kind::Press, .position = place});
    if (engine->random.Chance()) Frames(1);
    engine->input.Add({.kind = InputEvent::Kind::Release, .position = place});
  }
  void Tap(const char* name) {
    engine::SceneObject* object = engine->scenes.FindObject(name);
    // A failed assertion leaves only this helper; the calling test goes on.
    ASSERT_NE(object, nullptr) << name;
    Tap(*object);
    Frames(1);
  }
  void PressBack() {
    engine->input.Add({.kind = InputEvent::Kind::KeyDown, .key = engine::Key::Escape});
    engine->input.Add({.kind = InputEvent::Kind::KeyUp, .key = engine::Key::Escape});
  }
};

TEST_F(StartMenuTest, TextsFitInEveryLanguageAndWindow) {
  const auto look = [this](const std::string& window) { engine::ExpectTextsFit(*engine, window); };
  // This window is already in the scene but switched off, so the search must include inactive
  // objects, and it is switched on by hand instead of being shown by the window manager.
  engine::SceneObject* agreement = engine->scenes.FindObject("AgreementWindow", engine::Inactive::Include);
  agreement->SetActive(true);
  look("AgreementWindow");
  agreement->SetActive(false);
  // The null pointer only carries the window's type, from which the template parameter is deduced;
  // it is never followed. The type's name also serves as the name of the object to look at.
  const auto show = [&]<class Window>(const Window*) {
    WindowManager::ShowWindow<Window>();
    Frames(60);
    ASSERT_NE(engine->scenes.First<Window>(), nullptr);
    look(engine::TypeOf<Window>().name);
  };
  show((QuitGameWindow*)nullptr);
  show((SettingsWindow*)nullptr);
  show((LanguageWindow*)nullptr);
  show((NoInternetWindow*)nullptr);
  show((SaveFailedWindow*)nullptr);
  show((SaveLostWindow*)nullptr);
  show((NewUpdateWindow*)nullptr);
  show((CompensationWindow*)nullptr);
  show((EnterNameWindow*)nullptr);
  show((LastLevelWindow*)nullptr);
  show((RateUsWindow*)nullptr);
  show((TokensInfoWindow*)nullptr);
  show((VoteUsWindow*)nullptr);
}

TEST_F(StartMenuTest, TheSettingsLast) {
  engine->localization.SetLanguage("en");
  Tap("StartMenu/Switches/Settings/Button");
  Frames(60);
  Tap("SettingsWindow/Content/Music");
  Tap("SettingsWindow/Content/Language");
  Frames(60);
  const engine::SceneObject* list = engine->scenes.FindObject("LanguageWindow/Content/List/View/Content");
  Tap(*list->Children()[1]);
  Frames(2);
  EXPECT_FALSE(engine->services.Find<SettingsController>().MusicOn());
  EXPECT_EQ(engine->scenes.FindObject("SettingsWindow/Content/Language/Code/Text")->Get<engine::Text>()->Shown(), "de");
  // The chosen language is checked and cannot be tapped again; the others are the reverse.
  for (const auto& button : list->Children()) {
    const bool chosen = button->Name() == "German";
    EXPECT_EQ(button->Find("Check")->ActiveSelf(), chosen) << button->Name();
    EXPECT_EQ(button->Get<engine::Button>()->interactable, !chosen) << button->Name();
  }
  // Loading anew must bring back the stored choice, not the default.
  engine->localization.Load();
  EXPECT_EQ(engine->localization.Current().code, "de") << "in the next run, too";
}

TEST_F(StartMenuTest, OnlyTestersHaveCheats) {
  engine->services.Find<SettingsController>().SetCheats(true);
  Tap("StartMenu/Switches/Settings/Button");
  Frames(60);
  EXPECT_FALSE(engine->services.Find<SettingsController>().Cheats());
  EXPECT_EQ(engine->scenes.FindObject("SettingsWindow/Cheats"), nullptr);
}

template <class... Lasting>
static std::vector<size_t> Counts() {
  // Expands to one count per type, in the order of the template arguments, with inactive objects
  // included.
  return {engine::Scenes::Get().All<Lasting>(engine::Inactive::Include).size()...};
}

TEST_F(StartMenuTest, ComesUpAgainAfterARestart) {
  Tap("SoundButton");
  for (int times = 0; times < 2; ++times) {
    engine->scenes.LoadAlone("RestartScene");
    // Runs at least 11 frames, even if the entry point is found at once, and gives up after 120.
    for (int i = 0; i < 120 && !(engine->scenes.Find("EntryPoint") && i > 10); ++i) Frames(1);
    Frames(90);
    ASSERT_NE(engine->scenes.FindObject("StartMenu"), nullptr);
    EXPECT_FALSE(engine->scenes.First<SoundButton>()->IsOn());
  }
  // Two restarts must leave exactly one of each of these, so a second copy that outlives its scene
  // shows up here.
  EXPECT_EQ((Counts<LoadingScreen, InterfaceBlocker, LogsController, SoundManager>()), std::vector<size_t>(4, 1));
  Tap("SoundButton");
  EXPECT_TRUE(engine->services.Find<SettingsController>().SoundsOn());
  EXPECT_EQ(TakeComplaints(), "");
}

TEST_F(StartMenuTest, SurvivesHammering) {
  ASSERT_NE(engine->scenes.FindObject("StartMenu"), nullptr);
  for (int i = 0; i < 700; ++i) {
    std::vector<engine::Button*> buttons = engine->scenes.All<engine::Button>();
    // Tapping needs a rectangle to aim at, and the play button would lead out of the menu before
    // the hammering is over.
    std::erase_if(buttons, [](engine::Button* button) {
      return !button->Object().InterfaceRectangle() || button->Object().Name() == "PlayButton";
    });
    // The upper bound is exclusive, which keeps the index inside the list. By the same rule the
    // lines below give 1 to 3 taps, and a back press in 3 of 10 rounds.
    const engine::Button& button = *buttons[size_t(engine->random.Range(0, int(buttons.size())))];
    for (int taps = engine->random.Range(1, 4); taps > 0; --taps) Tap(button.Object());
    if (engine->random.Range(0, 10) < 3) PressBack();
    Frames(engine->random.Range(0, 14));
  }
  Frames(60);
  // The hammering may stop with a window open. Each is looked up first because `Tap` fails on a
  // missing name, and the language window is closed before the settings it is opened from.
  for (const char* way : {"QuitGameWindow/Content/ReturnButton", "LanguageWindow/XButton", "SettingsWindow/XButton"}) {
    if (engine->scenes.FindObject(way)) Tap(way);
    Frames(60);
  }
  EXPECT_FALSE(WindowManager::Instance().HasWindows());
  EXPECT_EQ(engine->scenes.FindObject("QuitGameWindow"), nullptr);
  EXPECT_EQ(engine->scenes.FindObject("BlackScreen"), nullptr);
  EXPECT_EQ(engine->clock.Scale(), 1);
  EXPECT_EQ(TakeComplaints(), "");

  Tap("PlayButton");
  // The second tap comes one frame after the first and must not disturb the start of the game.
  Tap("PlayButton");
  for (int i = 0; i < 60 && !engine->scenes.Find("GameScene"); ++i) Frames(1);
  EXPECT_NE(engine->scenes.Find("GameScene"), nullptr);
}

}  // namespace
}  // namespace Corvane
