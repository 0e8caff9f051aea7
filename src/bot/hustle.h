#pragma once

#include "bot/useful_taps.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Whoever has seen to everything need not watch for long: until there is something to tap again, everybody runs. So do
/// the staff while they have much to do.
/// Lessons that can use the time hear "all-seen-to".
class Hustle : public engine::Component {
 public:
  void OnDeactivate() override;
  void OnLateFrame() override;

 private:
  UsefulTaps taps;
  double nextLook = 0, busyUntil = 0;
};

}  // namespace Corvane
