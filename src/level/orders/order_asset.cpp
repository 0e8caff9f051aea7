/*
 * Turns order assets into orders for guests. Some assets describe one kind of order themselves,
 * while the decks and RandomOrder only pick another asset and pass the guest on to its
 * CreateOrder, so choosers can be nested. A null order means that there was nothing to give, and
 * it travels up unchanged to whoever asked. The two decks are made at the first request and then
 * live in the asset, so one round goes on from guest to guest.
 */
#include "level/orders/order_asset.h"

#include "engine/collections/pick.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "level/guests/guest.h"
#include "player/progress/progress_controller.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {

void GuestOrderAsset::Describe(engine::Type<GuestOrderAsset>& type) {
  type.Field("icon", &GuestOrderAsset::icon)
      .Field("config", &GuestOrderAsset::config)
      .Field("rewardConfig", &GuestOrderAsset::rewardConfig)
      .Field("likesRewardConfig", &GuestOrderAsset::likesRewardConfig)
      .Field("servant", &GuestOrderAsset::servant)
      .Field("more", &GuestOrderAsset::more)
      .Field("makesUpForWaiting", &GuestOrderAsset::makesUpForWaiting)
      .Field("showsPay", &GuestOrderAsset::showsPay)
      .Field("leadsOn", &GuestOrderAsset::leadsOn);
}

void RoutineOrder::InitBehavior(engine::BehaviorTree& routine) {
  routine.SetTree(externalBehavior);
  // A guest without a logic tree is allowed: the routine then gets its behaviour but no shared
  // variables.
  if (engine::BehaviorTree* life = guest->LogicBehavior()) routine.Variables().ShareAllOf(life->Variables());
}

template <class T>
static std::unique_ptr<engine::Deck<T>> MakeDeck(const std::vector<T>& options, bool dontShuffle) {
  auto deck = std::make_unique<engine::Deck<T>>();
  deck->SetOptions(options);
  deck->DontShuffle = dontShuffle;
  return deck;
}

void OrderDeck::Describe(engine::Type<OrderDeck>& type) {
  type.Field("options", &OrderDeck::options).Field("dontShuffle", &OrderDeck::dontShuffle);
}

std::shared_ptr<Order> OrderDeck::CreateOrder(Guest& guest) {
  // Made once and then kept, because a new deck for each guest would forget which options the
  // round has already given out.
  if (!deck) {
    if (options.empty()) return engine::Log::Info("options field is not initialized!"), nullptr;
    deck = MakeDeck(options, dontShuffle);
  }
  // Nobody wishes for what they have just had.
  const GuestOrderAsset* last = guest.order ? guest.order->asset : nullptr;
  // This works because PerformOrder::SetOrder replaces guest.order only after CreateOrder has
  // returned, so the earlier order can still be read here. Make() stores the asset that built the
  // order, not the chooser above it, so an option that is itself a deck is not recognised as the
  // last one.
  OrderAsset* option = deck->GetOptionBut(last);
  return option ? option->CreateOrder(guest) : nullptr;
}

std::shared_ptr<Order> RandomOrder::CreateOrder(Guest& guest) {
  if (options.empty()) return engine::Log::Error("{} random order is empty!", Path()), nullptr;
  // Nothing is remembered between calls, so the same option may come twice running. An empty slot
  // in the list gives a null order.
  OrderAsset* option = engine::PickAny(options);
  return option ? option->CreateOrder(guest) : nullptr;
}

void AvailableOrderDeck::Option::Describe(engine::Type<Option>& type) {
  type.Field("upgradeKey", &Option::upgradeKey).Field("tier", &Option::tier).Field("order", &Option::orderAsset);
}

bool AvailableOrderDeck::Option::IsAvailable() const {
  const auto upgrades = ProgressController::Instance()->Upgrades();
  const auto record = upgrades->GetUpgradeData(upgradeKey);
  // An upgrade without a record counts as tier -1, so even an option of tier 0 needs a record.
  // With a record of tier 2, options of tier 2 pass and those of tier 3 do not.
  return tier <= float(record ? record->Tier() : -1);
}

void AvailableOrderDeck::Describe(engine::Type<AvailableOrderDeck>& type) {
  type.Field("options", &AvailableOrderDeck::options).Field("dontShuffle", &AvailableOrderDeck::dontShuffle);
}

std::shared_ptr<Order> AvailableOrderDeck::CreateOrder(Guest& guest) {
  if (!deck) {
    if (options.empty()) return engine::Log::Error("options field is not initialized!"), nullptr;
    deck = MakeDeck(options, dontShuffle);
  }
  // Two rounds, since a round may be under way whose available options have been given out.
  for (size_t draws = 2 * options.size(); draws > 0; --draws)
    if (const Option option = deck->GetOption(); option.orderAsset && option.IsAvailable())
      return option.orderAsset->CreateOrder(guest);
  return nullptr;
}

}  // namespace Corvane
