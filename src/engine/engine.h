#pragma once

#include <string>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/services.h"
#include "engine/describe/assets.h"
#include "engine/scene/scenes.h"
#include "engine/sound/audio.h"
#include "engine/system/application.h"
#include "engine/system/http.h"
#include "engine/system/main_thread.h"
#include "engine/system/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"

namespace engine {

struct EngineOptions {
  std::string content = "content";  ///< The folder with everything that is loaded by path.
  std::string data;                 ///< The player's folder; empty for the usual one.
  Application::Identity identity{};
  uint64_t seed = 1;
  bool sound = false;  ///< Through the system's loudspeakers.
};

/// All services of a run, in the order in which they need each other, and the frame that drives them.
class Engine {
 public:
  explicit Engine(const EngineOptions& options);
  ~Engine();

  /// One frame that comes `seconds` after the last one.
  void Frame(double seconds);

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
  Routines routines;
  Tweens tweens;
  Scenes scenes;
};

}  // namespace engine
