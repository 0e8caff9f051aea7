#pragma once

#include "engine/describe/operation.h"
#include "engine/draw/sprite_content.h"
#include "engine/ui/text.h"
#include "level/hud/obj_widget.h"
#include "level/orders/order.h"

namespace Corvane {

/// Where dream rooms are the goal: how many guests have missed theirs, and how many may.
class MissesWidget final : public ObjWidget {
 public:
  static void Describe(engine::Type<MissesWidget>& type);

  /// How many the player's level allows, also before it is begun; 0 where another goal counts.
  static int Allowed();
  static bool HasAnyoneMissed();
  /// One more would lose the level that is played.
  static bool IsNoneLeft();

  void OnCreate() override;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnOrderStateChange(const Order::StateChange& change);
  void SetLeft(int value);

  engine::Ref<engine::Text> label;
  const engine::Sprite* bearable = nullptr;
  const engine::Sprite* last = nullptr;  ///< Nobody else may miss theirs.
  engine::Signal<> onMiss;
  int allowed = 0, left = 0;
};

}  // namespace Corvane
