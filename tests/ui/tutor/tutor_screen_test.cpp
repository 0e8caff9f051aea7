/*
 * Plays the tutorial's screen over a button from the game's own assets and checks that its texts
 * fit. The fixture makes a main camera, a canvas with the button, and a copy of the screen that
 * starts inactive; the test plays it with that button as the target and lets 60 frames pass before
 * measuring.
 */
#include "ui/tutor/tutor_screen.h"

#include "core/state/game_state.h"
#include "core/state/pause_controller.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game_types.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"
#include "support/texts_fit.h"

namespace Corvane {
namespace {

using engine::Rectangle;
using engine::SceneObject;
using engine::Vec2;

// Offers a method that a button's click can be bound to, and counts the calls.
struct Ear : engine::Component {
  static void Describe(engine::Type<Ear>&) {}
  void Hear() { ++taps; }
  int taps = 0;
};

/// The tutorial's screen over a button.
class Tutor : public engine::EngineTest {
 protected:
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

  GameState state;
  SceneObject* button = nullptr;
  TutorScreen* screen = nullptr;
  // The initializer runs before the constructor's body, so the ear already exists when the
  // button's click is bound to it there.
  Ear& ear = SceneObject::Make("Ear").Add<Ear>();
};

TEST_F(Tutor, LooksFine) {
  screen->Play({.targets = {{*button}}, .term = "Tutorials/TapToContinue", .showTapToContinue = true});
  Frames(60);
  // The callback gets the name of the view being checked, which gives each view a picture of its
  // own name.
  engine::ExpectTextsFit(
      *engine, [&](const std::string& view) { engine::KeepPicture(engine->renderer.Shot(), "tutor-" + view); });
}

}  // namespace
}  // namespace Corvane
