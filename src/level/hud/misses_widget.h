#pragma once

#include "engine/describe/operation.h"
#include "engine/draw/sprite_content.h"
#include "level/hud/obj_widget.h"
#include "level/orders/order.h"

namespace Corvane {

/// Where dream rooms are the goal: how many guests may still miss theirs.
class MissesWidget final : public ObjWidget {
 public:
  static void Describe(engine::Type<MissesWidget>& type);

  /// How many the player's level allows, also before it is begun; 0 where another goal counts.
  static int Allowed();
  /// One more would lose the level that is played.
  static bool IsNoneLeft();

  void OnCreate() override;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnOrderStateChange(const Order::StateChange& change);
  void SetLeft(int value);

  engine::Ref<engine::SceneObject> counter;  ///< Has the label.
  const engine::Sprite* whole = nullptr;     ///< The heart, which breaks once nobody else may miss theirs.
  const engine::Sprite* broken = nullptr;
  engine::Signal<> onMiss;
  int left = 0;
};

}  // namespace Corvane
