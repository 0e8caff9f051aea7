#pragma once

#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace Corvane {

/// The badge of a booster: how many there are and, when there are none, a plus. A tick tells that it is switched on.
class BoosterCounter : public engine::Component {
 public:
  enum class CounterState { Idle, Active, Infinitive };

  static void Describe(engine::Type<BoosterCounter>& type);

  void Set(int count, CounterState state);

 private:
  engine::Ref<engine::Text> counterText;
  engine::Ref<engine::SceneObject> plus, check, infinitive;
};

}  // namespace Corvane
