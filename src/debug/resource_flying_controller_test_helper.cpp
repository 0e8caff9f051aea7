/*
 * Credits the amount written in an input field to the player's balance, then launches a flight
 * from the button to the balance widget. Gold and crystals take the same steps, each with its own
 * field, button and widget.
 */
#include "debug/resource_flying_controller_test_helper.h"

#include "engine/base/read_text.h"
#include "player/money/balance_controller.h"
#include "rewards/flying/resource_flying_controller.h"

namespace Corvane {

using Helper = ResourceFlyingControllerTestHelper;

void Helper::Describe(engine::Type<Helper>& type) {
  type.Field("goldWidget", &Helper::goldWidget)
      .Field("crystWidget", &Helper::crystWidget)
      .Field("goldButton", &Helper::goldButton)
      .Field("crystButton", &Helper::crystButton)
      .Field("goldInput", &Helper::goldInput)
      .Field("crystInput", &Helper::crystInput)
      .Call("AddGold", &Helper::AddGold)
      .Call("AddCryst", &Helper::AddCryst);
}

/// Nothing for what is no number.
static int AmountIn(const engine::InputField& input) {
  int amount = 0;
  // A negative amount is raised to 0, so the balance cannot be lowered from here: "-5" gives 0,
  // "20" gives 20.
  return engine::ReadNumber(input.Value(), amount) ? std::max(amount, 0) : 0;
}

static void LetFly(const engine::SceneObject& source, BalanceWidget& target, FlyingResourceType type, int amount) {
  // The callers have credited the balance by now, so without a controller only the flight is
  // missing.
  if (auto* flights = ResourceFlyingController::Instance()) flights->Launch(source, target, type, amount, true);
}

void Helper::AddGold() {
  const int amount = AmountIn(*goldInput);
  BalanceController::Instance()->AddCoins(amount, {"debug"});
  LetFly(*goldButton, *goldWidget, FlyingResourceType::Gold, amount);
}

void Helper::AddCryst() {
  const int amount = AmountIn(*crystInput);
  BalanceController::Instance()->AddCryst(amount, {"debug"});
  LetFly(*crystButton, *crystWidget, FlyingResourceType::Crystals, amount);
}

}  // namespace Corvane
