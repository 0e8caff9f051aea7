/*
 * Drives windows through their whole life by running engine frames: asked for, loaded from a
 * template, animated in, covered, hidden and shown again from the cache. The fixture supplies the
 * templates, a canvas object and a pause controller; the tests then ask the WindowManager for
 * windows and look at the top one, at objects in the scene and at the clock. Frame counts matter,
 * since many checks fall in the middle of an animation.
 */
#include "windows/window_manager.h"

#include "configuration/feature_decision.h"
#include "engine/base/services.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "windows/pause_controller.h"

namespace Corvane {
namespace {

// Three of the game's windows, with nothing in them.
class PauseWindow : public engine::Component {};
class ShopWindow : public engine::Component {};
class SettingsWindow : public engine::Component {};

class Windows : public engine::EngineTest {
 protected:
  Windows() : state({{"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }}}) {
    // Creates the PauseController, which has to exist before a window with pauseEnabled is shown.
    state.Reload();
    // The templates below name these classes as elements, so their types are registered first.
    engine->types.Add<WindowController>();
    engine->types.Add<WindowBackground>();
    engine->types.Add<PauseWindow>();
    engine->types.Add<ShopWindow>();
    engine->types.Add<SettingsWindow>();
    File("windows/PauseWindow.xml", R"(<object name="pause" rect="center 0 0 400 300">
      <WindowController type="PauseWindow" pauseEnabled="true"/><PauseWindow/></object>)");
    File("windows/ShopWindow.xml", R"(<object name="shop" rect="center 0 0 400 300">
      <WindowController type="ShopWindow" backgroundHide="true"/><ShopWindow/></object>)");
    File("windows/SettingsWindow.xml", R"(<object name="settings" rect="center 0 0 400 300">
      <WindowController type="SettingsWindow"/><SettingsWindow/></object>)");
    File("windows/BlackScreen.xml", R"(<object name="dim" rect="fill"><WindowBackground/></object>)");
    SceneObject::Make("UICanvas").Add<engine::Rectangle>();
  }
  using SceneObject = engine::SceneObject;

  WindowController* Top() { return WindowManager::Instance().CurrentWindow(); }
  WindowController* Find(const char* name) {
    // Hidden windows stay in the scene as inactive objects, so they have to be included. Null
    // means that the window was never loaded or has been destroyed.
    SceneObject* object = engine->scenes.FindObject(name, engine::Inactive::Include);
    return object ? object->Get<WindowController>() : nullptr;
  }
  bool Paused() { return engine->clock.Scale() == 0; }

  GameState state;
};

TEST_F(Windows, ComeAndGoWithTheirAnimations) {
  WindowManager::ShowWindow<PauseWindow>();
  WindowManager::ShowWindow<ShopWindow>();  // While the other one is being loaded.
  // The pause begins with the request, before a frame has run and before there is a window.
  EXPECT_TRUE(Paused());
  Frames(2);
  ASSERT_NE(Top(), nullptr);
  WindowController& pause = *Top();
  EXPECT_EQ(pause.State(), WindowState::Appear);
  // Showing a window that is already on its way in is refused.
  EXPECT_FALSE(pause.Show(false));
  Frames(15);
  EXPECT_EQ(pause.State(), WindowState::Shown);
  EXPECT_TRUE(Paused());
  // The second request was dropped, not queued, because the first was still loading.
  EXPECT_EQ(Find("shop"), nullptr);
  pause.Hide();
  // Hide takes the window off the top at once, while its animation and the pause go on until it is
  // Hidden.
  EXPECT_EQ(Top(), nullptr);
  EXPECT_EQ(pause.State(), WindowState::Disapper);
  Frames(26);
  EXPECT_EQ(pause.State(), WindowState::Hidden);
  EXPECT_FALSE(pause.Object().Active());
  EXPECT_FALSE(Paused());
  WindowManager::ShowWindow<PauseWindow>();
  EXPECT_EQ(Top(), &pause) << "at once, from the cache";
}

TEST_F(Windows, KeepTheirOrder) {
  WindowManager::ShowWindow<PauseWindow>();
  Frames(20);
  WindowManager::ShowWindow<ShopWindow>();
  Frames(20);
  WindowController &pause = *Find("pause"), &shop = *Top();
  EXPECT_EQ(&shop, Find("shop"));
  EXPECT_FLOAT_EQ(pause.Get<engine::CanvasGroup>()->alpha, 1) << "a shop leaves the window beneath in sight";
  // The dark background sits directly beneath the top window, so it covers the windows below but
  // not the shop.
  EXPECT_EQ(engine->scenes.FindObject("dim")->SiblingIndex() + 1, shop.Object().SiblingIndex());
  // The complaint does not stop a forced hide: nothing later names the pause window, yet no window
  // is left at the end.
  pause.Hide(true);
  EXPECT_EQ(Top(), &shop);
  EXPECT_NE(TakeComplaints().find("Try to hide non-top window (pause instead of shop)."), std::string::npos);
  // Works on the shop because its template sets backgroundHide.
  WindowManager::Instance().TryToHideByBackgroundClick();
  Frames(30);
  EXPECT_FALSE(WindowManager::Instance().HasWindows());
  EXPECT_EQ(engine->scenes.FindObject("dim"), nullptr);
  EXPECT_FALSE(Paused());
}

TEST_F(Windows, ComeBackIntoSightWhenWhatCoveredThemHasGone) {
  WindowManager::ShowWindow<PauseWindow>();
  Frames(40);
  WindowManager::ShowWindow<ShopWindow>();
  Frames(40);
  WindowManager::ShowWindow<SettingsWindow>();
  Frames(40);
  const auto alpha = [&](const char* name) { return Find(name)->Get<engine::CanvasGroup>()->alpha; };
  // The settings window puts both windows beneath it out of sight, unlike the shop, which left the
  // pause window visible.
  EXPECT_EQ(alpha("pause"), 0);
  EXPECT_EQ(alpha("shop"), 0);
  Find("settings")->Hide();
  Frames(40);
  EXPECT_EQ(alpha("pause"), 1) << "the shop covers only a part of it";
  EXPECT_EQ(alpha("shop"), 1);
}

TEST_F(Windows, ForgetATapThatAForcedEndOvertook) {
  WindowManager::ShowWindow<ShopWindow>();
  Frames(3);
  // The wish to close is stored while the window comes in. The forced hide ends that showing
  // first, and the cached window must not carry the wish into the next one.
  Top()->HideWhenShown();
  Top()->Hide(true);
  WindowManager::ShowWindow<ShopWindow>();
  Frames(40);
  ASSERT_NE(Top(), nullptr);
  EXPECT_TRUE(Top()->IsVisible());
}

TEST_F(Windows, ARoutineWaitsForItsWindowToClose) {
  WindowManager::ShowWindow<PauseWindow>();
  // Unlike ShowWindow, the routine waits while another window is loading, then opens its own and
  // runs on until that one is closed.
  engine::RoutineHandle shown = engine->routines.Start(WindowManager::ShowWindowRoutine<ShopWindow>());
  Frames(40);
  EXPECT_EQ(Top(), Find("shop")) << "after its turn had come";
  EXPECT_TRUE(shown.Running());
  Find("shop")->Hide();
  Frames(40);
  EXPECT_FALSE(shown.Running());
}

TEST_F(Windows, AnswerToATapOnTheirWayInAndComeBackToTheirPlace) {
  // Replaces the fixture's template before the first request, so that the window moves and has a
  // place other than the centre to return to.
  File("windows/ShopWindow.xml", R"(<object name="shop" rect="center 10 20 400 300">
    <WindowController type="ShopWindow" startAnim="FromTop" endAnim="ToTop" backgroundHide="true"/><ShopWindow/></object>)");
  // The second round takes the window from the cache, where a position left over from the first
  // exit would show.
  for (int times = 0; times < 2; ++times) {
    WindowManager::ShowWindow<ShopWindow>();
    Frames(5);
    WindowController& shop = *Find("shop");
    shop.HideWhenShown();
    // HideWhenShown does not cut the entry short; the window closes by itself once it has arrived.
    EXPECT_EQ(shop.State(), WindowState::Appear);
    Frames(60);
    EXPECT_EQ(shop.State(), WindowState::Hidden);
  }
  WindowManager::ShowWindow<ShopWindow>();
  Frames(10);
  // Visible comes before arrived: after ten frames the window can be seen but still ignores a tap
  // on the background, while HideWhenShown in the same phase is remembered.
  EXPECT_TRUE(Top()->IsVisible());
  WindowManager::Instance().TryToHideByBackgroundClick();
  Frames(60);
  ASSERT_NE(Top(), nullptr) << "a tap beside it was meant for a button that still moved";
  // The place is the one from the template's rect, after three entries and two exits through the
  // top.
  EXPECT_EQ(Top()->Object().InterfaceRectangle()->AnchoredPosition(), engine::Vec2(10, 20));
  EXPECT_TRUE(Top()->IsVisible());
}

TEST_F(Windows, ADoubleTapReachesNothingBelowTheWindowThatItCloses) {
  struct Ear : engine::Component {
    // Components need a Describe; this one has no attributes to declare.
    static void Describe(engine::Type<Ear>&) {}
    void Hear() { ++taps; }
    int taps = 0;
  };
  File("windows/ShopWindow.xml", R"(<object name="shop" rect="center 0 0 400 300">
    <WindowController type="ShopWindow" hideButton="Close" endAnim="ToTop"/><ShopWindow/>
    <object name="Close" rect="fill"><HitArea/><Button/></object></object>)");
  // The same rectangle as the shop, so one tap position hits both buttons and the order of drawing
  // decides between them.
  File("below.xml", R"(<object name="below" rect="center 0 0 400 300"><HitArea/><Button/></object>)");
  SceneObject& canvas = *engine->scenes.FindObject("UICanvas");
  // The fixture's canvas object has just a rectangle, which is enough for tests that send no taps.
  canvas.Add<engine::Canvas>();
  Ear& ear = SceneObject::Make("Ear").Add<Ear>();
  // Copied before the shop is opened, so it lies beneath it.
  engine->assets.Load<engine::Template>("below")->Copy(&canvas).Get<engine::Button>()->click.Add(&ear, &Ear::Hear);
  // Press and release go into separate frames, as a real tap would. The position is the middle of
  // a 1920 × 1080 screen, inside both buttons.
  const auto tap = [this] {
    for (auto kind : {engine::InputEvent::Kind::Press, engine::InputEvent::Kind::Release}) {
      engine->input.Add({.kind = kind, .position = {960, 540}});
      Frames(1);
    }
  };
  WindowManager::ShowWindow<ShopWindow>();
  Frames(40);
  tap();
  ASSERT_EQ(Top(), nullptr);
  // The shop is no longer the top window but is still moving out, and must go on catching taps
  // until it has left.
  Frames(16);
  tap();
  EXPECT_EQ(ear.taps, 0);
  Frames(16);
  tap();
  EXPECT_EQ(ear.taps, 1);
}

TEST_F(Windows, AreReadyAtOnceWhenTheSceneHasLoadedThem) {
  engine->types.Add<WindowsCache>();
  engine->types.Add<DecisionFeatureUnlocked>();
  // Without a configuration the feature counts as locked. This decision is then false and the
  // inverted one below true, so the shop is loaded with the scene and the settings window is not.
  File("unlocked.xml", "<DecisionFeatureUnlocked featureName='Shop'/>");
  File("locked.xml", "<DecisionFeatureUnlocked featureName='Shop' invertResult='true'/>");
  File("scenes/Hotel.xml", R"(<scene><object name="UICanvas" rect="fill"><WindowsCache><conditionalInitial>
    <window templatePath="windows/ShopWindow" decision="locked"/>
    <window templatePath="windows/SettingsWindow" decision="unlocked"/>
    <window templatePath="windows/BlackScreen"/></conditionalInitial></WindowsCache></object></scene>)");
  engine->scenes.LoadAlone("Hotel");
  Frames(5);
  // The window that was turned down does not hold the progress below 1.
  EXPECT_EQ(WindowManager::Instance().LoadingProgress(), 1);
  EXPECT_EQ(Find("settings"), nullptr) << "nothing is unlocked without a configuration";
  WindowManager::ShowWindow<ShopWindow>();
  WindowManager::ShowWindow<ShopWindow>();
  // No frame has run since the request, so the window came from the cache.
  ASSERT_EQ(Top(), Find("shop"));
  Frames(20);
  Top()->Hide();
  // Three frames leave the shop in the middle of its exit when it is asked for again.
  Frames(3);
  WindowManager::ShowWindow<ShopWindow>();
  Frames(20);
  EXPECT_TRUE(Find("shop")->IsVisible()) << "asked for again while it was going";
  EXPECT_EQ(engine->scenes.All<ShopWindow>(engine::Inactive::Include).size(), 1u) << "also for two taps at once";
  EXPECT_TRUE(WindowManager::Instance().SomeWindowsAreOpen());
}

TEST_F(Windows, GiveWayToAnotherWhenTheirSetUpFails) {
  WindowManager::ShowWindow<PauseWindow>([](PauseWindow& pause) {
    // The set-up closes its own window, asks for another and then fails. The new request must
    // survive, and the pause that came with the first window must end.
    pause.Get<WindowController>()->Kill();
    WindowManager::ShowWindow<ShopWindow>();
    throw std::runtime_error("no offer");
  });
  Frames(3);
  EXPECT_EQ(Top(), Find("shop"));
  EXPECT_FALSE(Paused());
  EXPECT_NE(TakeComplaints().find("no offer"), std::string::npos);
  engine::RoutineHandle shown = engine->routines.Start(
      WindowManager::ShowWindowRoutine<PauseWindow>([](PauseWindow&) { throw std::runtime_error("no pause"); }));
  Frames(5);
  // The routine ends although its window never opened, so a caller waiting on it goes on.
  EXPECT_FALSE(shown.Running()) << "nobody waits for what does not come";
  EXPECT_EQ(Find("pause"), nullptr) << "and nothing lies on the screen that cannot be closed";
  TakeComplaints();
}

TEST_F(Windows, HammeringLeavesNothingBehind) {
  // Random requests, hides and waits of varying length meet the windows in many states: loading,
  // coming in, shown and going out.
  for (int i = 0; i < 300; ++i) {
    // An open window covers the buttons, one that is on its way in or out does not yet.
    for (int tap = 0; tap < 2 && !WindowManager::Instance().SomeWindowsAreOpen(); ++tap)
      engine->random.Chance() ? WindowManager::ShowWindow<PauseWindow>() : WindowManager::ShowWindow<ShopWindow>();
    // Hide empties the top at once, so a second one happens just when another window lies beneath.
    for (int tap = 0; tap < 2 && Top(); ++tap) Top()->Hide();
    Frames(engine->random.Range(0, 12));
  }
  // A request from the last round may still be loading; these frames let it arrive so that it can
  // be closed.
  Frames(40);
  if (Top()) Top()->Hide();
  Frames(40);
  EXPECT_FALSE(WindowManager::Instance().HasWindows());
  EXPECT_FALSE(Paused());
  // One pause window and one shop at most, however often they were asked for.
  EXPECT_LE(engine->scenes.All<WindowController>(engine::Inactive::Include).size(), 2u) << "each is used again";
  // A last request shows that the manager is not stuck in a state that refuses windows.
  WindowManager::ShowWindow<PauseWindow>();
  Frames(40);
  EXPECT_EQ(Top(), Find("pause"));
}

}  // namespace
}  // namespace Corvane
