/*
 * Reads a value of any held type as a number, an object or a text, and compares two of them.
 * `Read` in the header builds on `ReadNumber`, `PartOf` and `ObjectOf`; all of them work on
 * `holder` and leave it unchanged.
 */
#include "engine/describe/value.h"

#include <fmt/format.h>

#include "engine/describe/assets.h"
#include "engine/scene/scene_object.h"

namespace engine {

// Text is never parsed: a held "3" gives false, and `number` then stays as it was.
bool Value::ReadNumber(double& number) const {
  if (const bool* held = std::get_if<bool>(&holder)) return number = *held, true;
  if (const int* held = std::get_if<int>(&holder)) return number = *held, true;
  if (const float* held = std::get_if<float>(&holder)) return number = double(*held), true;
  return false;
}

// Null comes back without asking `fits`, so `Read` has to tell an empty reference from an object
// without a fitting part. A component that does not fit is not searched for its neighbours.
Referable* Value::PartOf(Referable* target, bool (*fits)(Referable&)) {
  if (!target || fits(*target)) return target;
  if (auto* object = dynamic_cast<SceneObject*>(target))
    for (const auto& component : object->Components())
      if (fits(*component)) return component.get();
  return nullptr;
}

SceneObject* Value::ObjectOf(Referable* target) {
  if (auto* component = dynamic_cast<Component*>(target)) return &component->Object();
  return dynamic_cast<SceneObject*>(target);
}

std::string Value::Text() const {
  struct Writer {
    std::string operator()(std::monostate) const { return "nothing"; }
    std::string operator()(bool value) const { return value ? "true" : "false"; }
    std::string operator()(int value) const { return fmt::to_string(value); }
    std::string operator()(float value) const { return fmt::to_string(value); }
    std::string operator()(const std::string& value) const { return value; }
    std::string operator()(const Vec3& value) const { return fmt::format("{} {} {}", value.x, value.y, value.z); }
    std::string operator()(const Color& value) const {
      return fmt::format("{} {} {} {}", value.r, value.g, value.b, value.a);
    }
    std::string operator()(const Ref<Referable>& value) const {
      SceneObject* object = ObjectOf(value.Get());
      return object ? object->Path() : "nothing";
    }
    // Without this overload a pointer would convert to `bool` and be written as "true" or "false".
    std::string operator()(const Asset* value) const { return value ? value->Path() : "nothing"; }
    std::string operator()(const std::vector<Ref<Referable>>& value) const {
      return fmt::format("{} objects", value.size());
    }
    std::string operator()(const Other& other) const { return ClassName(other.value.type()); }
  };
  return std::visit(Writer{}, holder);
}

bool Value::operator==(const Value& other) const {
  double here = 0, there = 0;
  // Numbers compare across types, so true, 1 and 1.0f are equal. As doubles, the int 16777217 and
  // the float 16777216 stay different.
  if (ReadNumber(here) && other.ReadNumber(there)) return here == there;
  if (holder.index() != other.holder.index()) {
    // An empty reference equals nothing at all.
    auto empty = [](const Value& value) {
      const auto* ref = std::get_if<Ref<Referable>>(&value.holder);
      const auto* asset = std::get_if<Asset*>(&value.holder);
      return value.Empty() || (ref && !*ref) || (asset && !*asset);
    };
    return empty(*this) && empty(other);
  }
  // A held type without a comparison of its own is not even equal to itself, as its `same` returns
  // false.
  return holder == other.holder;
}

}  // namespace engine
