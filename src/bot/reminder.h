#pragma once

#include "bot/useful_taps.h"
#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace Corvane {

struct Game_TaskQueueCounter;

/// Helps whoever hesitates: when somebody of the staff stands about and nobody is sent to what is most urgent, a hand
/// taps it after a while. Taps where nothing is don't keep it away, and it goes as soon as the player has understood.
/// What is called for in vain takes turns with what else there is to do.
class Reminder : public engine::Component {
 public:
  static void Describe(engine::Type<Reminder>& type);
  /// So that lessons about what else is pleasant can wait.
  bool KnowsUsefulTap() { return taps.MostUrgent(); }
  void OnLateFrame() override;

 private:
  void OnTaskGiven(const Game_TaskQueueCounter&);
  /// To give out a room takes nobody of the staff.
  void OnOrderChange(const Order::StateChange& change);
  /// Whoever taps something is not idle.
  void OnTap();
  void Forget();
  /// The player has done something.
  void BeginAnew();

  UsefulTaps taps;
  double since = 0;  ///< The player could have done something, and has not.
  double nextLook = 0, nextCall = 0;
  int calls = 0;       ///< For the same target.
  int tasksGiven = 0;  ///< Whoever has given some knows how to play.
  engine::Ref<engine::SceneObject> target, marker;
  engine::Ref<engine::SceneObject> seen;  ///< Called for in vain, so that other things have their turn.
};

}  // namespace Corvane
