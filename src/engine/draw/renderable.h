#pragma once

#include "engine/draw/mask_side.h"
#include "engine/draw/sorting_layer.h"
#include "engine/scene/component.h"
#include "engine/ui/canvas_part.h"

namespace engine {

class Painter;

/// Base of all that cameras show of the world. Those of one sorting layer and order are drawn from the back of the
/// scene to its front: what stands higher up or deeper is further away.
///
/// Below an object with a rectangle it belongs to the canvas there, which draws it in the order of the tree.
class Renderable : public Component, public CanvasPart {
 public:
  static void Describe(Type<Renderable>& type);

  SortingLayer sortingLayer;  ///< Higher ones are in front, whatever their order.
  int order = 0;
  MaskSide mask = MaskSide::Any;  ///< On which side of the world's sprite masks it shows.

  /// What it covers around its object, known in every run.
  virtual Rect Area() const = 0;
  /// The same in the world.
  Box Bounds() const;
  /// `place` leads from the object's space to the world or the canvas; `tint` multiplies all colours.
  virtual void Paint(Painter& painter, const Affine& place, const Color& tint) = 0;
  void Draw(Painter& painter, const Appearance& appearance) final;

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  friend class Renderer;
  int index = -1;  ///< Among the renderer's.
};

/// The scene is seen from above and in front, so that what is higher up or deeper in is further away.
float DistanceOf(const SceneObject& object);

}  // namespace engine
