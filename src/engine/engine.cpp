#include "engine/engine.h"

#include "engine/animation/types.h"
#include "engine/draw/types.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/template.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/tree/tree_types.h"
#include "engine/ui/types.h"

namespace engine {

static void RegisterEngineTypes(Types& types) {
  types.AddAs<Template>("object");
  types.AddAs<Template>("scene");
  types.Add<Rectangle>();
  RegisterAnimationTypes(types);
  types.Add<AudioSource>();
  RegisterDrawTypes(types);
  RegisterTreeTypes(types);
  RegisterInterfaceTypes(types);
}

Engine::Engine(const EngineOptions& options)
    : random(options.seed),
      application(options.identity, options.data, options.content),
      preferences(application.DataFolder() / "preferences.json"),
      audio(options.sound ? OpenLoudspeakers() : std::make_unique<SoundDevice>()),
      assets(options.content),
      window(options.window, options.width, options.height, options.identity.name),
      sprites(options.content + "/sheets"),
      fonts(options.content + "/fonts") {
  RegisterEngineTypes(types);
  assets.AddLoader<AudioClip>(
      [this](const std::string& path) { return AudioClip::Read(assets.FileOf(path, {".ogg"})); });
  localization.Load();
  renderer.SetOverlay([this](Painter& painter) { interface.Draw(painter); });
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
  animations.Run();
  scenes.RunLateFrames();
  scenes.Bury();
  interface.Update();
}

void Engine::Draw() {
  renderer.Draw();
  window.Show();
}

}  // namespace engine
