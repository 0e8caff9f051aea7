/*
 * Makes the level's components, tree tasks, assets and tree variables known to the engine's table
 * of types. It is one straight run without conditions or state of its own, and all it changes is
 * the table passed in. Add takes a class as it is, while AddAs also takes a name, used here for
 * variables whose types are template instances. How a class looks from outside is told by the
 * class itself, in its static Describe where it has one.
 */
#include "level/register_types.h"

#include "engine/describe/assets.h"
#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "level/fair/firework.h"
#include "level/fair/koleso.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/flow/level_intro_controller.h"
#include "level/flow/level_stats.h"
#include "level/flow/waves.h"
#include "level/guests/character_queue.h"
#include "level/guests/generosity.h"
#include "level/guests/guest.h"
#include "level/guests/guest_asset.h"
#include "level/guests/guest_queue.h"
#include "level/guests/guest_tasks.h"
#include "level/guests/in_a_hurry.h"
#include "level/guests/meet_the_character.h"
#include "level/guests/mood.h"
#include "level/guests/patience.h"
#include "level/guests/soother.h"
#include "level/guests/spawn_guest.h"
#include "level/guests/tappable.h"
#include "level/guests/thought.h"
#include "level/hud/bonus.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/hourglass.h"
#include "level/hud/last_orders_clock.h"
#include "level/hud/misses_widget.h"
#include "level/hud/obj_widget.h"
#include "level/hud/objective_icon.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/score_script.h"
#include "level/hud/served_in_a_row.h"
#include "level/hud/smiles.h"
#include "level/hud/stage_timer.h"
#include "level/hud/stage_ui.h"
#include "level/hud/timer.h"
#include "level/hud/wish_net.h"
#include "level/interactables/custom_interactable.h"
#include "level/interactables/interactable_composite.h"
#include "level/items/item.h"
#include "level/items/item_heap.h"
#include "level/items/item_keeper.h"
#include "level/items/item_type.h"
#include "level/light/day_night_cycler.h"
#include "level/light/party_lights.h"
#include "level/objectives/objectives_asset.h"
#include "level/orders/bonus_order_reward_config.h"
#include "level/orders/directed_orders.h"
#include "level/orders/item_order.h"
#include "level/orders/move_in_order.h"
#include "level/orders/order.h"
#include "level/orders/order_asset.h"
#include "level/orders/order_queue.h"
#include "level/orders/order_tally.h"
#include "level/orders/perform_order.h"
#include "level/rooms/dual_reception_desk.h"
#include "level/rooms/mess.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/seat_pool.h"
#include "level/rooms/suite.h"
#include "level/second_chance/second_chance_window.h"
#include "level/staff/hint.h"
#include "level/staff/hint_controller.h"
#include "level/staff/inventory_test.h"
#include "level/staff/selector.h"
#include "level/staff/servant.h"
#include "level/staff/servant_states.h"
#include "level/staff/servant_tasks.h"
#include "level/staff/task_marker.h"
#include "level/staff/task_queue.h"
#include "level/staff/urgent.h"
#include "level/stations/auto_producer.h"
#include "level/stations/company.h"
#include "level/stations/exchange_station.h"
#include "level/stations/fireplace.h"
#include "level/stations/fuel_tank.h"
#include "level/stations/give_away_station.h"
#include "level/stations/item_consumer.h"
#include "level/stations/manual_producer.h"
#include "level/stations/refueller.h"
#include "level/stations/reunion.h"
#include "level/stations/routine_station.h"
#include "level/stations/souvenir_feeder.h"
#include "level/stations/station.h"
#include "level/stations/station_tasks.h"
#include "level/tree/camera_tasks.h"
#include "level/tree/level_tasks.h"
#include "level/tree/player_tasks.h"
#include "level/tree/scene_tasks.h"
#include "level/tree/waiting_tasks.h"
#include "level/tree/walking_tasks.h"
#include "level/windows/enter_name_window.h"
#include "level/windows/level_exit_window.h"
#include "level/windows/level_failed_window.h"
#include "level/windows/objectives_window.h"
#include "level/windows/pause_window.h"
#include "level/windows/play_window.h"
#include "level/windows/retry_level_window.h"
#include "level/windows/win_window.h"
#include "level/windows/win_window_gold_counter.h"
#include "level/windows/win_window_objective_widget.h"

namespace Corvane {

// The table belongs to the caller and is only filled here. Each type must be declared at this
// point, which is what the long list of includes is for. One header may bring several:
// order_asset.h has both decks, RandomOrder, CustomRoutineOrder and EmptyOrderAsset, so dropping
// an include can take away more than the one class it is named after.
void RegisterLevelTypes(engine::Types& types) {
  // The blocks go broadly by the folders of the includes, with light put first. Inside a block the
  // order is mostly alphabetical, though not everywhere, so look through the whole block before
  // adding a type.
  types.Add<DayNightCycler>();
  types.Add<PartyLights>();
  types.Add<SpriteSwapperBlock>();

  types.Add<Firework>();
  types.Add<Koleso>();

  types.Add<CutsceneController>();
  types.Add<GameController>();
  // Code that uses its instance cannot count on there being one: PerformOrder checks for null
  // before it asks whether the errands are done.
  types.Add<LevelController>();
  types.Add<LevelDirector>();
  types.Add<LevelIntroController>();
  types.Add<LevelStats>();
  types.Add<Waves>();

  types.Add<CharacterQueue>();
  types.Add<ConvertToGuest>();
  types.Add<CustomGuestAsset>();
  types.Add<EvictGuest>();
  types.Add<ExitFromCar>();
  types.Add<Generosity>();
  // PerformOrder must run on an object that has this component; FindGuest throws a logic_error
  // otherwise.
  types.Add<Guest>();
  types.Add<GuestAsset>();
  types.Add<GuestDeck>();
  types.Add<GuestQueue>();
  types.Add<InAHurry>();
  types.Add<InstantMoveIn>();
  types.Add<InstantMoveOut>();
  types.Add<MeetTheCharacter>();
  types.Add<Mood>();
  types.Add<Patience>();
  types.Add<RandomGuest>();
  types.Add<RoomMask>();
  types.Add<SitToCar>();
  types.Add<Soother>();
  types.Add<SpawnGuest>();
  // A guest whose order has leadsOn set needs this component, because Service::End calls Remember
  // on it without a check once the service has succeeded.
  types.Add<Tappable>();
  types.Add<Thought>();
  types.Add<WaitTriggerEnter>();
  types.Add<WaitUntilInRoom>();

  types.Add<Bonus>();
  types.Add<BuildObjWidget>();
  types.Add<CanvasPin>();
  types.Add<LastOrdersClock>();
  types.Add<WishNet>();
  // PerformOrder takes one for the servant role of the order, and goes on without it when there is
  // none to take.
  types.Add<GuestBubble>();
  types.Add<GuestCounter>();
  types.Add<Hourglass>();
  types.Add<MissesWidget>();
  types.Add<NoBanishedObjWidget>();
  types.Add<NoExpiredObjWidget>();
  types.Add<NoTrashObjWidget>();
  types.Add<ObjectiveIcon>();
  types.Add<ObjectiveToggle>();
  types.Add<ScoreFabEndState>();
  types.Add<ScoreFlyTo>();
  types.Add<ScoreTakePlace>();
  types.Add<ScoreObjWidget>();
  types.Add<ScoreScript_Gold>();
  types.Add<ScoreScript_Keys>();
  types.Add<ScoreScript_Likes>();
  types.Add<ScoreScript_MatchKeys>();
  types.Add<ScoreScript_Smiles>();
  types.Add<ScoresSamplePool>();
  types.Add<ServedInARow>();
  types.Add<ShowScoreState>();
  types.Add<Smiles>();
  types.Add<StageTimer>();
  types.Add<StageTopUIGradient>();
  types.Add<StageUI>();
  types.Add<TimeSlider>();
  types.Add<Timer>();

  types.Add<CustomInteractable>();
  types.Add<InteractableSelector>();
  types.Add<InteractableSequence>();

  types.Add<Item>();
  types.Add<ItemHeap>();
  types.Add<ItemKeeper>();
  // A template instance has no short class name of its own, so the name is given here.
  types.AddAs<engine::VariableOf<ItemType>>("item");

  types.Add<ObjectivesAssetBase>();

  // OrderAsset and GuestOrderAsset are abstract, and neither is added in this block. The fields of
  // GuestOrderAsset reach a concrete class through Base<GuestOrderAsset>() in its description, as
  // GuestRoutineOrder does it.
  types.Add<AvailableOrderDeck>();
  types.Add<BonusOrderRewardConfig>();
  // Adds nothing to GuestRoutineOrder<RoutineOrder> but a plain name, under which that template
  // instance can go through Add like any other class.
  types.Add<CustomRoutineOrder>();
  types.Add<DirectedOrder>();
  // Its orders are COMPLETE from their construction and have no routine, so PerformOrder has
  // nothing to wait for.
  types.Add<EmptyOrderAsset>();
  types.Add<FillOrderQueue>();
  types.Add<FilterOrder>();
  types.Add<FilteredDirectedOrder>();
  types.Add<GetUnReservedOrdersCount>();
  types.Add<IssueOrder>();
  types.Add<MoveInAsset>();
  // The same word is the name under which PerformOrder::SetOrder asks the routine tree for its
  // variable of this type.
  types.AddAs<engine::VariableOf<Order::State>>("orderState");
  // Holds a pointer to the abstract base, so one variable can name a single kind of order as well
  // as a deck. PerformOrder takes its asset as a shared value of this same type.
  types.AddAs<engine::VariableOf<OrderAsset*>>("order");
  types.AddAs<engine::VariableOf<std::vector<OrderAsset*>>>("orders");
  // The deck is part of the asset's own state, so guests who order from the same asset draw from
  // the same round.
  types.Add<OrderDeck>();
  types.Add<OrderItemAsset>();
  types.Add<OrderItemVariantAsset>();
  // Other code reaches it by OrderQueue::Get with a name, so two queues alive at once need
  // different names for both to be found.
  types.Add<OrderQueue>();
  // Its description does more than list fields: it offers Renew as a call and binds OnStateChange,
  // through which the tally learns of served orders.
  types.Add<OrderTally>();
  types.Add<PerformOrder>();
  types.Add<RandomOrder>();
  types.Add<ReserveOneOrder>();
  types.Add<SetOrderInteractable>();
  types.Add<SetOrderState>();
  // Takes the field "state" from SetOrderState through Base and adds only the character, so a
  // change to the base's field reaches both tasks.
  types.Add<SetOrderStateDirected>();
  // Bound to order state changes in its description, like OrderTally, and so does not have to look
  // at all guests at each tick.
  types.Add<WaitForOrder>();

  types.Add<DualReceptionDesk>();
  types.Add<Mess>();
  types.Add<ReceptionDesk>();
  types.Add<SeatPool>();
  types.Add<Suite>();

  types.Add<SecondChanceWindow>();

  types.Add<DirectedInteract>();
  types.Add<GetServantTaskQueue>();
  types.Add<Hint>();
  types.Add<HintController>();
  types.Add<Interact>();
  types.Add<InventoryTest>();
  types.Add<Selector>();
  // PerformOrder looks one up by the role a station asks for, and takes a missing servant to mean
  // that nobody is coming.
  types.Add<Servant>();
  types.Add<ServantHandState>();
  types.Add<ServantHideHands>();
  types.Add<ServantPerformOperation>();
  types.Add<SuperBellboyState>();
  types.Add<TaskMarker>();
  types.Add<TaskQueue>();
  types.Add<Urgent>();
  types.Add<WaitForNextTask>();
  types.Add<WaitForServant>();
  types.Add<WaitForTask>();

  types.Add<AutoProducer>();
  types.Add<Company>();
  types.Add<Reunion>();
  types.Add<WorthSign>();
  types.Add<ExchangeStation>();
  types.Add<Fireplace>();
  types.Add<Firewood>();
  types.Add<FuelTank>();
  types.Add<FueledAutoProducer>();
  types.Add<GiveAwayStation>();
  types.Add<ItemConsumer>();
  types.Add<ItemConsumerNotifier>();
  types.Add<ItemConsumerVariant>();
  types.Add<LimitedAutoProducer>();
  types.Add<ManualProducer>();
  types.Add<OverrideInteractionTime>();
  types.Add<PersistentProgressTask>();
  types.Add<Refueller>();
  types.Add<RoutineInteractible>();
  types.Add<RoutineStation>();
  types.Add<ScratchStation>();
  types.Add<ServantRoutineStation>();
  types.Add<SetFuelSource>();
  types.Add<SouvenirFeeder>();
  types.Add<SpawnItem>();
  types.Add<Station>();
  types.Add<VariantExchangeStation>();
  types.Add<WarmTask>();

  types.Add<AdvancedWait>();
  types.Add<AnalyticCustomEventAction>();
  types.Add<CheckTokenTutorAction>();
  types.Add<DirectedBark>();
  types.Add<DirectedEmote>();
  types.Add<DirectedGoTo>();
  types.Add<Face>();
  types.Add<FaceCamera>();
  types.Add<FaceCompass>();
  types.Add<FindWaypoint>();
  types.Add<FindWaypointShared>();
  types.Add<GetClipLength>();
  types.Add<GetDirectorValue>();
  types.Add<GoTo>();
  types.Add<IsUpgradeReceived>();
  types.Add<PlayTrainerEmote>();
  types.Add<Routine>();
  types.Add<SendEventToAllGuests>();
  types.Add<SetCamera>();
  types.Add<SetSpriteColor>();
  types.Add<TeleportTo>();
  types.Add<ToggleStageUI>();
  types.Add<Toss>();
  types.Add<TransferSharedVariable>();
  types.Add<WaitForEvent>();
  types.Add<WaitForLevelEnd>();
  types.Add<WaitUnscaled>();

  types.Add<EnterNameWindow>();
  types.Add<LevelExitWindow>();
  types.Add<LevelFailedWindow>();
  types.Add<ObjectiveWindowShowObjsState>();
  types.Add<ObjectivesWindow>();
  types.Add<PauseWindow>();
  types.Add<PlayWindow>();
  types.Add<RetryLevelWindow>();
  types.Add<WinWindow>();
  types.Add<WinWindowEndState>();
  types.Add<WinWindowGoldCounter>();
  types.Add<WinWindowGoldCounterState>();
  types.Add<WinWindowObjectiveWidget>();
}

}  // namespace Corvane
