/*
 * Each view of the world is drawn in three steps: Collect picks the renderables that meet it,
 * ItemsAround sorts them into nested lists in which a sorting group is a single item, and
 * DrawItems orders each list and paints it from back to front. Draw does this for each camera and
 * then calls the overlay, while DrawInto does it for one camera into a target. The lists are
 * fields that the next Collect overwrites, so one view has to be painted before another is
 * collected.
 */
#include "engine/draw/renderer.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/draw/renderable.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite_mask.h"
#include "engine/draw/window.h"

namespace engine {

namespace {

size_t DepthOf(const SceneObject* object) {
  size_t depth = 0;
  while ((object = object->Parent())) ++depth;
  return depth;
}

/// Whether one component comes before another when their scene is read from top to bottom.
bool ComesBefore(const Component& a, const Component& b) {
  const SceneObject *one = &a.Object(), *other = &b.Object();
  // On one object the order of its components decides. A component does not come before itself,
  // which sorting needs.
  if (one == other) {
    for (const auto& component : one->Components())
      if (component.get() == &a || component.get() == &b) return component.get() == &a && &a != &b;
  }
  size_t depth = DepthOf(one), otherDepth = DepthOf(other);
  // Noted now, as the loops below count the depths down. If both then meet in one object, one was
  // below the other and the upper comes first: with a at depth 3 and b at depth 1, a climbs twice,
  // and if it lands on b the answer is false.
  bool deeper = depth > otherDepth;
  for (; depth > otherDepth; --depth) one = one->Parent();
  for (; otherDepth > depth; --otherDepth) other = other->Parent();
  if (one == other) return !deeper;
  // Both climb in step until they are siblings or two roots, whose parents are both null. Roots
  // have no sibling index to compare, so their slots decide.
  while (one->Parent() != other->Parent()) {
    one = one->Parent();
    other = other->Parent();
  }
  return one->Parent() ? one->SiblingIndex() < other->SiblingIndex() : one->Slot() < other->Slot();
}

}  // namespace

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

void Renderer::Add(Renderable& one) {
  one.index = int(renderables.size());
  renderables.push_back(&one);
}

void Renderer::Remove(Renderable& one) {
  if (one.index < 0) return;
  // The last one moves into the gap, so removal needs no search but changes the order of the list.
  // The index is set to -1 last, because the one removed may itself be the last and have its index
  // written here.
  renderables.back()->index = one.index;
  renderables[size_t(one.index)] = renderables.back();
  renderables.pop_back();
  one.index = -1;
}

Painter& Renderer::Painter() {
  if (!painter) painter = std::make_unique<engine::Painter>();
  return *painter;
}

const std::vector<Camera*>& Renderer::Cameras() {
  // Sorted again only when out of order; cameras of equal order stay as they were added.
  if (!std::ranges::is_sorted(cameras, {}, &Camera::order)) std::ranges::stable_sort(cameras, {}, &Camera::order);
  return cameras;
}

void Renderer::Draw() {
  engine::Painter& painter = Painter();
  const std::vector<Camera*>& order = Cameras();
  const Rect whole{0, 0, 1, 1};
  // A first camera that clears the whole screen gives its background to BeginFrame and needs no
  // rectangle of its own. Otherwise the frame begins black.
  bool firstClears = !order.empty() && order[0]->clears && order[0]->viewport == whole;
  painter.BeginFrame(firstClears ? order[0]->background : Color{0, 0, 0, 1});
  for (const Camera* camera : order) {
    Rect pixels = camera->PixelRect();
    if (camera->clears && !(firstClears && camera == order[0])) {
      painter.SetView({});
      painter.DrawRect(pixels, {}, {camera->background});
    }
    DrawWorld(*camera, pixels);
  }
  // The view of the last camera is still set and must not carry over to the overlay.
  painter.SetView({});
  if (overlay) overlay(painter);
  painter.EndFrame();
}

Picture Renderer::Shot() {
  Draw();
  return Painter().FramePicture();
}

void Renderer::DrawInto(Target& target, const Camera& camera, const Color* background, const Material* replacement) {
  engine::Painter& painter = Painter();
  painter.BeginTarget(target, background);
  painter.SetReplacement(replacement);
  DrawWorld(camera, {0, 0, float(target.Width()), float(target.Height())});
  painter.EndTarget();
}

// Uses the painter without making it, so callers ask Painter() for it first.
void Renderer::DrawWorld(const Camera& camera, const Rect& pixels) {
  const Affine toPixels = camera.ToPixels(pixels);
  const Rect view = toPixels.Inverse().Around(pixels);
  Collect(camera, view);
  if (items.empty()) return;
  painter->SetView(toPixels);
  // Pixels for each unit of the world: a scale of 2 both ways has the determinant 4, which gives
  // 2. A mirrored view has a negative one, hence the absolute value.
  painter->SetDetail(std::sqrt(std::abs(toPixels.Determinant())));
  painter->BeginClip(view, {});
  if (!masks.empty()) {
    painter->BeginMask();
    for (const SpriteMask* mask : masks)
      if (mask->sprite) painter->Draw(*mask->sprite, mask->Object().World());
    painter->UseMask();
  }
  DrawItems(items);
  if (!masks.empty()) painter->EndMask();
  painter->EndClip();
}

void Renderer::Collect(const Camera& camera, const Rect& view) {
  items.clear();
  groupsInUse = 0;
  for (Renderable* one : renderables) {
    const SceneObject& object = one->Object();
    if (!(camera.cullingMask >> object.layer & 1)) continue;
    Box bounds = one->Bounds();
    if (!Rect::Between(bounds.Min().Flat(), bounds.Max().Flat()).Overlaps(view)) continue;
    bool inGroup = false;
    std::vector<Item>& around = ItemsAround(object, inGroup);
    // In a group only the depth counts as distance, so parts of equal depth fall back to the order
    // of the tree.
    around.push_back({one, one, one->sortingLayer, one->order, inGroup ? object.Depth() : DistanceOf(object), nullptr});
  }
}

/// The list of the nearest group at or above the object, which is entered in the list around it when it is new.
std::vector<Renderer::Item>& Renderer::ItemsAround(const SceneObject& object, bool& inGroup) {
  const SortingGroup* group = nullptr;
  const SceneObject* holder = &object;
  for (; holder; holder = holder->Parent())
    if ((group = holder->Get<SortingGroup>()) && group->Enabled()) break;
  inGroup = holder != nullptr;
  if (!holder) return items;
  // A group found here is already entered in the list around it and must not be entered twice.
  for (size_t i = groupsInUse; i-- > 0;)
    if (groups[i]->group == group) return groups[i]->items;

  // Groups are held by pointer so that they stay in place when this vector grows. The call for the
  // parent below may add more of them while `added` is in use, and items keep the address of its
  // list.
  if (groupsInUse == groups.size()) groups.push_back(std::make_unique<Group>());
  Group& added = *groups[groupsInUse++];
  added.group = group;
  added.items.clear();
  bool nested = false;
  std::vector<Item>& around = holder->Parent() ? ItemsAround(*holder->Parent(), nested) : items;
  around.push_back({group, nullptr, group->sortingLayer, group->order, nested ? holder->Depth() : DistanceOf(*holder),
                    &added.items});
  return added.items;
}

void Renderer::DrawItems(std::vector<Item>& list) {
  // The order of the tree settles all ties, so the result does not depend on how the renderables
  // happen to lie in their list.
  std::ranges::sort(list, [](const Item& a, const Item& b) {
    if (a.layer != b.layer) return a.layer < b.layer;
    if (a.order != b.order) return a.order < b.order;
    if (a.distance != b.distance) return a.distance > b.distance;
    return ComesBefore(*a.component, *b.component);
  });
  for (const Item& item : list) {
    if (item.inner) {
      DrawItems(*item.inner);
      continue;
    }
    if (!masks.empty()) painter->SetMaskSide(item.renderable->mask);
    item.renderable->Paint(*painter, item.renderable->Object().World(), {});
  }
}

}  // namespace engine
