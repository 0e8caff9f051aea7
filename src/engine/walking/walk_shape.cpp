/*
 * Enters each active shape in the shared floor and works out its borders in the world afresh
 * whenever they are asked for.
 */
#include "engine/walking/walk_shape.h"

#include "engine/collision/collider.h"
#include "engine/walking/walking.h"

namespace engine {

void WalkShape::Describe(Type<WalkShape>& type) { type.Field("points", &WalkShape::points); }
void WalkArea::Describe(Type<WalkArea>& type) { type.Base<WalkShape>().Field("area", &WalkArea::area); }

void WalkShape::OnActivate() { Walking::Get().Add(*this); }
void WalkShape::OnDeactivate() { Walking::Get().Remove(*this); }

std::vector<Outline> WalkShape::Outlines() const {
  const Collider* collider = Get<Collider>();
  // With neither points nor a collider the list is empty, and the shape adds nothing.
  if (points.empty()) return collider ? collider->Outlines() : std::vector<Outline>();
  Outline border = points;
  for (Vec2& point : border) point = Object().World().Point(point);
  return {border};
}

}  // namespace engine
