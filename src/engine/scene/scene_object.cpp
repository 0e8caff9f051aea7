/*
 * Keeps the tree of scene objects, in which a parent owns its children and each object its
 * components. New objects and copies are built apart, adopted by a parent and only then woken.
 * Waking and sleeping first set the flags of the whole subtree and gather its components, then
 * hand them one by one to `Scenes`, so steps run on a tree whose state is already settled. World
 * places are cached: a change marks the subtree outdated, and the next reading works them out
 * again from the parent downwards.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"

namespace engine {

// `CastTarget` keeps the result in a static of its own for each type, so a type draws one number
// and passes it to `CastOffset` from then on.
uint32_t detail::NextCastTarget() {
  static uint32_t next = 0;
  return next++;
}

// Making and ending

std::unique_ptr<SceneObject> SceneObject::New(std::string name) {
  // The constructor is private, which rules out `std::make_unique`.
  return std::unique_ptr<SceneObject>(new SceneObject(std::move(name)));
}

SceneObject& SceneObject::Make(std::string name, SceneObject* parent, bool active) {
  std::unique_ptr<SceneObject> made = New(std::move(name));
  SceneObject& object = *made;
  // Must be set before `Wake`, since `MarkActive` passes over an object that is not active itself.
  object.activeSelf = active;
  (parent ? parent : Scenes::Get().Active().top.get())->Adopt(std::move(made));
  object.Wake();
  return object;
}

SceneObject::~SceneObject() = default;

// Only queues the object and changes nothing on it, so a second call queues it again.
void SceneObject::Destroy() { Scenes::Get().endingObjects.push_back(this); }

void SceneObject::DestroyNow() {
  // Stops a step that destroys its own object again, and spares objects without a parent, such as
  // the top of a scene.
  if (ending || !parent) return;
  ending = true;
  Sleep();
  // The list is complete before the first `OnDestroy` runs, so components added by those steps
  // cannot disturb the loop. Components that were never created get no `OnDestroy`, and `ending`
  // is set before the call so that a nested `DestroyNow` further down does not repeat it.
  for (Component* component : AllInChildren<Component>(Inactive::Include)) {
    if (!component->created || component->ending) continue;
    component->ending = true;
    Guarded([&] { component->OnDestroy(); }, [&] { return component->Object().Path(); });
  }
  // Components that the last steps added are gone with the rest.
  Each<Component>(Inactive::Include, [](Component& component) { component.Referable::Release(); });
  // The list grows while it is walked, hence the index: `push_back` may move the elements. From
  // here on every `Ref` into the tree reads as empty, although the objects still exist.
  std::vector<SceneObject*> tree{this};
  for (size_t i = 0; i < tree.size(); ++i) {
    tree[i]->Referable::Release();
    tree[i]->ending = true;
    for (const auto& child : tree[i]->children) tree.push_back(child.get());
  }
  Scenes::Get().BuryLater(parent->Release(*this));
}

void SceneObject::DestroyChildrenNow() {
  while (!children.empty()) {
    SceneObject& last = *children.back();
    // A last child that is already ending is being destroyed further up the call stack. Its
    // `DestroyNow` would return at once and leave it in the list, so the loop would never finish.
    if (last.ending) break;
    last.DestroyNow();
  }
}

Component& SceneObject::Attach(std::unique_ptr<Component> made) {
  Component& component = *made;
  component.object = this;
  components.push_back(std::move(made));
  if (Rectangle* found = As<Rectangle>(component)) {
    // From now on the rectangle decides x and y of the local position, so the cached place no
    // longer holds.
    rectangle = found;
    MarkMoved();
  }
  // While content is being read the object is in no scene yet; all of it gets its services together, later.
  if (scene && scene != &Scenes::Get().Templates()) Scenes::Get().Inject(component);
  // In an inactive object the component waits; a later `Wake` gathers it.
  if (activeInHierarchy) Scenes::Get().Begin(component);
  return component;
}

// Copies

std::unique_ptr<SceneObject> SceneObject::CopyTree(Copier& copier, Twins& twins) const {
  // Builds objects and components only. Each original is paired with its twin, and the components
  // are listed in `twins`, so that their fields can be filled once the whole tree exists.
  std::unique_ptr<SceneObject> copy = New(name);
  copier.Pair(const_cast<SceneObject&>(*this), *copy);
  copy->tag = tag;
  copy->layer = layer;
  copy->localPosition = localPosition;
  copy->localRotation = localRotation;
  copy->localScale = localScale;
  copy->activeSelf = activeSelf;
  copy->components.reserve(components.size());
  for (const auto& component : components) {
    if (component->ending) continue;
    std::unique_ptr<Component> twin(static_cast<Component*>(component->Description().make()));
    twin->object = copy.get();
    twin->enabled = component->enabled;
    if (component.get() == static_cast<Component*>(rectangle)) copy->rectangle = static_cast<Rectangle*>(twin.get());
    copier.Pair(*component, *twin);
    twins.emplace_back(component.get(), twin.get());
    copy->components.push_back(std::move(twin));
  }
  copy->children.reserve(children.size());
  for (const auto& child : children) {
    if (child->ending) continue;
    copy->children.push_back(child->CopyTree(copier, twins));
    // Linked directly instead of through `Adopt`: the copy is in no scene and inactive, so there
    // is nobody to tell.
    copy->children.back()->parent = copy.get();
  }
  return copy;
}

std::unique_ptr<SceneObject> SceneObject::CopyApart(Twins& twins) const {
  Copier copier;
  std::unique_ptr<SceneObject> copy = CopyTree(copier, twins);
  // A second pass, because a field may refer to a component that comes later in the tree and had
  // no twin yet during the first. `dynamic_cast` to a void pointer gives the start of the complete
  // object, wherever its `Component` part lies.
  for (auto [from, twin] : twins)
    twin->Description().CopyFields(dynamic_cast<void*>(twin), dynamic_cast<const void*>(from), copier);
  return copy;
}

SceneObject& SceneObject::PlaceCopy(SceneObject* to, bool active) const {
  Twins twins;
  std::unique_ptr<SceneObject> made = CopyApart(twins);
  SceneObject& copy = *made;
  copy.activeSelf = active;
  (to ? to : Scenes::Get().Active().top.get())->Adopt(std::move(made));
  // All twins get their services before `Wake` lets the first of them begin, as one may reach for
  // another.
  for (auto [from, twin] : twins) Scenes::Get().Inject(*twin);
  copy.Wake();
  return copy;
}

// Passes on the object's own flag, not whether it is active in its hierarchy: a copy of an active
// object below an inactive parent wakes if its new parent is active.
SceneObject& SceneObject::Copy(SceneObject* to) const { return PlaceCopy(to, activeSelf); }
SceneObject& SceneObject::CopyInactive(SceneObject* to) const { return PlaceCopy(to, false); }

// Hierarchy

std::string SceneObject::Path() const {
  const SceneObject* above = Parent();
  return above ? above->Path() + "/" + name : name;
}

/// The one above all objects of a scene is unseen; in a file that is being read there is none such.
SceneObject* SceneObject::Parent() const { return parent && (parent->parent || !scene) ? parent : nullptr; }

// Does not wake the child; callers do that, or put it to sleep, once it is in place.
void SceneObject::Adopt(std::unique_ptr<SceneObject> child) {
  child->parent = this;
  child->SetSceneOfTree(scene);
  children.push_back(std::move(child));
  TellChildrenChanged();
}

std::unique_ptr<SceneObject> SceneObject::Release(SceneObject& child) {
  // The child must be in this list, as the result of the search is used unchecked. Its `parent`
  // and `scene` keep their old values until another object adopts it.
  auto found = std::ranges::find_if(children, [&](const auto& one) { return one.get() == &child; });
  std::unique_ptr<SceneObject> released = std::move(*found);
  children.erase(found);
  TellChildrenChanged();
  return released;
}

void SceneObject::SetSceneOfTree(Scene* value) {
  // Stopping here relies on a subtree lying wholly in one scene, which `Adopt` ensures by passing
  // the scene down.
  if (scene == value) return;
  scene = value;
  for (const auto& child : children) child->SetSceneOfTree(value);
}

void SceneObject::TellChildrenChanged() {
  if (!activeInHierarchy) return;
  // Counts by index and asks for the size each time, because a step may add components and so move
  // the list.
  for (size_t i = 0; i < components.size(); ++i)
    if (components[i]->active) Guarded([&] { components[i]->OnChildrenChanged(); }, [&] { return Path(); });
}

void SceneObject::SetParent(SceneObject* to, Keep keep) {
  SceneObject* next = to ? to : Scenes::Get().Active().top.get();
  // `IsWithin` also holds for the object itself, so this refuses both itself and its descendants
  // as the new parent, which would close a ring.
  if (ending || next == parent || next->IsWithin(*this)) return;
  // Read before the move, since afterwards they would be worked out from the new parent.
  Vec3 position = Position();
  float rotation = Rotation();
  Affine before = World();
  next->Adopt(parent->Release(*this));
  MarkMoved();
  if (keep == Keep::World) {
    // The scale that gives back the old lengths of both axes, and the old mirroring.
    Affine above = next->World();
    // An axis of world length 2 below a parent whose axis has length 4 gets the scale 0.5. Below a
    // parent scaled to almost nothing the old length is taken as it is, which avoids dividing by
    // zero.
    auto ratio = [](float now, float then) { return then > 1e-6f ? now / then : now; };
    float mirrored = (before.Determinant() < 0) != (above.Determinant() < 0) ? -1.0f : 1.0f;
    SetLocalScale(
        Vec2{ratio(before.x.Length(), above.x.Length()) * mirrored, ratio(before.y.Length(), above.y.Length())});
    SetRotation(rotation);
    SetPosition(position);
  }
  // Between two active parents this runs no steps, because `MarkActive` stops at an object that is
  // already active.
  if (next->activeInHierarchy && activeSelf)
    Wake();
  else
    Sleep();
}

size_t SceneObject::SiblingIndex() const {
  if (!parent) return 0;
  auto found = std::ranges::find_if(parent->children, [&](const auto& one) { return one.get() == this; });
  return size_t(found - parent->children.begin());
}

void SceneObject::SetSiblingIndex(size_t index) {
  if (!parent || ending) return;
  auto& siblings = parent->children;
  size_t from = SiblingIndex();
  // Too large an index means the last place, which `ToLast` relies on.
  size_t to = std::min(index, siblings.size() - 1);
  if (from == to) return;
  auto at = [&](size_t i) { return siblings.begin() + std::ptrdiff_t(i); };
  // With A B C D, moving 0 to 2 gives B C A D, and moving 2 to 0 gives C A B D; the others keep
  // their order.
  if (from < to)
    std::rotate(at(from), at(from + 1), at(to + 1));
  else
    std::rotate(at(to), at(from), at(from + 1));
  parent->TellChildrenChanged();
}

bool SceneObject::IsWithin(const SceneObject& other) const {
  for (const SceneObject* one = this; one; one = one->parent)
    if (one == &other) return true;
  return false;
}

SceneObject* SceneObject::Find(std::string_view path) {
  SceneObject* found = this;
  // An empty path gives the object itself, and going up past the topmost parent ends the loop with
  // null. Among children of the same name the first that is not ending wins.
  while (found && !path.empty()) {
    size_t slash = path.find('/');
    std::string_view step = path.substr(0, slash);
    path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    if (step == "." || step.empty()) continue;
    if (step == "..") {
      found = found->parent;
      continue;
    }
    SceneObject* next = nullptr;
    for (const auto& child : found->children)
      if (child->name == step && !child->ending) {
        next = child.get();
        break;
      }
    found = next;
  }
  return found;
}

// Activity

void SceneObject::SetActive(bool value) {
  if (activeSelf == value || ending) return;
  activeSelf = value;
  // Below an inactive parent only the flag changes; it counts when the parent wakes.
  if (!parent || parent->activeInHierarchy) value ? Wake() : Sleep();
}

void SceneObject::MarkActive(std::vector<Component*>& found) {
  if (!activeSelf || activeInHierarchy) return;
  activeInHierarchy = true;
  for (const auto& component : components) found.push_back(component.get());
  for (const auto& child : children) child->MarkActive(found);
}

void SceneObject::MarkInactive(std::vector<Component*>& found) {
  if (!activeInHierarchy) return;
  activeInHierarchy = false;
  for (const auto& component : components) found.push_back(component.get());
  for (const auto& child : children) child->MarkInactive(found);
}

void SceneObject::Wake() {
  if (parent && !parent->activeInHierarchy) return;
  std::vector<Component*> found;
  MarkActive(found);
  // Lower orders begin first. The sort is stable, so equal ones keep tree order, parents before
  // children; when all are 0 it is skipped.
  auto order = [](const Component* component) { return component->Description().order; };
  if (std::ranges::any_of(found, [&](const Component* one) { return order(one) != 0; }))
    std::ranges::stable_sort(found, {}, order);
  for (Component* component : found) Scenes::Get().Begin(*component);
}

void SceneObject::Sleep() {
  std::vector<Component*> found;
  MarkInactive(found);
  // A step may have brought some of them to another place, where they are at work again.
  for (Component* component : found)
    if (!component->object->activeInHierarchy) Scenes::Get().Cease(*component);
}

// Place

void SceneObject::MarkMoved() const {
  // What lies below an outdated place is outdated too.
  if (!worldValid) return;
  // Stopping early rests on `UpdateWorld`, which brings the parent up to date before it marks this
  // one valid.
  worldValid = false;
  for (const auto& child : children) child->MarkMoved();
}

void SceneObject::UpdateWorld() const {
  Vec3 place = LocalPosition();
  Affine local = Affine::Of(place.Flat(), localRotation, localScale);
  if (parent) {
    world = parent->World() * local;
    // Depths simply add up, untouched by scale: 10 above and 2 here make 12.
    depth = parent->depth + place.z;
  } else {
    world = local;
    depth = place.z;
  }
  worldValid = true;
  ++placeVersion;
}

const Affine& SceneObject::World() const {
  // Comes before the check of `worldValid`, since working out layouts may move this very object.
  if (rectangle && Rectangle::waitingLayouts) Rectangle::waitingLayouts();
  if (!worldValid) UpdateWorld();
  return world;
}

float SceneObject::Depth() const { return World(), depth; }
uint32_t SceneObject::PlaceVersion() const { return World(), placeVersion; }

const Vec3& SceneObject::LocalPosition() const {
  // Only z is kept here for an interface object; x and y are derived anew at each reading.
  if (rectangle) localPosition = rectangle->LocalPosition(localPosition.z);
  return localPosition;
}

void SceneObject::SetLocalPosition(const Vec3& value) {
  if (value == LocalPosition()) return;
  localPosition = value;
  // Without this the next `LocalPosition` would overwrite x and y with the rectangle's old place.
  if (rectangle) rectangle->PlaceAt(value.Flat());
  MarkMoved();
}

void SceneObject::SetLocalRotation(float degrees) {
  if (degrees == localRotation) return;
  localRotation = degrees;
  MarkMoved();
}

void SceneObject::SetLocalScale(Vec2 value) {
  if (value == localScale) return;
  localScale = value;
  MarkMoved();
}

Vec3 SceneObject::Position() const { return Vec3(World().origin, depth); }

void SceneObject::SetPosition(const Vec3& value) { SetLocalPosition(parent ? parent->ToLocal(value) : value); }

// Angles are told by the upward axis, which mirroring to the left or right leaves alone.
float SceneObject::Rotation() const {
  Vec2 up = World().y;
  // An upward axis of (0, 1) gives 0 degrees, and (-1, 0) gives 90, against the clock.
  return Degrees(std::atan2(-up.x, up.y));
}

void SceneObject::SetRotation(float degrees) {
  if (!parent) return SetLocalRotation(degrees);
  bool mirrored = parent->World().Determinant() < 0;
  // Below a mirrored parent local angles turn the other way. For 50 degrees under a parent at 30,
  // the local angle is 20, or -20 when mirrored.
  SetLocalRotation(mirrored ? parent->Rotation() - degrees : degrees - parent->Rotation());
}

Vec3 SceneObject::ToWorld(const Vec3& local) const { return Vec3(World().Point(local.Flat()), depth + local.z); }
Vec3 SceneObject::ToLocal(const Vec3& point) const {
  return Vec3(World().Inverse().Point(point.Flat()), point.z - depth);
}

SceneObject* FindReferred(SceneObject* from, std::string_view path) {
  if (!from) return nullptr;
  if (path.starts_with('/')) {
    while (from->Parent()) from = from->Parent();
    // A lone slash means the root itself; any other path is searched again from there, without its
    // slash.
    return path.size() == 1 ? from : FindReferred(from, path.substr(1));
  }
  for (SceneObject* one = from; one; one = one->Parent())
    if (SceneObject* found = one->Find(path)) return found;
  // At the root of a scene the path may begin at another root.
  if (!from->InScene()) return nullptr;
  for (const auto& root : from->InScene()->Roots()) {
    size_t slash = path.find('/');
    // The first root with this name decides, even when the rest of the path leads to nothing below
    // it.
    if (root->Name() != path.substr(0, slash)) continue;
    return slash == std::string_view::npos ? root.get() : root->Find(path.substr(slash + 1));
  }
  return nullptr;
}

}  // namespace engine
