#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/services.h"

namespace Corvane {

/// Counts for the makers what players do.
class Analytics {
 public:
  using Parameters = std::vector<std::pair<std::string, std::string>>;

  static Analytics& Get() { return engine::Services::Get().Find<Analytics>(); }
  virtual ~Analytics() = default;
  virtual void Send(const std::string& event, const Parameters& parameters) = 0;
};

}  // namespace Corvane
