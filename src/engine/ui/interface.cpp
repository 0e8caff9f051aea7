/*
 * Walks the object trees of the canvases to draw them and to find what lies under a point. InOrder
 * picks the canvases that start a walk and sorts them from back to front. Each walk begins with
 * the appearance that the objects above hand down, changes it on the way and leaves out children
 * that start a walk of their own. Draw and Raycast share these steps, so what is drawn last is hit
 * first.
 */
#include "engine/ui/interface.h"

#include <algorithm>

#include "engine/draw/painter.h"
#include "engine/scene/scene_object.h"
#include "engine/text/localization.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace engine {

Interface::Interface() { Localization::Get().changed.Add(this, &Interface::LanguageChanged); }
Interface::~Interface() { Localization::Get().changed.Remove(this, &Interface::LanguageChanged); }

// Only marks the trees as waiting, since labels may need other sizes in another language; the
// layouts themselves run with the next Update or when a size is asked for.
void Interface::LanguageChanged() {
  for (Canvas* canvas : canvases) Layouts::Get().ChangedBelow(canvas->Object());
}

void Interface::Update() {
  // All canvases are fitted first, so that the layouts this sets waiting are worked out in the
  // same frame.
  for (Canvas* canvas : canvases) canvas->Fit();
  Layouts::Get().Run();
}

/// Its place in the scene as a list that sorts like the tree is drawn.
static std::vector<size_t> TreePlace(const Canvas& canvas) {
  // An object with sibling index 2, under one with index 1, under a root with index 0, gives {0,
  // 1, 2}. Lists compare number by number and a shorter beginning comes first, so a parent's {0,
  // 1} sorts before it.
  std::vector<size_t> place;
  for (const SceneObject* one = &canvas.Object(); one; one = one->Parent()) place.push_back(one->SiblingIndex());
  std::ranges::reverse(place);
  return place;
}

std::vector<Canvas*> Interface::InOrder() const {
  struct Entry {
    Canvas* canvas;
    std::vector<size_t> place;
  };
  std::vector<Entry> entries;
  // A nested canvas without an order of its own is left out here, because the walk of the canvas
  // around it draws it.
  for (Canvas* canvas : canvases)
    if (canvas->overrideSorting || canvas->IsRoot()) entries.push_back({canvas, TreePlace(*canvas)});
  std::ranges::stable_sort(entries, [](const Entry& a, const Entry& b) {
    // Canvases that nothing sees count as lying over the rest: they sort last, whatever their
    // layer and order.
    bool aOver = !a.canvas->SeenBy(), bOver = !b.canvas->SeenBy();
    if (aOver != bOver) return bOver;
    if (a.canvas->sortingLayer != b.canvas->sortingLayer) return a.canvas->sortingLayer < b.canvas->sortingLayer;
    if (a.canvas->sortingOrder != b.canvas->sortingOrder) return a.canvas->sortingOrder < b.canvas->sortingOrder;
    return a.place < b.place;
  });
  std::vector<Canvas*> sorted;
  for (const Entry& entry : entries) sorted.push_back(entry.canvas);
  return sorted;
}

template <class Call>
static void EachPart(const SceneObject& object, const Call& call) {
  // Counts by index and asks for the size each time, so that a call that adds components leaves no
  // stale iterator behind.
  for (size_t i = 0; i < object.Components().size(); ++i) {
    Component& component = *object.Components()[i];
    if (!component.Enabled()) continue;
    if (auto* part = SceneObject::As<CanvasPart>(component)) call(*part, component);
  }
}

static void Shape(const SceneObject& object, Appearance& appearance) {
  EachPart(object, [&](const CanvasPart& part, Component&) { part.Shape(appearance); });
}

static void ShapeBelow(const SceneObject& object, Appearance& appearance) {
  EachPart(object, [&](const CanvasPart& part, Component&) { part.ShapeBelow(appearance); });
}

/// What the objects above make of it.
static Appearance AppearanceOf(const SceneObject& object) {
  if (!object.Parent()) return {};
  // Goes up to the root first and applies the changes from there down. The object's own parts are
  // not applied, as DrawTree and FindHits begin with them.
  Appearance appearance = AppearanceOf(*object.Parent());
  Shape(*object.Parent(), appearance);
  ShapeBelow(*object.Parent(), appearance);
  return appearance;
}

/// The active children that are not drawn by an order of their own.
template <class Call>
static void EachChild(const SceneObject& object, const Call& call) {
  for (size_t i = 0; i < object.Children().size(); ++i) {
    SceneObject& child = object.Child(i);
    // A disabled canvas does not take its object out of the walk, even with overrideSorting set.
    const Canvas* canvas = child.Active() ? child.Get<Canvas>() : nullptr;
    if (child.Active() && !(canvas && canvas->Enabled() && canvas->overrideSorting)) call(child);
  }
}

// The appearance comes by value, so what one child makes of it does not reach its siblings.
// ShapeBelow waits until the object's own parts are drawn, and DrawEnd until all children are,
// which lets a mask close what its Draw opened.
static void DrawTree(Painter& painter, const SceneObject& object, Appearance appearance) {
  Shape(object, appearance);
  EachPart(object, [&](CanvasPart& part, Component&) { part.Draw(painter, appearance); });
  ShapeBelow(object, appearance);
  EachChild(object, [&](SceneObject& child) { DrawTree(painter, child, appearance); });
  EachPart(object, [&](CanvasPart& part, Component&) { part.DrawEnd(painter); });
}

void Interface::Draw(Painter& painter) {
  for (Canvas* canvas : InOrder()) {
    painter.SetView(canvas->ToPixels());
    DrawTree(painter, canvas->Object(), AppearanceOf(canvas->Object()));
  }
}

static void FindHits(SceneObject& object, Vec2 point, Appearance appearance, std::vector<RaycastHit>& hits) {
  Shape(object, appearance);
  bool reached = true;
  // One part that does not let the point through rules out the object and everything below it,
  // which is how masks cut off touches.
  EachPart(object, [&](const CanvasPart& part, Component&) { reached = reached && part.LetsThrough(point); });
  if (!reached) return;
  EachPart(object, [&](const CanvasPart& part, Component& component) {
    // Without takesTouches the object itself gives no hit, but the walk still goes on to its
    // children.
    if (appearance.takesTouches && part.HitBy(point)) hits.push_back({object, component});
  });
  EachChild(object, [&](SceneObject& child) { FindHits(child, point, appearance, hits); });
}

void Interface::Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) {
  std::vector<RaycastHit> found;
  for (Canvas* canvas : InOrder()) {
    // Each canvas has its own view, so the point is brought into the space of the canvas before
    // its tree is searched.
    Vec2 point = canvas->ToPixels().Inverse().Point(screenPoint);
    FindHits(canvas->Object(), point, AppearanceOf(canvas->Object()), found);
  }
  // Found in drawing order, so they are added backwards, the topmost first, behind what hits
  // already holds.
  hits.insert(hits.end(), found.rbegin(), found.rend());
}

}  // namespace engine
