/*
 * Holds the table of what a clip can change on a scene object itself, each entry with a getter, a
 * setter and a reader for its text. Find looks an entry up by name and Names lists them for
 * messages. The entries are constants, so the pointers that Find hands out stay valid.
 */
#include "engine/animation/object_field.h"

#include "engine/describe/content.h"
#include "engine/describe/type.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scene_object.h"

namespace engine {

template <float Vec3::* Axis>
static constexpr ObjectField Coordinate(const char* name) {
  // The axis is a template parameter because the entries hold plain function pointers, which a
  // lambda with captures could not become.
  return {name, [](const SceneObject& object) { return Value(object.LocalPosition().*Axis); },
          [](SceneObject& object, const Value& value) {
            // The whole position is read and written back with one part changed, so tracks of x
            // and y can run side by side.
            Vec3 place = object.LocalPosition();
            place.*Axis = value.As<float>();
            object.SetLocalPosition(place);
          },
          detail::ReadArgument<float>};
}

static constexpr ObjectField fields[] = {
    {"position", [](const SceneObject& object) { return Value(object.LocalPosition()); },
     [](SceneObject& object, const Value& value) { object.SetLocalPosition(value.As<Vec3>()); },
     detail::ReadArgument<Vec3>},
    Coordinate<&Vec3::x>("x"),
    Coordinate<&Vec3::y>("y"),
    {"rotation", [](const SceneObject& object) { return Value(object.LocalRotation()); },
     [](SceneObject& object, const Value& value) { object.SetLocalRotation(value.As<float>()); },
     detail::ReadArgument<float>},
    {"scale", [](const SceneObject& object) { return Value(object.LocalScale()); },
     [](SceneObject& object, const Value& value) { object.SetLocalScale(value.As<Vec2>()); },
     [](std::string_view text, const ContentPlace& place) {
       Vec2 scale{1, 1};
       ReadScale(scale, text, place);
       return Value(scale);
     }},
    {"active", [](const SceneObject& object) { return Value(object.ActiveSelf()); },
     [](SceneObject& object, const Value& value) { object.SetActive(value.As<bool>()); }, detail::ReadArgument<bool>},
    {"anchored",
     [](const SceneObject& object) {
       const Rectangle* rectangle = object.InterfaceRectangle();
       // Only an object with an interface rectangle has this; for others the getter gives an empty
       // Value and the setter does nothing.
       return rectangle ? Value(rectangle->AnchoredPosition()) : Value();
     },
     [](SceneObject& object, const Value& value) {
       if (Rectangle* rectangle = object.InterfaceRectangle()) rectangle->SetAnchoredPosition(value.As<Vec2>());
     },
     detail::ReadArgument<Vec2>},
};

const ObjectField* ObjectField::Find(std::string_view name) {
  for (const ObjectField& field : fields)
    if (name == field.name) return &field;
  return nullptr;
}

std::string ObjectField::Names() {
  std::string names;
  for (const ObjectField& field : fields) names += (names.empty() ? "" : ", ") + std::string(field.name);
  return names;
}

}  // namespace engine
