#pragma once

namespace Corvane {

/// Plays one side of the game: levels, lessons, or the menu.
class IAutoBotHandler {
 public:
  virtual ~IAutoBotHandler() = default;
  /// Its turn begins.
  virtual void Reset() {}
  /// Every frame while it is its turn.
  virtual void Update() = 0;
};

}  // namespace Corvane
