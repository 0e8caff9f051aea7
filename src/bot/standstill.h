#pragma once

#include <string>
#include <unordered_map>

#include "engine/scene/ref.h"

namespace Corvane {

class Guest;

/// Notices when the game does not go on any more, and says whom it waits for.
class Standstill {
 public:
  /// Every frame. Throws when something has stood still for too long.
  void Watch();

 private:
  /// How something was when it last changed.
  struct Moment {
    std::string state;
    double since = 0;
    /// Whether it has been like that for so long by now.
    bool Lasts(std::string now, double time, double patience);
  };
  void WatchGuests();

  Moment game;
  std::unordered_map<engine::Ref<Guest>, Moment> guests;
  double nextLook = 0;
};

}  // namespace Corvane
