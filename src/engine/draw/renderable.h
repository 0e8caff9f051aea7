#pragma once

#include "engine/draw/mask_side.h"
#include "engine/scene/component.h"

namespace engine {

class Painter;

/// Base of all that cameras show of the world. Those of one sorting layer and order are drawn from the back of the
/// scene to its front: what stands higher up or deeper is further away.
class Renderable : public Component {
 public:
  static void Describe(Type<Renderable>& type);

  int sortingLayer = 0;  ///< Higher ones are in front, whatever their order.
  int order = 0;
  MaskSide mask = MaskSide::Any;  ///< On which side of the world's sprite masks it shows.

  /// Its place in the world, known in every run.
  virtual Box Bounds() const = 0;
  /// The painter's view is that of the camera: it takes places in the world.
  virtual void Draw(Painter& painter) = 0;

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  friend class Renderer;
  int index = -1;  ///< Among the renderer's.
};

}  // namespace engine
