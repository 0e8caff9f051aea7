#pragma once

#include <vector>

#include "engine/base/outline.h"
#include "engine/scene/component.h"

namespace engine {

/// The area of an object that can be touched, and that meets other areas. Base of the shapes below.
class Collider : public Component {
 public:
  static void Describe(Type<Collider>& type);

  Vec2 Offset() const { return offset; }
  void SetOffset(Vec2 value) { Change(offset, value); }

  bool merged = false;  ///< A part of the composite at or above its object, which it stays in place in; no area itself.

  /// The smallest upright box in the world that holds it.
  Box Bounds() const;
  bool Contains(Vec2 worldPoint) const;
  bool Overlaps(const Collider& other) const;
  /// Its borders in the world; that of a circle has 24 corners.
  const std::vector<Outline>& Outlines() const { return Now().outlines; }

  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  /// Fills in the borders around the offset, in the object's own space. People move, so this allocates nothing anew.
  virtual void Fill(std::vector<Outline>& outlines) const = 0;

  template <class V>
  void Change(V& field, V value) {
    field = std::move(value);
    built = 0;
  }

 private:
  friend class Colliders;
  /// What it is in the world.
  struct Shape {
    std::vector<Outline> outlines;
    Vec2 min, max;
  };
  const Shape& Now() const;

  Vec2 offset;
  mutable Shape shape;
  mutable uint32_t built = 0;  ///< The object's place when the shape was worked out.
};

class BoxCollider final : public Collider {
 public:
  static void Describe(Type<BoxCollider>& type);

  Vec2 Size() const { return size; }
  void SetSize(Vec2 value) { Change(size, value); }

 private:
  void Fill(std::vector<Outline>& outlines) const override;
  Vec2 size{100, 100};
};

class CircleCollider final : public Collider {
 public:
  static void Describe(Type<CircleCollider>& type);

  float Radius() const { return radius; }
  void SetRadius(float value) { Change(radius, value); }

 private:
  void Fill(std::vector<Outline>& outlines) const override;
  float radius = 50;
};

class PolygonCollider final : public Collider {
 public:
  static void Describe(Type<PolygonCollider>& type);

  const Outline& Points() const { return points; }
  void SetPoints(Outline value) { Change(points, std::move(value)); }

 private:
  void Fill(std::vector<Outline>& outlines) const override;
  Outline points;
};

/// Several borders that count as one area: its own paths, and the merged colliders at and below its object.
class CompositeCollider final : public Collider {
 public:
  static void Describe(Type<CompositeCollider>& type);

  const std::vector<Outline>& Paths() const { return paths; }
  void SetPaths(std::vector<Outline> value) { Change(paths, std::move(value)); }

 private:
  void Fill(std::vector<Outline>& outlines) const override;
  std::vector<Outline> paths;
};

}  // namespace engine
