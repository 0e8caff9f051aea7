/*
 * Checks the way of a purchase from the store to the player: credited once the start menu is
 * there, saved, and only then confirmed to the store. A slow store keeps what it has sold open
 * until it is confirmed, and the tests decide when it delivers. The fixture counts the events for
 * credited and finished purchases. Around that stand the lock on the controls while a purchase
 * runs, its time limit, and what is left after a change of scene.
 */
#include "shop/purchases/shop_script.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "level/flow/game_controller.h"
#include "save/game_state.h"
#include "services/orvis/fake/orvis_fakes.h"
#include "shop/offers/offers_controller.h"
#include "shop/purchases/purchases_controller.h"
#include "support/engine_test.h"
#include "support/full_disk.h"
#include "windows/window_controller.h"

namespace Corvane {
namespace {

/// Stands in for the game scene's starter, with no hotel to load.
class Controls : public GameController {
 public:
  // Calls the base starter directly and so passes over what GameController itself does here.
  void OnCreate() override { Starter::OnCreate(); }
  void OnFrame() override {}
};

/// Has sold something, and says no more of it until a test has it deliver.
class SlowStore : public Store {
 public:
  const std::vector<Product>& Products() const override { return none; }
  void Buy(const std::string& productId) override { listener->OnPurchaseStarted(productId); }
  void Restore() override {
    // Goes through a copy, since a delivery may be confirmed at once, and Confirm removes from the
    // list.
    for (const Product& product : std::vector(open)) listener->OnPurchasesComplete(product);
  }
  void Confirm(const std::string& transaction) override {
    std::erase_if(open, [&](const Product& product) { return product.transaction == transaction; });
  }
  // Tells nobody. The sale stays open until Restore or a loaded start menu leads to its delivery.
  // The running number keeps two sales of the same product apart.
  void Sell(const std::string& productId) {
    Product& product = open.emplace_back(Product{productId});
    product.transaction = std::to_string(++sold);
  }

  std::vector<Product> none, open;
  int sold = 0;
};

class Shop : public engine::EngineTest {
 protected:
  Shop()
      : state({{"purchases", [](GameState& owner) { return std::make_shared<PurchasesController>(owner); }},
               {"offer", [](GameState& owner) { return std::make_shared<OffersController>(owner); }}}) {
    state.Reload();
    engine->types.Add<Controls>();
    engine->types.Add<ShopScript>();
    engine->services.Bind<Store>(store);
    engine->services.Bind<Orvis::OrvisMetrics>(std::make_shared<Orvis::Fake::OrvisMetricsEditor>());
    // The windows that tell the outcome are empty here, as just their opening is needed.
    for (std::string window : {"PurchaseSuccessWindow", "PurchaseFailedWindow"})
      File("windows/" + window + ".xml",
           "<object name='Empty' rect='fill'><WindowController type='" + window + "'/></object>");
    engine->types.Add<WindowController>();
    EventManager::Subscribe(this, &Shop::OnPurchase);
    EventManager::Subscribe(this, &Shop::OnDone);
    engine::SceneObject::Make("IAPListener").Add<ShopScript>();
  }
  // The event manager must not call back into a fixture that is gone.
  ~Shop() override { EventManager::Drop(this); }
  void OnPurchase(const Purchase_Complete& event) { credited += event.Id + " "; }
  void OnDone(const Purchase_Done&) { ++done; }

  std::shared_ptr<SlowStore> store = std::make_shared<SlowStore>();
  GameState state;
  std::string credited;
  int done = 0;
};

TEST_F(Shop, CreditsWhatWasBoughtOnceTheStartMenuIsThere) {
  for (const char* product : {"gems", "pack", "gems"}) store->Sell(product);
  store->Restore();
  // Delivered, but held back: there is no start menu yet.
  EXPECT_EQ(credited, "");
  EventManager::Fire(StartMenuLoaded{});
  EXPECT_EQ(credited, "gems pack gems ");
  // All three were confirmed, the second "gems" under its own transaction.
  EXPECT_TRUE(store->open.empty());
  // The start scene is loaded again: its newcomer gives way.
  engine::SceneObject::Make("IAPListener").Add<ShopScript>();
  Frames(1);
  store->Sell("pack");
  EventManager::Fire(StartMenuLoaded{});
  EXPECT_EQ(credited, "gems pack gems pack ");
}

TEST_F(Shop, ConfirmsOnlyWhatIsOnTheDisk) {
  store->Sell("gems");
  {
    // Saving fails only within this scope, so the Restore further down finds a disk that works.
    const engine::FullDisk disk;
    EventManager::Fire(StartMenuLoaded{});
  }
  EXPECT_EQ(TakeComplaints(), "The game cannot be saved.\n");
  EXPECT_EQ(credited, "gems ");
  // Credited in the running game but not saved, so the store has to keep it. A confirmation now
  // would lose the purchase if the game ended here.
  EXPECT_EQ(store->open.size(), 1u);
  store->Restore();
  EXPECT_EQ(credited, "gems ") << "it comes again, and is not credited twice";
  EXPECT_TRUE(store->open.empty());
}

TEST_F(Shop, LocksTheControlsNoLongerThanAMinute) {
  EventManager::Fire(StartMenuLoaded{});
  auto& controls = engine::SceneObject::Make("GameController").Add<Controls>();
  store->Buy("gems");
  EXPECT_TRUE(controls.IsControlsLocked());
  store->listener->OnPurchasesFailed("gems", PurchaseFailure::Refused);
  EXPECT_FALSE(controls.IsControlsLocked());

  store->Buy("gems");
  // Game time stands still, so the limit has to be counted in real time.
  engine->clock.SetScale(0);
  // Twenty frames of 0.05 seconds make a second: 59 seconds are still locked, and the two below
  // lead past the minute.
  Frames(59 * 20, 0.05);
  EXPECT_TRUE(controls.IsControlsLocked());
  EXPECT_EQ(done, 1) << "so far only the first one has ended";
  Frames(2 * 20, 0.05);
  EXPECT_FALSE(controls.IsControlsLocked());
  EXPECT_EQ(done, 2) << "the buttons that wait for the end may be used again";
  EXPECT_NE(TakeComplaints().find("Waiting too long for a response from the store"), std::string::npos);
  // Giving up the wait ends only the lock. A sale that arrives afterwards is credited as usual.
  store->Sell("gems");
  store->Restore();
  EXPECT_EQ(credited, "gems ") << "late, but paid";
}

TEST_F(Shop, AChangeOfSceneLeavesNothingLockedOrCreditedTooEarly) {
  EventManager::Fire(StartMenuLoaded{});
  engine::SceneObject& starter = engine::SceneObject::Make("GameController");
  starter.Add<Controls>();
  store->Buy("gems");
  EXPECT_FALSE(engine->events.enabled);
  // The lock would outlive the scene, since the switch for input events belongs to the engine and
  // the starter that set it is gone.
  starter.DestroyNow();
  EXPECT_TRUE(engine->events.enabled);

  File("scenes/RestartScene.xml", "<scene/>");
  // After a reload the script waits for the start menu once more, although it had already been
  // there.
  EventManager::Fire(System_Reload{});
  store->Sell("gems");
  store->Restore();
  EXPECT_EQ(credited, "");
  EventManager::Fire(StartMenuLoaded{});
  EXPECT_EQ(credited, "gems ");
}

}  // namespace
}  // namespace Corvane
