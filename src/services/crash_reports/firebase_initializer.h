#pragma once

#include "engine/describe/listeners.h"

namespace Corvane {

/// Starts Firebase once a run and tells when it can be used.
class FirebaseInitializer {
 public:
  FirebaseInitializer();

  bool FirebaseReadyToUse() const { return readyToUse; }
  /// Told once; who comes later asks `FirebaseReadyToUse`.
  engine::Listeners<> OnInitialized;

 private:
  void Finish(const std::string& problem);

  bool readyToUse = false;
};

}  // namespace Corvane
