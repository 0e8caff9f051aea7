/*
 * Checks that a backend is provided when the build settings hold a key but no address, and that it
 * answers requests.
 */
#include "services/backend/provide_backend.h"

#include "game_types.h"
#include "services/consent/gdpr.h"
#include "support/engine_test.h"

namespace Corvane {

class ProvideBackendTest : public engine::EngineTest {
 protected:
  /// The status of a request to the backend that the settings name by then.
  int Ping() {
    // Stays 0 if no reply arrives within the one frame below.
    int status = 0;
    engine->http.Send({.address = GDPR::URL() + "/ping"},
                      [&](const engine::HttpReply& reply) { status = reply.status; });
    Frames(1);
    return status;
  }
};

TEST_F(ProvideBackendTest, ServesTheRunUnlessTheBuildNamesAnother) {
  RegisterGameTypes(engine->types);
  engine->clock.Simulate({});
  File("Configs/BuildConfigsSettings.xml",
       R"(<BuildConfigsSettings><settingsData ServerKey="k"/></BuildConfigsSettings>)");
  ProvideBackend(engine->services);
  EXPECT_EQ(Ping(), 200);
  const std::string address = GDPR::URL();
  // A second call finds an address already set and must leave it alone.
  ProvideBackend(engine->services);
  EXPECT_EQ(GDPR::URL(), address);
}

}  // namespace Corvane
