#pragma once

#include "engine/base/math.h"

namespace engine {

class Painter;

/// How an object of a canvas is seen: what the groups, masks and buttons above it make of it.
struct Appearance {
  float alpha = 1;
  bool takesTouches = true;
  Affine bend;  ///< Moves what is drawn, in the canvas's space; touches and layouts know nothing of it.
  bool bent = false;

  void Bend(const Affine& more) {
    bend = bend * more;
    bent = true;
  }
  Affine Place(const Affine& world) const { return bent ? bend * world : world; }
};

/// A component that takes part when a canvas is drawn and when touches look for what they hit. The steps come in this
/// order for each object: all its parts shape its appearance, then they draw, then come its children, then the end.
class CanvasPart {
 public:
  virtual ~CanvasPart() = default;

  /// Changes how its object and everything below is seen.
  virtual void Shape(Appearance&) const {}
  virtual void Draw(Painter&, const Appearance&) {}
  /// The same as `Shape`, but only for what is below.
  virtual void ShapeBelow(Appearance&) const {}
  virtual void DrawEnd(Painter&) {}

  /// A point outside reaches neither the object nor what is below it.
  virtual bool LetsThrough(Vec2) const { return true; }
  /// True when a touch at this point of the canvas's space lands on it.
  virtual bool HitBy(Vec2) const { return false; }
};

}  // namespace engine
