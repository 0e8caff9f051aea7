#include "engine/engine.h"

#include "engine/scene/rectangle.h"
#include "engine/scene/template.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"

namespace engine {

static void RegisterEngineTypes(Types& types) {
  types.AddAs<Template>("object");
  types.AddAs<Template>("scene");
  types.Add<Rectangle>();
  types.Add<AudioSource>();
}

Engine::Engine(const EngineOptions& options)
    : random(options.seed),
      application(options.identity, options.data, options.content),
      preferences(application.DataFolder() / "preferences.json"),
      audio(options.sound ? OpenLoudspeakers() : std::make_unique<SoundDevice>()),
      assets(options.content) {
  RegisterEngineTypes(types);
  assets.AddLoader<AudioClip>(
      [this](const std::string& path) { return AudioClip::Read(assets.FileOf(path, {".ogg"})); });
}

Engine::~Engine() = default;

void Engine::Frame(double seconds) {
  clock.Step(seconds);
  mainThread.Deliver();
  log.Deliver();
  scenes.Change();
  scenes.RunStarts();
  scenes.RunFrames();
  routines.Run();
  tweens.Run();
  scenes.RunLateFrames();
  scenes.Bury();
}

}  // namespace engine
