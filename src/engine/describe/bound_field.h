#pragma once

#include <string_view>

#include "engine/describe/type.h"

namespace engine {

/// One described field of one object, found once and then read and written every frame.
class BoundField {
 public:
  BoundField() = default;
  /// Reads as false when the object's class has no such field.
  BoundField(Described& object, std::string_view name);

  explicit operator bool() const { return field; }
  Value Get() const { return field->Get(owner); }
  bool Set(const Value& value) const { return field->Set(owner, value); }

 private:
  const Field* field = nullptr;
  void* owner = nullptr;
};

/// A value `part` of the way between two numbers, points or colours; of other kinds the first one, until the end.
Value Between(const Value& from, const Value& to, float part);

}  // namespace engine
