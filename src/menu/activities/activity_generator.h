#pragma once

#include <functional>

#include "engine/time/routine.h"

namespace Corvane {

/// Something that the menu shows on its own initiative: calling it makes the routine, which ends when it is over.
using FocusActivity = std::function<engine::Routine()>;

/// Plays one to its end. If it fails, that is logged, and the others go on.
engine::Routine PlayActivity(FocusActivity activity);

/// Is asked whether it has something to show now.
class IActivityGenerator {
 public:
  virtual ~IActivityGenerator() = default;
  /// True together with an activity.
  virtual bool TryGetActivity(FocusActivity& activity) = 0;
  /// Its activity is abandoned; harmless at any time.
  virtual void Interrupt() {}
};

/// Has something to show once after each time that it was armed.
class RequirableActivityGenerator : public IActivityGenerator {
 public:
  void Require(bool cancelOnTried) {
    isRequired = true;
    this->cancelOnTried = cancelOnTried;
  }
  void Cancel() { isRequired = false; }
  bool IsRequired() const { return isRequired; }

  bool TryGetActivity(FocusActivity& activity) override;

 protected:
  virtual engine::Routine Activity() = 0;

 private:
  bool isRequired = false;
  bool cancelOnTried = false;  ///< Handing out the activity disarms it whatever this says.
};

}  // namespace Corvane
