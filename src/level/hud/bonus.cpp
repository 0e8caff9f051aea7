/*
 * Turns coins into score in two ways. PayFrom pays at once, while Promise queues the present worth
 * and KeepPromise pays the oldest sum later. Both end in PayOut, which raises the score, has the
 * bar animate the coins and fires an update. A queued sum stays as it was when promised, even if
 * guests pay double afterwards. A level that closes without a win empties the queue, and
 * KeepAllPromises does so for every active bonus.
 */
#include "level/hud/bonus.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/ui/text.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/item_order.h"

namespace Corvane {

void Bonus::Describe(engine::Type<Bonus>& type) {
  type.Field("coins", &Bonus::coins)
      .Field("doubles", &Bonus::doubles)
      .Field("sum", &Bonus::sum)
      .Field("order", &Bonus::orders)
      .Field("before", &Bonus::before)
      .Call("TellSum", &Bonus::TellSum)
      .Call("Pay", &Bonus::Pay)
      .Call("Promise", &Bonus::Promise)
      .Call("KeepPromise", &Bonus::KeepPromise);
  Hears(type, &Bonus::OnClosing);
}

void Bonus::OnActivate() {
  engine::AtWork<Bonus>::Add(*this);
  promised.clear();
}

void Bonus::OnDeactivate() { engine::AtWork<Bonus>::Remove(*this); }

// With 50 coins and `doubles` set this is 100 once double pay has been told, and 50 before.
int Bonus::Worth() const { return doubles && LevelController::IsDoublePayTold() ? 2 * coins : coins; }

bool Bonus::DependsOn(const Guest& guest) const {
  return guest.IsServable() && std::ranges::count(orders, guest.order->asset) > 0;
}

bool Bonus::AsksFor(const ItemType& thing) const {
  const auto isThat = [&](const OrderAsset* one) {
    const auto* wish = dynamic_cast<const OrderItemAsset*>(one);
    return wish && wish->Thing() == thing;
  };
  return std::ranges::any_of(orders, isThat) || std::ranges::any_of(before, isThat);
}

void Bonus::TellSum() {
  if (sum) sum->SetText("+" + std::to_string(Worth()));
}

void Bonus::Promise() {
  promised.push_back(Worth());
  // KeepPromise takes the front of the queue, so with older sums waiting one of those is paid
  // here, not the one just added.
  if (LevelController::Closing() && !LevelController::IsPayDoubled()) KeepPromise();
}

/// They may bring the goal.
void Bonus::OnClosing(const Level_Closing& event) {
  if (!event.Won) KeepPromises();
}

void Bonus::KeepPromises() {
  while (!promised.empty()) KeepPromise();
}

void Bonus::KeepAllPromises() {
  for (Bonus* one : engine::AtWork<Bonus>::All()) one->KeepPromises();
}

void Bonus::KeepPromise() {
  // The queue may be empty by now, as OnClosing and KeepAllPromises pay it out ahead of a later
  // call.
  if (promised.empty()) return;
  const int earned = promised.front();
  promised.pop_front();
  PayOut(earned, nullptr);
}

void Bonus::PayOut(int earned, Guest* giver) {
  // Some celebrate longer than the level lasts, and what it earned is paid out by then.
  if (LevelController::Instance() && !LevelController::Playing()) return;
  // Nobody serves this order; it just carries the reward and the giver, who may be null, to the
  // bar's animation.
  const auto paid = std::make_shared<Order>();
  paid->guest = giver;
  paid->Reward = {float(earned), 0};
  ObjectivesController::ScoreObjective->ApplyOrderReward(paid->Reward, false);
  if (auto* scoreBar = engine::Scenes::Get().First<ScoreObjWidget>()) scoreBar->AnimateScoresOver(Object(), paid);
  EventManager::Fire(Objective_Update{ObjectiveType::Gold});
}

}  // namespace Corvane
