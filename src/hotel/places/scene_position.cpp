#include "hotel/places/scene_position.h"

#include "hotel/places/waypoint.h"

namespace Corvane {

engine::SceneObject* SceneObject::ResolvedObject() const {
  return valueType == ValueType::UseWaypointKey ? Waypoint::Get(waypointKey, false) : sharedSceneObject.Get().Get();
}

engine::SceneObject* ScenePosition::Transform() const {
  if (valueType == ValueType::UseWorldPosition) return nullptr;
  engine::SceneObject* object = ResolvedObject();
  if (!object) return nullptr;
  for (const auto& component : object->Components())
    if (auto* station = engine::SceneObject::As<IStandPoint>(*component))
      if (engine::SceneObject* point = station->StandPoint()) return point;
  return object;
}

engine::Vec3 ScenePosition::WorldPosition() const {
  const engine::SceneObject* place = Transform();
  return place ? place->Position() : position.Get();
}

}  // namespace Corvane

using Corvane::ScenePosition;
using ValueType = Corvane::SceneObject::ValueType;

bool engine::Content<Corvane::SceneObject>::Text(Corvane::SceneObject& value, std::string_view text,
                                                 const ContentPlace& place) {
  const auto variable = text.starts_with('$') ? Variable::Declared(text.substr(1), place) : nullptr;
  const bool isKey = variable ? variable->Type() == typeid(std::string) : !text.empty() && !std::strchr("$/.", text[0]);
  value.valueType = isKey ? ValueType::UseWaypointKey : ValueType::UseSceneObject;
  if (isKey)
    ReadValue(value.waypointKey, text, place);
  else
    ReadValue(value.sharedSceneObject, text, place);
  return true;
}

void engine::Content<Corvane::SceneObject>::Copy(Corvane::SceneObject& to, const Corvane::SceneObject& from,
                                                 const Copier& copier) {
  to.valueType = from.valueType;
  CopyValue(to.sharedSceneObject, from.sharedSceneObject, copier);
  CopyValue(to.waypointKey, from.waypointKey, copier);
}

bool engine::Content<ScenePosition>::Text(ScenePosition& value, std::string_view text, const ContentPlace& place) {
  const auto variable = text.starts_with('$') ? Variable::Declared(text.substr(1), place) : nullptr;
  if (variable ? variable->Type() != typeid(Vec3) : Numbers(text).size() < 2)
    return Content<Corvane::SceneObject>::Text(value, text, place);
  value.valueType = ValueType::UseWorldPosition;
  ReadValue(value.position, text, place);
  return true;
}

void engine::Content<ScenePosition>::Copy(ScenePosition& to, const ScenePosition& from, const Copier& copier) {
  Content<Corvane::SceneObject>::Copy(to, from, copier);
  CopyValue(to.position, from.position, copier);
}
