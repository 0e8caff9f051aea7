#pragma once

#include <vector>

#include "engine/scene/ref.h"

namespace Corvane {

class Guest;
class GuestQueue;

/// Who was tapped to pay, and will as soon as both they and the hostess are at the desk.
class Bills {
 public:
  /// One tap is enough for all others who stand there, too. Whoever comes later needs another one, as their coin says.
  void Add(Guest& guest, const GuestQueue* line);
  bool Has(const Guest& guest) const;
  bool AreOpen() const { return !billed.empty(); }
  /// Nobody waits for somebody who has paid, or is gone.
  void ForgetSettled();
  /// Of those who were tapped, who is there; or null.
  Guest* FirstThere() const;
  /// Whoever comes to pay and was not tapped yet; those who are there come first.
  Guest* NextToAdd(const GuestQueue* line) const;

 private:
  std::vector<engine::Ref<Guest>> billed;
};

}  // namespace Corvane
