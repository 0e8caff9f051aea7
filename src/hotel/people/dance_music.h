#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace Corvane {

/// Music to which everybody in the hotel sways as long as it is active.
class DanceMusic : public engine::Component {
 public:
  static void Describe(engine::Type<DanceMusic>&) {}

  void OnActivate() override { Start(Play()); }
  void OnDeactivate() override;

 private:
  engine::Routine Play();
};

}  // namespace Corvane
