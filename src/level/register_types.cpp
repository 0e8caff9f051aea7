#include "level/register_types.h"

#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "level/characters/generosity.h"
#include "level/characters/guest.h"
#include "level/characters/servant.h"
#include "level/configuration/bonus_order_reward_config.h"
#include "level/configuration/coins_resources.h"
#include "level/configuration/hotel_config.h"
#include "level/desk/dual_reception_desk.h"
#include "level/desk/reception_desk.h"
#include "level/flow/feature_decision.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/flow/level_intro_controller.h"
#include "level/flow/level_stats.h"
#include "level/guests/guest_asset.h"
#include "level/guests/guest_tasks.h"
#include "level/guests/spawn_guest.h"
#include "level/interactables/custom_interactable.h"
#include "level/interactables/failed_interactable.h"
#include "level/interactables/interactable_composite.h"
#include "level/items/item.h"
#include "level/items/item_heap.h"
#include "level/items/item_keeper.h"
#include "level/objectives/objectives_asset.h"
#include "level/orders/directed_orders.h"
#include "level/orders/item_order.h"
#include "level/orders/move_in_order.h"
#include "level/orders/patience.h"
#include "level/orders/rocket_booster.h"
#include "level/queues/guest_queue.h"
#include "level/rooms/seat_pool.h"
#include "level/rooms/suite.h"
#include "level/stations/auto_producer.h"
#include "level/stations/exchange_station.h"
#include "level/stations/fuel_tank.h"
#include "level/stations/give_away_station.h"
#include "level/stations/item_consumer.h"
#include "level/stations/manual_producer.h"
#include "level/stations/refueller.h"
#include "level/stations/routine_station.h"
#include "level/stations/souvenir_feeder.h"
#include "level/stations/station_tasks.h"
#include "level/tree/register_tasks.h"
#include "level/work/hint.h"
#include "level/work/hint_controller.h"
#include "level/work/inventory_test.h"
#include "level/work/selector.h"
#include "level/work/servant_tasks.h"
#include "level/work/task_queue.h"

namespace Corvane {

static void RegisterFlow(engine::Types& types) {
  types.Add<BonusOrderRewardConfig>();
  types.Add<CoinsResourcesAsset>();
  types.Add<ConfigurableCoinAssetProvider>();
  types.Add<CutsceneController>();
  types.Add<HotelConfig>();
  types.Add<HotelConfigHolder>();
  types.Add<LevelController>();
  types.Add<LevelDirector>();
  types.Add<LevelIntroController>();
  types.Add<LevelStats>();
  types.Add<ObjectivesAssetBase>();
  types.Add<DecisionFeatureUnlocked>();
}

static void RegisterPeople(engine::Types& types) {
  types.Add<CharacterQueue>();
  types.Add<CustomGuestAsset>();
  types.Add<Generosity>();
  types.Add<Guest>();
  types.Add<GuestAsset>();
  types.Add<GuestDeck>();
  types.Add<GuestQueue>();
  types.Add<Mood>();
  types.Add<Patience>();
  types.Add<RandomGuest>();
  types.Add<RocketBooster>();
  types.Add<SeatPool>();
  types.Add<Servant>();
  types.Add<Suite>();

  types.Add<ConvertToGuest>();
  types.Add<EvictGuest>();
  types.Add<ExitFromCar>();
  types.Add<InstantMoveIn>();
  types.Add<InstantMoveOut>();
  types.Add<RoomMask>();
  types.Add<SitToCar>();
  types.Add<SpawnGuest>();
  types.Add<WaitTriggerEnter>();
  types.Add<WaitUntilInRoom>();
}

static void RegisterOrders(engine::Types& types) {
  types.Add<AvailableOrderDeck>();
  types.Add<CustomRoutineOrder>();
  types.Add<EmptyOrderAsset>();
  types.Add<MoveInAsset>();
  types.Add<OrderDeck>();
  types.Add<OrderItemAsset>();
  types.Add<OrderItemVariantAsset>();
  types.Add<OrderQueue>();
  types.Add<RandomOrder>();
  types.AddAs<engine::VariableOf<OrderAsset*>>("order");
  types.AddAs<engine::VariableOf<std::vector<OrderAsset*>>>("orders");
  types.AddAs<engine::VariableOf<Order::State>>("orderState");

  types.Add<DirectedOrder>();
  types.Add<FillOrderQueue>();
  types.Add<FilterOrder>();
  types.Add<FilteredDirectedOrder>();
  types.Add<GetUnReservedOrdersCount>();
  types.Add<IssueOrder>();
  types.Add<PerformOrder>();
  types.Add<ReserveOneOrder>();
  types.Add<SetOrderInteractable>();
  types.Add<SetOrderState>();
  types.Add<SetOrderStateDirected>();
  types.Add<WaitForOrder>();
}

static void RegisterStations(engine::Types& types) {
  types.Add<AutoProducer>();
  types.Add<CustomInteractable>();
  types.Add<DualReceptionDesk>();
  types.Add<ExchangeStation>();
  types.Add<FuelTank>();
  types.Add<FueledAutoProducer>();
  types.Add<GiveAwayStation>();
  types.Add<InteractableSelector>();
  types.Add<InteractableSequence>();
  types.Add<Item>();
  types.Add<ItemConsumer>();
  types.Add<ItemConsumerNotifier>();
  types.Add<ItemConsumerVariant>();
  types.Add<ItemHeap>();
  types.Add<ItemKeeper>();
  types.Add<LimitedAutoProducer>();
  types.Add<ManualProducer>();
  types.Add<PersistentProgressTask>();
  types.Add<ReceptionDesk>();
  types.Add<Refueller>();
  types.Add<RoutineInteractible>();
  types.Add<RoutineStation>();
  types.Add<ScratchStation>();
  types.Add<ServantRoutineStation>();
  types.Add<SouvenirFeeder>();
  types.Add<VariantExchangeStation>();
  types.AddAs<engine::VariableOf<ItemType>>("item");

  types.Add<OverrideInteractionTime>();
  types.Add<SetFuelSource>();
  types.Add<SpawnItem>();
}

static void RegisterWork(engine::Types& types) {
  types.Add<Hint>();
  types.Add<HintController>();
  types.Add<InventoryTest>();
  types.Add<Selector>();
  types.Add<TaskQueue>();

  types.Add<DirectedInteract>();
  types.Add<GetServantTaskQueue>();
  types.Add<Interact>();
  types.Add<ServantPerformOperation>();
  types.Add<WaitForNextTask>();
  types.Add<WaitForServant>();
  types.Add<WaitForTask>();
}

void RegisterLevelTypes(engine::Types& types) {
  RegisterFlow(types);
  RegisterPeople(types);
  RegisterOrders(types);
  RegisterStations(types);
  RegisterWork(types);
  RegisterTreeTasks(types);
}

}  // namespace Corvane
