#include "services/network/network_controller.h"

#include "events/event_manager.h"
#include "events/system_events.h"
#include "game_types.h"
#include "platform/store/store.h"
#include "save/game_state.h"
#include "support/controlled_backend.h"
#include "support/engine_test.h"

namespace Corvane {

using engine::Reachability;

/// Can sell once it has been asked to try again, and a frame has gone by.
class LateStore : public Store {
 public:
  bool Initialized() const override { return tries > 1; }
  void Initialize() override { ++tries; }
  void Buy(const std::string&) override {}
  void Restore() override {}
  void Confirm(const std::string&) override {}
  const std::vector<Product>& Products() const override { return products; }

 private:
  int tries = 0;
  std::vector<Product> products;
};

class NetworkControllerTest : public engine::EngineTest {
 protected:
  NetworkControllerTest() {
    RegisterGameTypes(engine->types);
    engine->clock.Simulate({});
    engine->services.Bind<Store>(std::make_shared<LateStore>());
    backend.ConnectGame();
    EventManager::Subscribe(&heard, &Heard::OnChange);
  }
  ~NetworkControllerTest() override { EventManager::Unsubscribe(&heard, &Heard::OnChange); }

  /// How often the game is told of a change in the frame after `status` has come.
  int Change(Reachability status) {
    engine->application.SetReachability(status);
    heard.times = 0;
    network.Update();
    return heard.times;
  }
  /// The answer to the test is there with the next frame, and is told as well.
  bool Tested() {
    heard.times = 0;
    Frames(1);
    EXPECT_EQ(heard.times, 1);
    return network.ConnectionTestSuccess;
  }

  struct Heard {
    int times = 0;
    void OnChange(const Network_ConnectionStatusChanged&) { ++times; }
  } heard;
  ControlledBackend backend;
  GameState game{{}};
  NetworkController network{game};
};

TEST_F(NetworkControllerTest, TellsAndTestsEveryChange) {
  EXPECT_EQ(Change(Reachability::None), 0) << "it begins like that";
  EXPECT_EQ(Change(Reachability::Lan), 1);
  EXPECT_TRUE(network.NetworkReachable);
  EXPECT_TRUE(Tested());
  EXPECT_EQ(backend.Asked(), "/ping ");
  EXPECT_EQ(Change(Reachability::Lan), 0);

  backend.Behave(Behaviour::Fail);
  EXPECT_EQ(Change(Reachability::Mobile), 2) << "the store can sell now, too";
  EXPECT_TRUE(network.IAPStoreReady);
  EXPECT_FALSE(Tested());
  EXPECT_TRUE(network.NetworkReachable);
}

TEST_F(NetworkControllerTest, AnAnswerFromBeforeTheLastChangeSaysNothing) {
  Change(Reachability::Lan);
  EXPECT_EQ(Change(Reachability::None), 1);
  EXPECT_FALSE(network.NetworkReachable);
  heard.times = 0;
  Frames(2);
  EXPECT_EQ(heard.times, 0);
  EXPECT_FALSE(network.ConnectionTestSuccess);
}

}  // namespace Corvane
