/*
 * Collects objects whose layouts are out of date and rebuilds each with everything below it.
 * Changes arrive from rectangles through a hook or from the layouts themselves, and Changed looks
 * for the topmost layout they concern. Add keeps that object waiting until Run, and RebuildNow
 * goes through the tree once per axis. While it does, running turns away the changes that
 * arranging itself causes.
 */
#include "engine/ui/layout.h"

#include <algorithm>

#include "engine/ui/layout_element.h"

namespace engine {

Wish WantedBy(const SceneObject& object, Axis axis) {
  Wish all;
  const LayoutElement* last = nullptr;
  for (const auto& component : object.Components()) {
    if (!component->Enabled()) continue;
    if (auto* element = SceneObject::As<LayoutElement>(*component)) {
      last = element;
    } else if (auto* wisher = SceneObject::As<SizeWisher>(*component)) {
      Wish wish = wisher->Wanted(axis);
      // Wishes are not added up: a label that prefers 80 beside a picture that prefers 50 makes
      // 80.
      all.least = std::max(all.least, wish.least);
      all.preferred = std::max(all.preferred, wish.preferred);
      all.share = std::max(all.share, wish.share);
    }
  }
  // Comes after the loop, so the element overrules the others wherever it stands among the
  // components; of several, the last enabled one counts.
  if (last) last->Decide(all, axis);
  all.preferred = std::max(all.least, all.preferred);
  return all;
}

void Layout::Changed() const { Layouts::Get().Changed(Object()); }

static bool HasLayout(const SceneObject& object) {
  return std::ranges::any_of(object.Components(), [](const auto& component) {
    return component->Enabled() && SceneObject::As<Layout>(*component);
  });
}

Layouts::Layouts() {
  Rectangle::changed = [](Rectangle& rectangle, Rectangle::Change change) {
    SceneObject& object = rectangle.Object();
    // Its children may be stretched to it, or lie in layouts of their own.
    if (change == Rectangle::Change::Size && !object.Children().empty()) Get().Add(object);
    Get().Changed(object);
  };
}

Layouts::~Layouts() {
  Rectangle::changed = nullptr;
  Rectangle::waitingLayouts = nullptr;
}

void Layouts::Changed(SceneObject& object) {
  if (running) return;
  SceneObject* top = HasLayout(object) ? &object : nullptr;
  // Climbs only while each parent has an enabled layout; the first one without ends the chain, as
  // sizes do not pass through it.
  for (SceneObject* above = object.Parent(); above && HasLayout(*above); above = above->Parent()) top = above;
  if (top) Add(*top);
}

void Layouts::Add(SceneObject& object) {
  if (running || !object.Active()) return;
  // An object within a waiting one is rebuilt along with it and needs no entry.
  for (const Ref<SceneObject>& one : waiting)
    if (one && object.IsWithin(*one)) return;
  waiting.push_back(object);
  Rectangle::waitingLayouts = [] { Get().Run(); };
}

void Layouts::Run() {
  Rectangle::waitingLayouts = nullptr;
  for (const Ref<SceneObject>& object : std::exchange(waiting, {}))
    if (object && object->Active()) RebuildNow(*object);
}

static void ArrangeTree(SceneObject& object, Axis axis) {
  // Layouts that size their own object go first, because the others place the children in the
  // resulting room.
  for (bool itself : {true, false})
    for (const auto& component : object.Components())
      if (auto* layout = SceneObject::As<Layout>(*component);
          layout && layout->Enabled() && layout->SizesItself() == itself)
        layout->Arrange(axis);
  for (const auto& child : object.Children())
    if (child->ActiveSelf()) ArrangeTree(*child, axis);
}

void Layouts::RebuildNow(SceneObject& object) {
  if (running) return;
  running = true;
  // Taken away while arranging: a size asked for would otherwise call Run, which empties the
  // waiting list although RebuildNow turns every object away.
  auto* later = std::exchange(Rectangle::waitingLayouts, nullptr);
  ArrangeTree(object, Axis::X);
  ArrangeTree(object, Axis::Y);
  Rectangle::waitingLayouts = later;
  running = false;
}

}  // namespace engine
