#pragma once

#include <vector>

#include "engine/base/single.h"
#include "engine/scene/component.h"
#include "engine/scene/rectangle.h"

namespace engine {

enum class Axis { X, Y };
inline float Along(Vec2 value, Axis axis) { return axis == Axis::X ? value.x : value.y; }

/// How long something wants to be along one axis. What is left over is dealt out by the shares.
struct Wish {
  float least = 0, preferred = 0, share = 0;
};

/// A component that has a say in its object's size: labels, pictures, groups.
class SizeWisher {
 public:
  virtual ~SizeWisher() = default;
  /// Heights may depend on the width, which is settled by then.
  virtual Wish Wanted(Axis axis) const = 0;
};

/// What all components of the object want together; a `LayoutElement` has the last word.
Wish WantedBy(const SceneObject& object, Axis axis);

/// A component that sets sizes and places: those of its own object or those of its children.
class Layout : public Component {
 public:
  virtual void Arrange(Axis axis) = 0;
  /// True when it sizes its own object, which comes before the children are placed.
  virtual bool SizesItself() const { return false; }

  void OnActivate() override { Changed(); }
  void OnDeactivate() override { Changed(); }

 protected:
  void Changed() const;
};

/// Works out the layouts that changed, before the frame is drawn or as soon as somebody asks for a size or a place:
/// first all widths from the top down, then all heights.
class Layouts : public Single<Layouts> {
 public:
  Layouts();
  ~Layouts();

  /// Something that the layout of this object or of those around it depends on is different.
  void Changed(SceneObject& object);
  /// The same for everything below it.
  void ChangedBelow(SceneObject& object) { Add(object); }
  void Run();
  /// At once, also for objects that are not active.
  void RebuildNow(SceneObject& object);

 private:
  void Add(SceneObject& object);

  std::vector<Ref<SceneObject>> waiting;
  bool running = false;
};

}  // namespace engine
