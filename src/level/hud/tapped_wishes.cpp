/*
 * Collects the wishes granted while last orders are left, showing the icon of each in a short row
 * and the sum of their gold beside it. Preparing a level clears both.
 */
#include "level/hud/tapped_wishes.h"

#include <algorithm>

#include "engine/ui/image.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/hud/guest_bubble.h"

namespace Corvane {

void TappedWishes::Describe(engine::Type<TappedWishes>& type) {
  type.Field("wishes", &TappedWishes::wishes).Field("sum", &TappedWishes::sum).Field("clip", &TappedWishes::clip);
  Hears(type, &TappedWishes::OnPrepare, &TappedWishes::OnFinished);
}

void TappedWishes::OnPrepare(const Level_Prepare&) {
  coins = 0;
  clip->Stop();
  clip->Sample("begin", 0);
  for (const auto& wish : wishes->Object().Children()) wish->SetActive(false);
}

void TappedWishes::OnFinished(const Order_Finished& event) {
  const std::shared_ptr<Order> paid = event.Bubble ? event.Bubble->ShownOrder() : nullptr;
  if (!paid || LevelController::LastOrdersLeft() <= 0) return;
  // Chosen before the sum grows, because a sum of zero marks the first wish.
  clip->Play(coins > 0 ? "grow" : "begin");
  // Fractions are cut before doubling: 12.7 paid twice adds 24, not 25.
  coins += int(paid->Reward.Gold.Calculate()) * (paid->isPaidTwice ? 2 : 1);
  sum->SetText("+" + std::to_string(coins));
  constexpr int few = 4;
  const auto& row = wishes->Object().Children();
  // With four showing, the front one goes off before another is taken, and the new one joins at
  // the end.
  if (std::ranges::count_if(row, &engine::SceneObject::ActiveSelf) >= few) row.front()->SetActive(false);
  engine::SceneObject& wish = wishes->Get();
  wish.ToLast();
  wish.InChildren<engine::Image>(engine::Inactive::Include)
      ->SetSprite(event.Bubble->Icon().Get<engine::Image>()->Sprite());
  wish.SetActive(true);
}

}  // namespace Corvane
