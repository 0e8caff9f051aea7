#pragma once

#include <stdexcept>
#include <string>

#include "engine/scene/rectangle.h"
#include "game_types.h"
#include "services/consent/gdpr.h"
#include "services/consent/user_id_provider.h"
#include "start/project_installer.h"
#include "support/engine_test.h"
#include "windows/window_controller.h"

namespace Corvane {

/// The real game, in its start menu, for a player who has agreed before.
class RealGameTest : public engine::EngineTest {
 protected:
  explicit RealGameTest(const std::string& content = HOTEL_CONTENT) : EngineTest(content) {
    RegisterGameTypes(engine->types);
    InstallBindings(engine->services);
    GDPR::SetPolicyState(PolicyStateType::Accepted);
    engine->scenes.LoadAlone("EntryPoint");
    WaitFor("StartMenu");
  }
  ~RealGameTest() override { UserIdProvider::Reset(); }

  void EnterHotel() {
    engine->scenes.LoadAlone("GameScene");
    WaitFor("MainMenu");
  }
  engine::SceneObject& WaitFor(const std::string& name) {
    for (int i = 0; i < 1500 && !engine->scenes.FindObject(name); ++i) Frames(1);
    engine::SceneObject* found = engine->scenes.FindObject(name);
    if (!found) throw std::runtime_error(name + " does not come");
    return *found;
  }
  /// Waits until the window has come in.
  engine::SceneObject& Opened(const std::string& window) {
    engine::SceneObject& object = WaitFor(window);
    for (int i = 0; i < 600 && !object.Get<WindowController>()->IsVisible(); ++i) Frames(1);
    return object;
  }
  /// By finger, wherever the button is just now.
  void TapOnce(const engine::SceneObject& button) {
    const engine::Vec2 place = button.InterfaceRectangle()->WorldBounds().Center();
    engine->input.Add({.kind = engine::InputEvent::Kind::Press, .pointer = 0, .position = place});
    engine->input.Add({.kind = engine::InputEvent::Kind::Release, .pointer = 0, .position = place});
    Frames(1);
  }
  /// As fast as a finger can.
  void TapTwice(const engine::SceneObject& button) {
    for (int i = 0; i < 2; ++i) TapOnce(button);
  }
};

}  // namespace Corvane
