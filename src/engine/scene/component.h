#pragma once

#include <string>
#include <vector>

#include "engine/describe/described.h"
#include "engine/scene/ref.h"
#include "engine/time/routine.h"

namespace engine {

class SceneObject;

/// Whether a look-up also finds what is not active.
enum class Inactive { Skip, Include };

/// A part of a scene object that does something. The engine calls the steps below, all on the main thread; what one of
/// them throws is logged, and the others go on.
class Component : public Referable, public Described {
 public:
  using ComponentRoot = Component;

  ~Component() override = default;

  SceneObject& Object() const { return *object; }
  std::string Where() const override;

  /// The component's own switch. It is at work when it is enabled and its object is active in the hierarchy.
  bool Enabled() const { return enabled; }
  void SetEnabled(bool value);
  bool ActiveAndEnabled() const;

  /// Takes effect at the end of the frame; until then everything still finds and uses it.
  void Destroy();
  void DestroyNow();

  /// Runs the routine up to its first wait, inside the call. It ends when this object is deactivated or this component
  /// destroyed. On an inactive object it never begins, and the handle says so.
  RoutineHandle Start(Routine routine);
  void StopRoutines();

  /// The same look-ups as those of the object.
  template <class T>
  T* Get() const;
  template <class T>
  T* InParents(Inactive inactive = Inactive::Skip) const;
  template <class T>
  T* InChildren(Inactive inactive = Inactive::Skip) const;

  /// What it cannot do without: `Needed(Get<Animator>())`. When damaged content has left that out, the run ends and
  /// names the file.
  template <class T>
  T& Needed(T* part) const {
    if (!part) EndForWantOf(typeid(T));
    return *part;
  }

  virtual void OnCreate() {}      ///< Once, when its object is first active in the hierarchy.
  virtual void OnActivate() {}    ///< Whenever it begins to be at work.
  virtual void OnStart() {}       ///< Once, before its first frame, never inside the call that made it.
  virtual void OnFrame() {}       ///< Every frame.
  virtual void OnLateFrame() {}   ///< Every frame, after everything has moved.
  virtual void OnDeactivate() {}  ///< Whenever it ceases to be at work.
  virtual void OnDestroy() {}     ///< Once, if it was created.

  virtual void OnChildrenChanged() {}  ///< A child of its object came, went or changed its place among the others.
  virtual void OnFocus(bool) {}
  virtual void OnPause(bool) {}
  virtual void OnQuit() {}

 private:
  friend class Scenes;
  friend class SceneObject;
  friend class Template;

  [[noreturn]] void EndForWantOf(const std::type_info& part) const;

  SceneObject* object = nullptr;
  int frameIndex = -1, lateFrameIndex = -1;  ///< Its places in the lists of those that have such a step.
  bool enabled = true;
  bool created = false, active = false, started = false, startWaits = false;
  bool ending = false, hasRoutines = false;
};

}  // namespace engine

// A component is hardly ever used without its object, and the look-ups above are written there.
#include "engine/scene/scene_object.h"
