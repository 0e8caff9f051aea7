#pragma once

#include "configuration/objective_type.h"

namespace Corvane {

class LevelInfo;

/// Something that decides how a level ends. Each one lives for the whole run and is set up anew for every level.
class ILevelObjective {
 public:
  virtual ~ILevelObjective() = default;

  virtual ObjectiveType Type() const = 0;
  /// Whether the level has it.
  virtual bool IsActive() const = 0;
  virtual bool IsComplete() const = 0;
  virtual bool ForceLevelEnd() const { return false; }
  /// The level goes on, even when everything is complete.
  virtual bool AllowToContinue() const { return false; }

  /// What the designer set for the level.
  virtual void Reload(const LevelInfo& level) = 0;
  /// Forgets what was played.
  virtual void Reset() = 0;
  /// Play begins.
  virtual void Start() {}
};

}  // namespace Corvane
