#pragma once

#include <string>

#include "engine/tree/shared.h"

namespace Corvane {

/// A thing in the hotel that a behaviour names: by the tag of a waypoint, by a variable, or by its path.
class SceneObject {
 public:
  enum class ValueType { UseWaypointKey, UseSceneObject, UseWorldPosition };

  SceneObject() = default;
  SceneObject(ValueType valueType, std::string waypointKey, engine::Ref<engine::SceneObject> object)
      : valueType(valueType), sharedSceneObject(object), waypointKey(std::move(waypointKey)) {}

  /// Null when there is none. Of several waypoints with the tag each call may give another one.
  engine::SceneObject* ResolvedObject() const;

  ValueType valueType = ValueType::UseSceneObject;
  engine::Shared<engine::Ref<engine::SceneObject>> sharedSceneObject;
  engine::Shared<std::string> waypointKey;
};

/// The same for a place, which may also be a plain position.
class ScenePosition : public Corvane::SceneObject {
 public:
  using SceneObject::SceneObject;

  /// Where one stands who goes there: a station has a place before it. Null for a plain position.
  engine::SceneObject* Transform() const;
  engine::Vec3 WorldPosition() const;

  engine::Shared<engine::Vec3> position{engine::Vec3()};
};

/// What knows a better place to stand at than its own.
class IStandPoint {
 public:
  virtual ~IStandPoint() = default;
  virtual engine::SceneObject* StandPoint() const = 0;  ///< Null when it has none.
};

}  // namespace Corvane

/// `guest-spawn` is a waypoint's tag, `/People/Spots/Bar` a path, `$desk` a variable whose type says what it holds.
template <>
struct engine::Content<Corvane::SceneObject> {
  static constexpr const char* expected = "a waypoint's tag, the path of an object or a $variable";
  static bool Text(Corvane::SceneObject& value, std::string_view text, const ContentPlace& place);
  static void Copy(Corvane::SceneObject& to, const Corvane::SceneObject& from, const Copier& copier);
};
/// The same, or two numbers.
template <>
struct engine::Content<Corvane::ScenePosition> {
  static constexpr const char* expected = "a waypoint's tag, the path of an object, a position or a $variable";
  static bool Text(Corvane::ScenePosition& value, std::string_view text, const ContentPlace& place);
  static void Copy(Corvane::ScenePosition& to, const Corvane::ScenePosition& from, const Copier& copier);
};
