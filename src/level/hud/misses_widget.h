#pragma once

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace Corvane {

struct Level_Closing;
struct Level_Prepare;

/// Where dream rooms are the goal: a heart for each guest who may miss theirs.
class MissesWidget final : public engine::Component {
 public:
  static void Describe(engine::Type<MissesWidget>& type);

  /// How many the player's level allows, also before it is begun; 0 where another goal counts.
  static int Allowed();
  /// Whoever goes to another room than that of their dreams costs one now.
  static bool AreCounted();
  /// One more would lose the level that is played.
  static bool IsNoneLeft();
  /// A heart breaks if this guest gives up, or takes another room.
  static bool Counts(const Order& order);

  /// Somebody who would cost one is about to give up, and could still have their room.
  bool IsInDanger() const;

  void OnCreate() override;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnClosing(const Level_Closing& event);
  void OnOrderStateChange(const Order::StateChange& change);
  void SetLeft(int value);
  /// The last one that was lost is seen to break there, and flies to its place.
  void BreakBeside(const Guest& guest);

  engine::Ref<engine::SceneObject> hearts;  ///< Whole or broken. One too many is seen only when it breaks.
  engine::Ref<engine::SceneObject> last;    ///< Seen while none is whole.
  int allowed = 0, left = 0;
};

}  // namespace Corvane
