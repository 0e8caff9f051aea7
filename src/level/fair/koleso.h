#pragma once

#include <vector>

#include "engine/animation/curve.h"
#include "engine/time/routine.h"
#include "hotel/people/character.h"

namespace Corvane {

class GuestQueue;

/// A ferris wheel. It turns step by step, and at each stop the cabin below lets its rider out and the next one in. The
/// riders' routines hear "koleso-in", "koleso-start" and "koleso-out", and tell when they have entered or left.
class Koleso : public engine::Component {
 public:
  using Thing = engine::Ref<engine::SceneObject>;

  static void Describe(engine::Type<Koleso>& type);

  /// The queue's current guest boards next.
  void Enqueue();
  void OnRiderEnter(Thing) { letIn = false; }
  void OnRiderExit(Thing) { letOut = false; }

  void OnStart() override;
  void OnFrame() override;

 private:
  using Rider = engine::Ref<Character>;

  void OnLevelReset(const Level_Reset&);
  void Step();
  engine::Routine LoadRoutine();
  bool MustWait();
  void TakeIn(Rider rider);
  void Turn();

  engine::Ref<GuestQueue> queue;
  std::vector<Thing> cabins;
  engine::Curve rotationCurve;
  float segmentTime = 2;
  float segmentAngle = 30;

  bool letIn = false, letOut = false;  ///< Waits for the rider who gets in, and for the one who gets out.
  float t = 0;
  bool isMoving = false;
  std::vector<Rider> riders;
  Rider queuedRider;
  size_t current = 0;  ///< The cabin below.
  float startRotation = 0, endRotation = 0;
};

}  // namespace Corvane
