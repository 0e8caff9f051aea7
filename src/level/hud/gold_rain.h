#pragma once

#include <optional>

#include "engine/animation/clip_player.h"
#include "engine/input/pointer.h"
#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "engine/ui/text.h"

namespace engine {
class Template;
}

namespace Corvane {

struct Level_LastOrders;
struct Level_Prepare;

/// Lies on the floor until somebody touches it, and then flies into the goal's bar.
class FallingCoin : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<FallingCoin>& type);

  bool IsCollected() const { return isCollected; }
  void Collect();
  void OnPointerDown(engine::PointerEvent&) override { Collect(); }
  void OnActivate() override;
  void OnDeactivate() override;

  engine::Ref<engine::SceneObject> body;  ///< What is touched.

 private:
  engine::Routine FlyAway(int paid);

  int coins = 0;
  engine::Ref<engine::Text> sum;
  engine::Ref<engine::ClipPlayer> moves;
  bool isCollected = false;
};

/// From the last orders until all cheer, those who have paid toss one coin after another onto its rectangle while no
/// guest can be served. Without them they fall from above. What still lies there is collected at the end.
class GoldRain : public engine::Component {
 public:
  static void Describe(engine::Type<GoldRain>& type);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnLastOrders(const Level_LastOrders&) { Start(Fall()); }
  engine::Routine Fall();
  void Toss(engine::Vec2 place) const;
  /// Where nobody stands, no wish hangs and no other coin lies.
  std::optional<engine::Vec2> FreePlace() const;
  bool IsFree(engine::Vec2 place) const;

  engine::Template* coin = nullptr;
  float every = 0.8f;  ///< Seconds.
};

}  // namespace Corvane
