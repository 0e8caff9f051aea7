/*
 * Turns content's text into a layer: a number is taken as it is, anything else is looked up as a
 * name.
 */
#include "engine/draw/sorting_layer.h"

#include <algorithm>

#include "engine/base/read_text.h"

namespace engine {

std::optional<SortingLayer> SortingLayer::Named(std::string_view name) {
  constexpr std::string_view middle = "Default";
  // Answered before the asset is loaded, so it works without one.
  if (name == middle) return SortingLayer();
  const auto* layers = Assets::Get().Load<SortingLayers>("sorting-layers");
  if (!layers) return {};
  auto place = std::ranges::find(layers->names, name);
  if (place == layers->names.end()) return {};
  // With the names Back, Default, Front, Back becomes -1 and Front 1.
  return SortingLayer(int(place - std::ranges::find(layers->names, middle)));
}

bool Content<SortingLayer>::Text(SortingLayer& value, std::string_view text, const ContentPlace&) {
  if (ReadNumber(text, value.number)) return true;
  const std::optional<SortingLayer> named = SortingLayer::Named(text);
  if (named) value = *named;
  return named.has_value();
}

}  // namespace engine
