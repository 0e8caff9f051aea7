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
  /// Reads a text as content would set it; the field then has that value.
  Value Read(std::string_view text, const ContentPlace& place) const {
    field->ReadText(owner, text, place);
    return Get();
  }
  const Field* What() const { return field; }

 private:
  const Field* field = nullptr;
  void* owner = nullptr;
};

/// Numbers, points and colours have values between two of them; others do not.
bool Flows(const Value& value);
/// The value `part` of the way from one to the other; where there is none, the first one until the end.
Value Between(const Value& from, const Value& to, float part);

}  // namespace engine
