/*
 * Builds the services of a run, connects them and drives them frame by frame. The constructor
 * registers the types that content can name, then ties the interface and the colliders to the
 * events and the interface to the renderer. Frame advances time and the game in a fixed order, and
 * Draw shows the result.
 */
#include "engine/engine.h"

#include "engine/animation/types.h"
#include "engine/collections/object_pool.h"
#include "engine/draw/picture.h"
#include "engine/draw/types.h"
#include "engine/scene/dont_destory_on_load.h"
#include "engine/scene/notes.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/template.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/tree/types.h"
#include "engine/ui/types.h"
#include "engine/walking/walk_shape.h"
#include "engine/walking/walker.h"

namespace engine {

static void RegisterEngineTypes(Types& types) {
  // Both names stand for the same type.
  types.AddAs<Template>("object");
  types.AddAs<Template>("scene");
  types.Add<ObjectPool>();
  types.Add<ObjectPool::PooledObject>();
  types.Add<DontDestoryOnLoad>();
  types.Add<Notes>();
  types.Add<Rectangle>();
  RegisterAnimationTypes(types);
  types.Add<AudioSource>();
  RegisterDrawTypes(types);
  RegisterTreeTypes(types);
  RegisterInterfaceTypes(types);
  types.Add<BoxCollider>();
  types.Add<CircleCollider>();
  types.Add<PolygonCollider>();
  types.Add<CompositeCollider>();
  types.Add<WalkArea>();
  types.Add<WalkObstacle>();
  types.Add<WalkAgent>();
  types.Add<Walker>();
}

// Members are built in the order of their declaration in the class, whatever the order here, so
// application exists before preferences asks it for its folder.
Engine::Engine(const EngineOptions& options)
    : random(options.seed),
      application(options.identity, options.data, options.cloud),
      preferences(application.DataFolder() / "preferences.json"),
      audio(options.sound ? OpenLoudspeakers() : std::make_unique<SoundDevice>()),
      assets(options.content),
      window(options.window, options.width, options.height, options.identity.name),
      sprites(options.content + "/sheets"),
      fonts(options.content + "/fonts") {
  RegisterEngineTypes(types);
  if (!window.Headless())
    if (const auto icon = Picture::Load(options.content + "/icon.png")) window.SetIcon(*icon);
  events.Add(interface);
  events.Add(colliders);
  // The loader keeps a pointer to this engine and uses it whenever a clip is loaded, so the engine
  // must stay where it is.
  assets.AddLoader<AudioClip>(
      [this](const std::string& path) { return AudioClip::Read(assets.FileOf(path, {".ogg"})); });
  localization.Load();
  renderer.SetOverlay([this](Painter& painter) { interface.Draw(painter); });
}

// Members go in reverse order of declaration: the scenes first, the log last.
Engine::~Engine() = default;

void Engine::Frame(double seconds) {
  // Comes first, so that all later steps see the time of this frame.
  clock.Step(seconds);
  mainThread.Deliver();
  events.Run(input.Begin());
  log.Deliver();
  scenes.Change();
  scenes.RunStarts();
  // Collisions rest while the clock stands still; the other steps still run.
  if (clock.Delta() > 0) colliders.Step();
  walking.Run();
  scenes.RunFrames();
  routines.Run();
  tweens.Run();
  animations.Run();
  // Follows routines, tweens and animations, so late frames find what those have set in this
  // frame.
  scenes.RunLateFrames();
  scenes.Bury();
  interface.Update();
}

// Frame does not call this, so a run can go on without drawing.
void Engine::Draw() {
  renderer.Draw();
  window.Show();
}

}  // namespace engine
