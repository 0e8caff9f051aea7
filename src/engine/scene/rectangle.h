#pragma once

#include <array>

#include "engine/scene/component.h"

namespace engine {

/// Gives an object of the interface its size, and its place within the rectangle above it: the anchors are fractions
/// of the parent's rectangle, `position` leads from there to this one's pivot, `sizeDelta` is added to the space
/// between the anchors. In content, objects have one through their `rect` attribute.
class Rectangle : public Component {
 public:
  static void Describe(Type<Rectangle>& type);

  Vec2 AnchorMin() const { return anchorMin; }
  Vec2 AnchorMax() const { return anchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);
  Vec2 Pivot() const { return pivot; }
  void SetPivot(Vec2 value);
  Vec2 AnchoredPosition() const;
  void SetAnchoredPosition(Vec2 value);
  Vec2 SizeDelta() const { return sizeDelta; }
  void SetSizeDelta(Vec2 value);
  /// Sets the size itself, whatever the anchors are.
  void SetSize(Vec2 value);

  Vec2 Size() const;
  /// In the object's own space, where the pivot is the origin.
  Rect Local() const;
  /// Whether a point of the world lies in it; none does while it is scaled to nothing.
  bool Contains(Vec2 worldPoint) const;
  /// Bottom left, top left, top right, bottom right.
  std::array<Vec3, 4> WorldCorners() const;
  /// The smallest upright rectangle in the world that holds it.
  Rect WorldBounds() const;

  /// Set while layouts wait to be worked out; whoever reads a size or a place then has it done first.
  static inline void (*waitingLayouts)() = nullptr;
  /// Hears of every active rectangle that was resized, or came or went among its siblings, so that layouts can follow.
  enum class Change { Size, Siblings };
  static inline void (*changed)(Rectangle&, Change) = nullptr;

  void OnActivate() override { Tell(Change::Siblings); }
  void OnDeactivate() override { Tell(Change::Siblings); }
  void OnChildrenChanged() override { Tell(Change::Siblings); }

 private:
  friend class SceneObject;

  Vec2 ParentReference() const;
  Vec3 LocalPosition(float z) const;
  void PlaceAt(Vec2 local);
  void Resized();
  void Tell(Change change) {
    if (changed) changed(*this, change);
  }

  Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vec2 anchoredPosition, sizeDelta{100, 100};
};

}  // namespace engine
