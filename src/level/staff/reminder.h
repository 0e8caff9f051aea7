#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Takes a new player by the hand again: when nothing has been tapped for a while, a finger shows what can be.
class Reminder : public engine::Component {
 public:
  static void Describe(engine::Type<Reminder>& type) { type.Field("after", &Reminder::after); }
  void OnLateFrame() override;

 private:
  static bool PointAtRoom();
  static bool PointAtWaiting();

  float after = 8;   ///< Seconds.
  double next = -1;  ///< When the finger comes; none is due before the level is played.
};

}  // namespace Corvane
