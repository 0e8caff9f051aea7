#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Takes a new player by the hand again: when what can be done is left undone for a while, a finger shows it. Taps that
/// do nothing don't keep it away, and it goes as soon as the player has understood.
class Reminder : public engine::Component {
 public:
  static void Describe(engine::Type<Reminder>& type) { type.Field("after", &Reminder::after); }
  void OnLateFrame() override;

 private:
  /// A room while one is to be chosen, else the place where a guest waits; null when there is nothing to tap.
  static engine::SceneObject* NextTap();

  float after = 4;  ///< Seconds.
  double next = 0;  ///< When the finger comes.
  engine::Ref<engine::SceneObject> target, finger;
};

}  // namespace Corvane
