#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Level_LastOrders;
struct Level_Prepare;

/// Counts the seconds for which guests still pay double, once the goal is reached.
class LastOrdersClock : public engine::Component {
 public:
  static void Describe(engine::Type<LastOrdersClock>& type);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnLastOrders(const Level_LastOrders& event);
  engine::Routine CountDown(float seconds);

  engine::Ref<engine::SceneObject> dial;  ///< Only seen meanwhile.
  engine::Ref<engine::Image> ring;
  engine::Ref<engine::Text> left;
};

}  // namespace Corvane
