#pragma once

#include <string>

#include "engine/animation/animations.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/services.h"
#include "engine/collision/colliders.h"
#include "engine/describe/assets.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprites.h"
#include "engine/draw/window.h"
#include "engine/input/event_system.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/sound/audio.h"
#include "engine/system/application.h"
#include "engine/system/http.h"
#include "engine/system/main_thread.h"
#include "engine/system/preferences.h"
#include "engine/text/font.h"
#include "engine/text/localization.h"
#include "engine/time/clock.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/tree/variable.h"
#include "engine/ui/interface.h"
#include "engine/ui/layout.h"
#include "engine/ui/screen.h"
#include "engine/walking/walking.h"

namespace engine {

struct EngineOptions {
  std::string content = "content";  ///< The folder with everything that is loaded by path.
  std::string data;                 ///< The player's folder; empty for the usual one.
  std::string cloud{};              ///< See `Application::CloudFolder`.
  Application::Identity identity{};
  uint64_t seed = 1;
  bool sound = false;  ///< Through the system's loudspeakers.
  Window::Kind window = Window::Kind::Headless;
  int width = 1920, height = 1080;
};

/// All services of a run, in the order in which they need each other, and the frame that drives them.
class Engine {
 public:
  explicit Engine(const EngineOptions& options);
  ~Engine();

  /// One frame that comes `seconds` after the last one.
  void Frame(double seconds);
  /// Draws the scene as it is now and shows it in the window.
  void Draw();

  Log log;
  Clock clock;
  Random random;
  MainThread mainThread;
  Application application;
  Preferences preferences;
  Http http;
  Audio audio;
  Services services;
  Types types;
  Assets assets;
  GlobalVariables globalVariables;
  Window window;
  Screen screen;
  Sprites sprites;
  Fonts fonts;
  Renderer renderer;
  Localization localization;
  Layouts layouts;
  Interface interface;
  Input input;
  Colliders colliders;
  EventSystem events;
  Walking walking;
  Routines routines;
  Tweens tweens;
  Animations animations;
  Scenes scenes;
};

}  // namespace engine
