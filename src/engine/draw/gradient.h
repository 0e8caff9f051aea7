#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/describe/content.h"

namespace engine {

/// Colours that pass into each other. In content, each follows its place between 0 and 1: "0 #5fbb3a  1 #e8392f".
class Gradient {
 public:
  struct Key {
    float place = 0;
    Color color;
  };

  Gradient() = default;
  explicit Gradient(std::vector<Key> keys) : keys(std::move(keys)) {}
  Color At(float place) const;

 private:
  std::vector<Key> keys;  ///< By their places; white without any.
};

template <>
struct Content<Gradient> {
  static constexpr const char* expected = "places between 0 and 1, each with its colour";
  static bool Text(Gradient& value, std::string_view text, const ContentPlace& place);
};

}  // namespace engine
