#pragma once

#include <memory>

#include "engine/describe/content.h"
#include "engine/draw/material.h"

namespace engine {

/// A material is written as the name of its effect, `material="grey"`, or with values of its own:
/// `<material effect="tint" _Tint="#a0d8ff" _ColorFactor="0.3"/>`.
template <>
struct Content<Material> {
  static constexpr const char* expected = "the name of an effect";
  static bool Text(Material& value, std::string_view text, const ContentPlace& place);
  static void Element(Material& value, const ContentPlace& place);
};

/// Copies of an object share the material until one of them changes its own.
template <>
struct Content<std::shared_ptr<Material>> {
  static constexpr const char* expected = Content<Material>::expected;
  static bool Text(std::shared_ptr<Material>& value, std::string_view text, const ContentPlace& place);
  static void Element(std::shared_ptr<Material>& value, const ContentPlace& place);
};

}  // namespace engine
