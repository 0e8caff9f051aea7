#include "engine/engine.h"

#include "engine/scene/rectangle.h"
#include "engine/scene/template.h"

namespace engine {

static void RegisterEngineTypes(Types& types) {
  types.AddAs<Template>("object");
  types.AddAs<Template>("scene");
  types.Add<Rectangle>();
}

Engine::Engine(const EngineOptions& options) : random(options.seed), assets(options.content) {
  RegisterEngineTypes(types);
}

Engine::~Engine() = default;

void Engine::Frame(double seconds) {
  clock.Step(seconds);
  log.Deliver();
  scenes.Change();
  scenes.RunStarts();
  scenes.RunFrames();
  routines.Run();
  scenes.RunLateFrames();
  scenes.Bury();
}

}  // namespace engine
