#pragma once

#include <vector>

#include "engine/animation/clip.h"
#include "engine/describe/bound_field.h"
#include "engine/scene/ref.h"

namespace engine {

/// A clip together with the objects that it changes for one player.
class BoundClip {
 public:
  /// Paths start at `root`; what a track does not find is logged, and that track left out.
  BoundClip(const Clip& clip, SceneObject& root);

  const Clip& Of() const { return clip; }

  /// To be called whenever it begins to play.
  void Begin();
  /// Shows the moment `time`, which goes on after the end of a clip. With `blend` below 1 it is only so far on the way
  /// from what there was at the beginning.
  void Show(float time, float blend = 1);
  /// Calls what is due after `from` and up to `to`, unless `stopped` says so between two calls.
  void CallEvents(float from, float to, SceneObject& caller, const std::function<bool()>& stopped) const;
  /// Gives everything it has changed the value that it had before.
  void Restore();

 private:
  struct Target {
    const Track* track = nullptr;
    Ref<SceneObject> object;
    Ref<Component> component;  ///< Only when the track changes one of its fields.
    BoundField field;
    Value before, blendFrom;
    size_t key = size_t(-1);  ///< The one that it shows, for values that jump.
    bool changed = false;

    bool Lives() const { return track->target.objectField ? bool(object) : bool(component); }
    Value Get() const;
    void Set(const Value& value) const;
    void Change(const Value& value);
  };

  const Clip& clip;
  SceneObject& root;
  std::vector<Target> targets;
};

}  // namespace engine
