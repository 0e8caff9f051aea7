/*
 * Ties a field to its object by name and blends two values by a part.
 */
#include "engine/describe/bound_field.h"

namespace engine {

BoundField::BoundField(Described& object, std::string_view name) {
  const TypeInfo::Of<Field>* found = object.Description().FindField(name);
  if (!found) return;
  field = found->what.get();
  // The shift counts from the start of the whole object, which is what dynamic_cast to void*
  // yields.
  owner = static_cast<char*>(dynamic_cast<void*>(&object)) + found->shift;
}

bool Flows(const Value& value) {
  const Value::Holder& held = value.Held();
  return std::holds_alternative<float>(held) || std::holds_alternative<int>(held) ||
         std::holds_alternative<Vec3>(held) || std::holds_alternative<Color>(held);
}

Value Between(const Value& from, const Value& to, float part) {
  // Values that do not flow switch here: at 0.9 the result is still the first one, at 1 it is the
  // second.
  if (part == 1) return to;
  if (!Flows(from)) return from;
  if (float a = 0, b = 0; from.Read(a) && to.Read(b)) return Lerp(a, b, part);
  if (Vec3 a, b; from.Read(a) && to.Read(b)) return Lerp(a, b, part);
  if (Color a, b; from.Read(a) && to.Read(b)) return Lerp(a, b, part);
  return from;
}

}  // namespace engine
