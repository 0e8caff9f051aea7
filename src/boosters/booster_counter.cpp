/*
 * Shows one of four things on a booster's badge: the number, the plus, the tick or the infinitive
 * mark. Set picks it from state and, when idle, from whether count is above 0.
 */
#include "boosters/booster_counter.h"

namespace Corvane {

void BoosterCounter::Describe(engine::Type<BoosterCounter>& type) {
  type.Field("counterText", &BoosterCounter::counterText)
      .Field("plus", &BoosterCounter::plus)
      .Field("check", &BoosterCounter::check)
      .Field("infinitive", &BoosterCounter::infinitive);
}

void BoosterCounter::Set(int count, CounterState state) {
  const bool idle = state == CounterState::Idle;
  // 99 is written as it is, 100 and more as 99+.
  counterText->SetText(count >= 100 ? "99+" : std::to_string(count));
  counterText->Object().SetActive(idle && count > 0);
  plus->SetActive(idle && count <= 0);
  check->SetActive(state == CounterState::Active);
  infinitive->SetActive(state == CounterState::Infinitive);
}

}  // namespace Corvane
