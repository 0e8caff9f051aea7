#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "engine/describe/value.h"

namespace Corvane {

/// Tells the makers what players do.
class AnalyticsControllerOld {
 public:
  using Parameters = std::initializer_list<std::pair<const char*, engine::Value>>;
  static void CustomEvent(const std::string& name, Parameters parameters = {});
};

}  // namespace Corvane
