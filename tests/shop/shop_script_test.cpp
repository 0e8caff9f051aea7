#include "shop/shop_script.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "level/flow/game_controller.h"
#include "save/game_state.h"
#include "shop/keepers.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

/// Stands in for the game scene's starter, with no hotel to load.
class Controls : public GameController {
 public:
  void OnCreate() override { Starter::OnCreate(); }
  void OnFrame() override {}
};

class SilentStore : public Store {
 public:
  void Buy(const std::string& productId) override { listener->OnPurchaseStarted(productId); }
  const std::vector<Product>& Products() const override { return none; }
  std::vector<Product> none;
};

class Shop : public engine::EngineTest {
 protected:
  Shop() : state({{"purchases", [](GameState& owner) { return std::make_shared<PurchasesController>(owner); }}}) {
    state.Reload();
    engine->types.Add<Controls>();
    engine->types.Add<ShopScript>();
    engine->services.Bind<Store>(store);
    EventManager::Subscribe(this, &Shop::OnPurchase);
    EventManager::Subscribe(this, &Shop::OnDone);
    engine::SceneObject::Make("IAPListener").Add<ShopScript>();
  }
  ~Shop() override { EventManager::Drop(this); }
  void OnPurchase(const Purchase_Complete& event) { credited += event.Id + " "; }
  void OnDone(const Purchase_Done&) { ++done; }

  std::shared_ptr<SilentStore> store = std::make_shared<SilentStore>();
  GameState state;
  std::string credited;
  int done = 0;
};

TEST_F(Shop, KeepsAllPurchasesForTheStartMenu) {
  for (const char* product : {"gems", "pack", "gems"}) store->listener->OnPurchasesComplete(product);
  EXPECT_EQ(credited, "");
  EventManager::Fire(StartMenuLoaded{});
  EXPECT_EQ(credited, "gems pack gems ");
  // The start scene is loaded again: its newcomer gives way, and nothing is credited twice.
  engine::SceneObject::Make("IAPListener").Add<ShopScript>();
  Frames(1);
  EventManager::Fire(StartMenuLoaded{});
  store->listener->OnPurchasesComplete("pack");
  EXPECT_EQ(credited, "gems pack gems pack ");
}

TEST_F(Shop, LocksTheControlsNoLongerThanAMinute) {
  EventManager::Fire(StartMenuLoaded{});
  auto& controls = engine::SceneObject::Make("GameController").Add<Controls>();
  store->Buy("gems");
  EXPECT_TRUE(controls.IsControlsLocked());
  store->listener->OnPurchasesFailed("gems", "no money");
  EXPECT_FALSE(controls.IsControlsLocked());

  store->Buy("gems");
  engine->clock.SetScale(0);
  Frames(59 * 20, 0.05);
  EXPECT_TRUE(controls.IsControlsLocked());
  EXPECT_EQ(done, 0);
  Frames(2 * 20, 0.05);
  EXPECT_FALSE(controls.IsControlsLocked());
  EXPECT_EQ(done, 1) << "the buttons that wait for the end may be used again";
  EXPECT_NE(TakeComplaints().find("Waiting too long for a response from the store"), std::string::npos);
  store->listener->OnPurchasesComplete("gems");
  EXPECT_EQ(credited, "gems ") << "late, but paid";
}

TEST_F(Shop, AChangeOfSceneLeavesNothingLockedOrCreditedTooEarly) {
  EventManager::Fire(StartMenuLoaded{});
  engine::SceneObject& starter = engine::SceneObject::Make("GameController");
  starter.Add<Controls>();
  store->Buy("gems");
  EXPECT_FALSE(engine->events.enabled);
  starter.DestroyNow();
  EXPECT_TRUE(engine->events.enabled);

  File("scenes/RestartScene.xml", "<scene/>");
  EventManager::Fire(System_Reload{});
  store->listener->OnPurchasesComplete("gems");
  EXPECT_EQ(credited, "");
  EventManager::Fire(StartMenuLoaded{});
  EXPECT_EQ(credited, "gems ");
}

}  // namespace
}  // namespace Corvane
