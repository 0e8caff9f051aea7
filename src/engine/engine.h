#pragma once

#include <string>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/services.h"
#include "engine/describe/assets.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/time/routine.h"

namespace engine {

struct EngineOptions {
  std::string content = "content";  ///< The folder with everything that is loaded by path.
  uint64_t seed = 1;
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
  Services services;
  Types types;
  Assets assets;
  Routines routines;
  Scenes scenes;
};

}  // namespace engine
