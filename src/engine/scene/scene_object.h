#pragma once

#include <concepts>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/describe/type.h"
#include "engine/scene/component.h"
#include "engine/scene/ref.h"

namespace engine {

class Rectangle;
class Scene;

/// What a change of parent leaves as it is: the place in the world, or the place within the parent.
enum class Keep { World, Local };

/// A thing in a scene: a name, a place, components, and children that move, appear and go with it.
class SceneObject final : public Referable {
 public:
  /// Makes an empty object; without a parent it stands in the active scene.
  static SceneObject& Make(std::string name, SceneObject* parent = nullptr, bool active = true);
  ~SceneObject() override;

  const std::string& Name() const { return name; }
  void SetName(std::string value) { name = std::move(value); }
  /// "MenuCanvas/PlayBtn/Label", from the root of its scene.
  std::string Path() const;
  std::string Where() const override { return Path(); }
  /// Null only while the object's file is still being read.
  Scene* InScene() const { return scene; }

  std::string tag;
  int layer = 0;  ///< 0 to 31: which cameras see it, which taps reach it.

  // Activity

  bool ActiveSelf() const { return activeSelf; }
  /// Active itself, and so are all above it.
  bool Active() const { return activeInHierarchy; }
  /// Runs the steps of the whole subtree inside the call.
  void SetActive(bool value);

  /// Takes effect at the end of the frame; until then it stays active, is found, hears events.
  void Destroy();
  /// At once, for lists that are rebuilt in place.
  void DestroyNow();
  void DestroyChildrenNow();

  // Hierarchy

  SceneObject* Parent() const;
  void SetParent(SceneObject* parent, Keep keep = Keep::World);
  std::span<const std::unique_ptr<SceneObject>> Children() const { return children; }
  SceneObject& Child(size_t index) const { return *children[index]; }
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  void ToFirst() { SetSiblingIndex(0); }
  void ToLast() { SetSiblingIndex(size_t(-1)); }
  bool IsWithin(const SceneObject& other) const;
  /// The child at a path such as "Journal/StatusBar", inactive ones too; ".." goes up.
  SceneObject* Find(std::string_view path);

  /// A deep copy with the fields as they stand; references inside the tree point into the copy. Everything happens
  /// inside the call, up to its activation. Without a parent it goes to the active scene.
  SceneObject& Copy(SceneObject* parent = nullptr) const;
  /// The same, but the copy waits inactive.
  SceneObject& CopyInactive(SceneObject* parent = nullptr) const;

  // Components

  template <std::derived_from<Component> T>
  T& Add() {
    return static_cast<T&>(Attach(std::unique_ptr<Component>(MakeDescribed<T>())));
  }
  /// Adds one that was made by its name.
  Component& Attach(std::unique_ptr<Component> component);
  std::span<const std::unique_ptr<Component>> Components() const { return components; }

  /// The first one that is a `T`; `T` may be a class, a base or an interface.
  template <class T>
  T* Get() const {
    for (const auto& component : components)
      if (T* found = As<T>(*component)) return found;
    return nullptr;
  }
  template <std::derived_from<Component> T>
  T& GetOrAdd() {
    if (T* found = Get<T>()) return *found;
    return Add<T>();
  }
  /// Here or in the nearest parent that has one.
  template <class T>
  T* InParents(Inactive inactive = Inactive::Skip) const;
  /// Here or below, depth first.
  template <class T>
  T* InChildren(Inactive inactive = Inactive::Skip) const;
  template <class T>
  std::vector<T*> AllInChildren(Inactive inactive = Inactive::Skip) const;
  /// Calls `visit(T&)` for each, here and below.
  template <class T, class Visit>
  void Each(Inactive inactive, const Visit& visit) const;

  /// The component as a `T`, or null. Quick: the way from one class to another is worked out only once.
  template <class T>
  static T* As(Component& component);

  // Place: positions in layout pixels with y upwards, angles in degrees against the clock

  const Vec3& LocalPosition() const;
  void SetLocalPosition(const Vec3& value);
  float LocalRotation() const { return localRotation; }
  void SetLocalRotation(float degrees);
  Vec2 LocalScale() const { return localScale; }
  void SetLocalScale(Vec2 value);
  void SetLocalScale(float value) { SetLocalScale({value, value}); }

  Vec3 Position() const;
  void SetPosition(const Vec3& value);
  float Rotation() const;
  void SetRotation(float degrees);
  Vec2 Up() const { return World().y.Normalized(); }
  Vec3 ToWorld(const Vec3& local) const;
  Vec3 ToLocal(const Vec3& world) const;
  const Affine& World() const;
  float Depth() const;
  /// Changes whenever its place in the world does.
  uint32_t PlaceVersion() const;

  /// Its rectangle when it belongs to the interface, else null.
  Rectangle* InterfaceRectangle() const { return rectangle; }

 private:
  friend class Component;
  friend class Rectangle;
  friend class Scene;
  friend class Scenes;
  friend class Template;

  explicit SceneObject(std::string name) : name(std::move(name)) {}

  static std::unique_ptr<SceneObject> New(std::string name);
  using Twins = std::vector<std::pair<Component*, Component*>>;
  std::unique_ptr<SceneObject> CopyTree(Copier& copier, Twins& twins) const;
  /// The whole copy with its fields, in no scene yet.
  std::unique_ptr<SceneObject> CopyApart(Twins& twins) const;
  SceneObject& PlaceCopy(SceneObject* parent, bool active) const;
  void Adopt(std::unique_ptr<SceneObject> child);
  std::unique_ptr<SceneObject> Release(SceneObject& child);
  void SetSceneOfTree(Scene* value);
  void TellChildrenChanged();

  void MarkActive(std::vector<Component*>& found);
  void MarkInactive(std::vector<Component*>& found);
  void Wake();
  void Sleep();

  void MarkMoved() const;
  void UpdateWorld() const;

  std::string name;
  SceneObject* parent = nullptr;
  Scene* scene = nullptr;
  std::vector<std::unique_ptr<SceneObject>> children;
  std::vector<std::unique_ptr<Component>> components;
  Rectangle* rectangle = nullptr;

  mutable Vec3 localPosition;
  float localRotation = 0;
  Vec2 localScale{1, 1};
  mutable Affine world;
  mutable float depth = 0;
  mutable uint32_t placeVersion = 0;
  mutable bool worldValid = false;

  bool activeSelf = true, activeInHierarchy = false, ending = false;
};

namespace detail {
uint32_t NextCastTarget();
template <class T>
uint32_t CastTarget() {
  static const uint32_t number = NextCastTarget();
  return number;
}
}  // namespace detail

template <class T>
T* SceneObject::As(Component& component) {
  if constexpr (std::is_same_v<T, Component>) {
    return &component;
  } else {
    int32_t& offset = component.Description().CastOffset(detail::CastTarget<T>());
    char* whole = static_cast<char*>(dynamic_cast<void*>(&component));
    if (offset == TypeInfo::unknown) {
      T* part = dynamic_cast<T*>(&component);
      offset = part ? int32_t(reinterpret_cast<char*>(part) - whole) : TypeInfo::absent;
    }
    return offset == TypeInfo::absent ? nullptr : reinterpret_cast<T*>(whole + offset);
  }
}

template <class T>
T* SceneObject::InParents(Inactive inactive) const {
  for (const SceneObject* one = this; one; one = one->Parent())
    if (inactive == Inactive::Include || one->Active())
      if (T* found = one->Get<T>()) return found;
  return nullptr;
}

template <class T>
T* SceneObject::InChildren(Inactive inactive) const {
  if (inactive == Inactive::Skip && !Active()) return nullptr;
  if (T* found = Get<T>()) return found;
  for (const auto& child : children)
    if (T* found = child->InChildren<T>(inactive)) return found;
  return nullptr;
}

template <class T, class Visit>
void SceneObject::Each(Inactive inactive, const Visit& visit) const {
  if (inactive == Inactive::Skip && !Active()) return;
  for (size_t i = 0; i < components.size(); ++i)
    if (T* found = As<T>(*components[i])) visit(*found);
  for (size_t i = 0; i < children.size(); ++i) children[i]->Each<T>(inactive, visit);
}

template <class T>
std::vector<T*> SceneObject::AllInChildren(Inactive inactive) const {
  std::vector<T*> all;
  Each<T>(inactive, [&](T& one) { all.push_back(&one); });
  return all;
}

template <class T>
T* Component::Get() const {
  return Object().Get<T>();
}
template <class T>
T* Component::InParents(Inactive inactive) const {
  return Object().InParents<T>(inactive);
}
template <class T>
T* Component::InChildren(Inactive inactive) const {
  return Object().InChildren<T>(inactive);
}

}  // namespace engine
