#pragma once

#include <optional>

#include "engine/describe/assets.h"

namespace engine {

/// "sorting-layers.xml": the names of the layers from the back to the front. "Default" is layer 0.
class SortingLayers : public Asset {
 public:
  static void Describe(Type<SortingLayers>& type) { type.Field("names", &SortingLayers::names); }
  std::vector<std::string> names;
};

/// Higher layers are drawn in front, whatever the order within them. Content names one, or gives its number.
struct SortingLayer {
  constexpr SortingLayer(int number = 0) : number(number) {}
  constexpr operator int() const { return number; }
  /// Nothing when there is none of that name.
  static std::optional<SortingLayer> Named(std::string_view name);

  int number;
};

template <>
struct Content<SortingLayer> {
  static constexpr const char* expected = "a whole number, or a name out of sorting-layers.xml";
  static bool Text(SortingLayer& value, std::string_view text, const ContentPlace&);
};

}  // namespace engine
