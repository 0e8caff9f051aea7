#pragma once

#include <string>

#include "engine/describe/content.h"

namespace engine {
class Template;
}

namespace Corvane {

/// A kind of suite, such as "sea-view".
struct SuiteType {
  std::string key;

  bool operator==(const SuiteType&) const = default;
  /// What the hotel's configuration has for it, or null.
  engine::Template* Template() const;
};

}  // namespace Corvane

template <>
struct engine::Content<Corvane::SuiteType> {
  static constexpr const char* expected = "the key of a kind of suite";
  static bool Text(Corvane::SuiteType& value, std::string_view text, const ContentPlace&) {
    return value.key = text, true;
  }
};
