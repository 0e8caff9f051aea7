/*
 * Shows tutorial steps over a single green button, without a level, and checks where taps go, when
 * a step ends, and where the talker stands. Taps enter through the engine's input, and Ear counts
 * those that reach the button, so both sides of a tap can be seen. Steps are given some frames to
 * come in before a tap is meant to count. The last tests go through window sizes, anchors and
 * languages, and keep pictures.
 */
#include "tutor/tutor_screen.h"

#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game_types.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"
#include "support/texts_fit.h"
#include "windows/pause_controller.h"

namespace Corvane {
namespace {

using engine::Rectangle;
using engine::SceneObject;
using engine::Vec2;

// Listens to the button's click and counts, so that a tap passed on twice can be told from one
// passed on once.
struct Ear : engine::Component {
  static void Describe(engine::Type<Ear>&) {}
  void Hear() { ++taps; }
  int taps = 0;
};

/// The tutorial's screen over a button.
class Tutor : public engine::EngineTest {
 protected:
  // The state is given a pause controller as its only part, and the tests read from it whether the
  // game is paused. `ear` is already made when the body runs, as members are initialized first.
  Tutor()
      : EngineTest(HOTEL_CONTENT),
        state({{"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }}}) {
    RegisterGameTypes(engine->types);
    state.Reload();
    SceneObject& eye = SceneObject::Make("MainCamera");
    eye.tag = "MainCamera";
    eye.Add<engine::Camera>().background = {0.6f, 0.8f, 0.7f, 1};
    SceneObject& canvas = SceneObject::Make("Menu");
    canvas.Add<engine::Canvas>();
    button = &engine->assets.Load<engine::Template>("ui/button-green")->Copy(&canvas);
    button->InterfaceRectangle()->SetAnchoredPosition({500, -300});
    button->Get<engine::Button>()->click.Add(&ear, &Ear::Hear);
    screen = engine->assets.Load<engine::Template>("tutor/tutor-screen")->CopyInactive().Get<TutorScreen>();
  }
  // Each press and release gets a frame of its own; the 30 frames at the end give the screen time
  // to fade before it is looked at.
  void Tap(Vec2 point, int times = 1) {
    while (times-- > 0) {
      engine->input.Add({.kind = engine::InputEvent::Kind::Press, .position = point});
      engine->input.Add({.kind = engine::InputEvent::Kind::Release, .position = point});
      Frames(1);
    }
    Frames(30);
  }
  // Puts clicks and screen into one text: one click and a hidden screen give "tap, over", two
  // clicks would give "taps, over", and a darkened screen without a click gives "dark".
  std::string Happened() const {
    const std::string taps = ear.taps == 0 ? "" : ear.taps == 1 ? "tap, " : "taps, ";
    return taps + (screen->IsShown() ? screen->Get<engine::Animator>()->GetBool("Fade") ? "dark" : "bright" : "over");
  }

  GameState state;
  SceneObject* button = nullptr;
  TutorScreen* screen = nullptr;
  Ear& ear = SceneObject::Make("Ear").Add<Ear>();
};

TEST_F(Tutor, TapsGoWhereTheStepSays) {
  const Vec2 onHole = button->InterfaceRectangle()->WorldBounds().Center(), beside{900, 500};
  // What happens at a tap beside the hole, and then at one on it; "dark" is the screen, "tap" reaches the button.
  struct {
    const char* what;
    bool hole, fade, noFingers;
    const char *first, *second;
  } const cases[] = {
      {"bright", true, false, false, "dark", "tap, over"},
      {"dark", true, true, false, "dark", "tap, over"},
      {"only looking", true, true, true, "over", "over"},
      {"only a line", false, true, false, "over", "over"},
  };
  for (const auto& [what, hole, fade, noFingers, first, second] : cases) {
    // The second round leaves out the tap beside the hole. Where that tap already ends the step,
    // as in "only looking", this is the round that tests the tap on the button.
    for (bool tapsBeside : {true, false}) {
      ear.taps = 0;
      TutorStep step{.term = "Tutorials/TapToContinue", .fade = fade, .noFingers = noFingers};
      if (hole) step.targets = {{*button}};
      screen->Play(step);
      Frames(40);
      EXPECT_TRUE(PauseController::Instance()->IsPaused()) << what;
      if (tapsBeside) {
        Tap(beside);
        EXPECT_EQ(Happened(), first) << what;
      }
      if (screen->IsShown()) {
        // Tapped twice in a row, yet "tap, over" is expected: the button must hear only one of
        // them.
        Tap(onHole, 2);
        EXPECT_EQ(Happened(), second) << what;
      }
      EXPECT_FALSE(PauseController::Instance()->IsPaused()) << what;
    }
  }

  ear.taps = 0;
  // The hole is there, but without a finger even a double tap on it neither ends the step nor
  // reaches the button.
  screen->Play({.targets = {{.target = *button, .finger = false}}, .term = "Tutorials/TapToContinue"});
  Frames(40);
  Tap(onHole, 2);
  EXPECT_TRUE(screen->IsShown()) << "what is shown without a finger takes no taps";
  EXPECT_EQ(ear.taps, 0);

  screen->HideTutor();
  Frames(30);
  // Two holes for the same button: one on it with a finger, one 600 to its left without.
  screen->Play({.targets = {{*button}, {.target = *button, .offset = {-600, 0}, .finger = false}},
                .term = "Tutorials/TapToContinue"});
  Frames(40);
  Vec2 shown;
  // Each visit overwrites `shown`, so the middle of the last active proxy is what gets tapped.
  screen->Object().Each<TutorScreen::ClickProxy>(
      engine::Inactive::Skip, [&](const TutorScreen::ClickProxy& hole) { shown = hole.Area().Center(); });
  Tap(shown);
  EXPECT_EQ(Happened(), "tap, over") << "but who waits at what is to be tapped may be tapped as well";
}

TEST_F(Tutor, WhoeverTapsInVainSeesTheFingerPressAtOnce) {
  screen->Play({.targets = {{*button}}, .term = "Tutorials/TapToContinue"});
  Frames(40);
  const auto* proxy = screen->Object().Find("Holes")->InChildren<TutorScreen::ClickProxy>();
  const auto* hole = proxy->Object().Parent()->Get<engine::Animator>();
  // Before any tap the hole's animator is in Point; a tap beside the hole moves it to Press.
  EXPECT_TRUE(hole->Current().Is("Point"));
  Tap({900, 500});
  EXPECT_TRUE(hole->Current().Is("Press"));
}

TEST_F(Tutor, IsNotTappedAwayUnseen) {
  screen->Play({.term = "Tutorials/TapToContinue", .showTapToContinue = true});
  // After five frames the tap comes too early and is ignored. The same tap ends the step once it
  // has stood for longer.
  Frames(5);
  Tap({900, 500});
  EXPECT_TRUE(screen->IsShown());
  Frames(40);
  Tap({900, 500});
  EXPECT_EQ(Happened(), "over");
  // The same holds for a tap on the target itself when the step shows no finger.
  screen->Play({.targets = {{*button}}, .term = "Tutorials/TapToContinue", .noFingers = true});
  Frames(5);
  Tap(button->InterfaceRectangle()->WorldBounds().Center());
  EXPECT_TRUE(screen->IsShown()) << "what it speaks of is tapped most of all";
}

TEST_F(Tutor, TheBackKeyIsATapOnlyWhereOneMayContinue) {
  const auto press = [&] {
    // There is a command in all three cases, so the back key is taken even when it ends nothing.
    BackCommand command = screen->CommandCreator()->CreateCommand();
    EXPECT_TRUE(command);
    command();
    Frames(30);
    return !screen->IsShown();
  };
  screen->Play({.targets = {{*button}}, .term = "Tutorials/TapToContinue"});
  EXPECT_FALSE(press());
  screen->HideTutor();
  Frames(30);
  // The step could be tapped away, but it refuses the back key.
  screen->Play({.term = "Tutorials/TapToContinue", .showTapToContinue = true, .backButtonAllowed = false});
  EXPECT_FALSE(press());
  screen->HideTutor();
  Frames(30);
  screen->Play({.term = "Tutorials/TapToContinue", .showTapToContinue = true});
  Frames(40);
  EXPECT_TRUE(press());
}

TEST_F(Tutor, NeverHidesWhatItPointsAt) {
  const SceneObject& talker = *screen->Object().Find("Talker");
  // Tries each window size with eight places of the button and each anchor the talker knows. The
  // talker must keep clear of the button whichever anchor was asked for.
  for (auto [width, height] : {std::pair{1024, 600}, {1920, 1080}, {1400, 1050}})
    for (Vec2 place :
         {Vec2{-700, 400}, {0, 400}, {700, 400}, {-700, 0}, {0, 0}, {700, -400}, {-700, -400}, {0, -400}}) {
      engine->window.Resize(width, height);
      Frames(1);
      button->InterfaceRectangle()->SetAnchoredPosition(place);
      for (const auto& [name, anchor] : engine::EnumNames<Talker::Anchor>::names) {
        screen->Play({.targets = {{*button}}, .term = "Tutorials/TapToContinue", .anchor = anchor});
        Frames(1);
        EXPECT_FALSE(talker.InterfaceRectangle()->WorldBounds().Overlaps(button->InterfaceRectangle()->WorldBounds()))
            << name << " " << width << " " << place.x << " " << place.y;
        // Switches the screen off at once, without waiting for a fade, so that the next Play
        // starts afresh.
        screen->Object().SetActive(false);
      }
    }
}

TEST_F(Tutor, LooksFine) {
  screen->Play({.targets = {{*button}}, .term = "Objectives/NoBanished", .showTapToContinue = true});
  Frames(60);
  // This form of ExpectTextsFit hands over the view's name, language code and width, so a picture
  // is called, for instance, "tutor-en-1024".
  engine::ExpectTextsFit(
      *engine, [&](const std::string& view) { engine::KeepPicture(engine->renderer.Shot(), "tutor-" + view); });
  for (Talker::Portrait face : {Talker::Portrait::Felix, Talker::Portrait::Guest}) {
    screen->Object().SetActive(false);
    screen->Play({.term = "Objectives/NoBanished", .portrait = face, .direction = Talker::Direction::Left});
    // Gives the talker time to come in before the picture is taken.
    Frames(75);
    engine::KeepPicture(engine->renderer.Shot(), std::string("tutor-") + engine::EnumName(face));
  }
}

}  // namespace
}  // namespace Corvane
