#pragma once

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

/// Falls through the hall, and belongs to whoever touches it.
class FallingCoin : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<FallingCoin>& type);

  bool IsCaught() const { return isCaught; }
  void OnPointerDown(engine::PointerEvent& event) override;
  void OnActivate() override;
  void OnDeactivate() override;

  engine::Ref<engine::SceneObject> body;  ///< What is touched.

 private:
  int coins = 0;
  engine::Ref<engine::Text> sum;
  engine::Ref<engine::ClipPlayer> moves;
  bool isCaught = false;
};

/// Lets coins fall during the last orders, so that nobody has to wait for guests.
class GoldRain : public engine::Component {
 public:
  static void Describe(engine::Type<GoldRain>& type);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnLastOrders(const Level_LastOrders& event);
  engine::Routine Fall(float seconds);
  engine::Routine DropOne(float place);

  engine::Template* coin = nullptr;
  float every = 0.3f, width = 1000;  ///< Seconds, and how far they fall from the middle at most.
};

}  // namespace Corvane
