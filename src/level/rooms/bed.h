#pragma once

#include "engine/animation/rig_player.h"
#include "engine/base/math.h"
#include "engine/describe/type.h"
#include "engine/scene/ref.h"
#include "engine/time/tween.h"

namespace Corvane {

class Suite;

/// The bed of a suite, with its guest in it, or about to get up.
class Bed {
 public:
  static void Describe(engine::Type<Bed>& type);

  explicit Bed(Suite& suite) : suite(suite) {}

  bool IsSleeping() const { return isSleeping; }
  void SetSleeping(bool value);
  /// Nobody lies in it, or is on the way there or out of it.
  bool IsEmpty() const { return !isSleeping && !hop.Playing(); }
  /// At once, if it is on the way.
  void Arrive();
  /// That only looks better; the suite stays its guest's.
  void MakeBed();
  void UpdateSleepFX();

  bool IsSleeper(const engine::SceneObject& part) const {
    return sleeper && part.InParents<engine::RigPlayer>() == sleeper;
  }
  /// On its edge, as its guest did a moment ago.
  bool IsWhereOneSits(engine::Vec3 point) const;

 private:
  void ShowInBed(bool value);
  /// Lets the guest's body jump into bed, or out of it to where the guest is by then.
  void Hop(engine::RigPlayer& body, bool intoBed);

  Suite& suite;
  engine::Ref<engine::RigPlayer> sleeper;    ///< Its guest, as one sees it in bed.
  engine::Ref<engine::SceneObject> sleepFX;  ///< Seen while it sleeps undisturbed.
  engine::Ref<engine::SceneObject> dream;    ///< Seen with that, if it had hoped for another kind of suite.
  engine::Ref<engine::SceneObject> dawn;     ///< Seen for a moment when it wakes up.
  engine::Ref<engine::SceneObject> unmade;   ///< Seen once its guest has got up: the suite is taken.
  bool isSleeping = false;
  engine::Tween hop;
};

}  // namespace Corvane
