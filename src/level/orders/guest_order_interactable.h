#pragma once

namespace Corvane {

class Guest;

/// A station where a guest is served in person.
class IGuestOrderInteractable {
 public:
  virtual ~IGuestOrderInteractable() = default;
  /// Null while nobody waits there.
  virtual Guest* Customer() const = 0;
};

}  // namespace Corvane
