#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "save/keeper.h"

namespace Corvane {

/// Will pay what a new version of the game owes the player. So far it is only kept.
class CompensationController : public Keeping<StateController<CompensationController>> {
 public:
  using Keeping::Keeping;

  bool IsCompensationActive() const { return false; }
  /// How much of what.
  const engine::OrderedMap<std::string, int>& Compens() const { return compensations; }
  void GetCompensation() {}

 private:
  engine::OrderedMap<std::string, int> compensations;
};

}  // namespace Corvane
