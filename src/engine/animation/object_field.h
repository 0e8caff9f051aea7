#pragma once

#include <string_view>

#include "engine/describe/value.h"

namespace engine {

class SceneObject;
struct ContentPlace;

/// Something of a scene object itself that clips may change, like a described field of a component.
struct ObjectField {
  const char* name;
  Value (*get)(const SceneObject& object);
  void (*set)(SceneObject& object, const Value& value);
  Value (*read)(std::string_view text, const ContentPlace& place);

  /// Null when there is none of that name.
  static const ObjectField* Find(std::string_view name);
  /// "position, x, y, …", for messages.
  static std::string Names();
};

}  // namespace engine
