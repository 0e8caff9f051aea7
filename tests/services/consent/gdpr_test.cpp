/*
 * Runs the consent client against a controllable backend and follows the player's decision until
 * the backend has it. Tests set a decision, let simulated time pass with Pass, and compare the
 * requests that arrived. Asked tells only what came since its last call, whereas Journal keeps all
 * requests with their content. The last tests cover the stored player id and the MD5 digest.
 */
#include "services/consent/gdpr.h"

#include "engine/system/atomic_file.h"
#include "services/consent/user_id_provider.h"
#include "support/controlled_backend.h"
#include "support/engine_test.h"

namespace Corvane {

using engine::Application;
using engine::Preferences;
using enum PolicyStateType;

/// The consent client against a real backend. Time is simulated, so that its retries take no time here.
class GdprTest : public engine::EngineTest {
 protected:
  GdprTest() {
    // The fixed date reappears in the requests as 1782864000, the seconds from 1970 to 1 July
    // 2026.
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 7 / 1));
    backend.ConnectGame();
    UserIdProvider::Reset();
    GDPR::UserIdChangedCallback.Add(this, &GdprTest::CountChange);
  }
  // The callback list outlives the fixture, so an entry left in it would point to a destroyed
  // object.
  ~GdprTest() override { GDPR::UserIdChangedCallback.Remove(this, &GdprTest::CountChange); }

  void CountChange() { ++changes; }
  // Ten frames of 0.1 seconds make one second, so Pass(12) runs 120 frames.
  void Pass(int seconds) { Frames(seconds * 10, 0.1); }

  ControlledBackend backend;
  int changes = 0;
};

TEST_F(GdprTest, TellsTheBackendAndLearnsThePlayersIdOnce) {
  EXPECT_EQ(GDPR::PolicyState(), None);
  GDPR::AcceptPolicy();
  EXPECT_EQ(GDPR::PolicyState(), Accepted);
  EXPECT_FALSE(GDPR::BackendUpToDate());
  Pass(1);
  EXPECT_TRUE(GDPR::BackendUpToDate());
  EXPECT_TRUE(GDPR::IsUserIdValid());
  EXPECT_EQ(changes, 1);

  // The policy is unchanged, so the decision stands, and the known id is not announced a second
  // time.
  GDPR::CheckNewPolicy();
  Pass(1);
  EXPECT_EQ(GDPR::PolicyState(), Accepted);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(backend.Asked(), "/policy/accept /policy/status ");
  const auto body = ControlledBackend::Json::parse(backend.Journal()[0]["body"].get<std::string>());
  EXPECT_EQ(body.dump(),
            R"({"deviceId":")" + Application::Get().DeviceId() +
                R"(","platform":2,"time":1782864000,"idfa":"","idfaError":"NOT_SUPPORTED","appVersion":""})");

  backend.PublishPolicy(2);
  GDPR::CheckNewPolicy();
  Pass(1);
  EXPECT_EQ(GDPR::PolicyState(), Outdated);
}

TEST_F(GdprTest, KeepsTryingUntilTheBackendHasTheLatestDecision) {
  // A failed or senseless answer leads to three attempts within 12 seconds. A stalled request is
  // still being waited for after 32 seconds, so no second one may be sent beside it.
  struct {
    Behaviour behaviour;
    int seconds;
    const char* asked;
  } const cases[] = {
      {Behaviour::Fail, 12, "/policy/accept /policy/accept /policy/accept "},
      {Behaviour::Nonsense, 12, "/policy/accept /policy/accept /policy/accept "},
      {Behaviour::Stall, 32, "/policy/accept "},
  };
  for (const auto& [behaviour, seconds, asked] : cases) {
    backend.Behave(behaviour);
    GDPR::AcceptPolicy();
    Pass(seconds);
    EXPECT_EQ(backend.Asked(), asked) << engine::EnumName(behaviour);
    EXPECT_FALSE(GDPR::BackendUpToDate()) << engine::EnumName(behaviour);
  }
  // The rejection replaces the acceptance that is still undelivered. Only the reject request may
  // arrive, or the backend could end up with the older decision.
  GDPR::RejectPolicy();
  backend.Behave(Behaviour::Ready);
  Pass(40);
  EXPECT_EQ(backend.Asked(), "/policy/reject ");
  EXPECT_TRUE(GDPR::BackendUpToDate());
  EXPECT_EQ(changes, 1);
}

TEST_F(GdprTest, AsksAgainLaterWhenTheStatusCannotBeHad) {
  Application::Get().SetReachability(engine::Reachability::None);
  GDPR::CheckNewPolicy();
  // Attempts come a minute apart. The one at 60 seconds falls into the Pass(2) and gets nonsense,
  // the one at 120 fails, and the one at 180 succeeds, after which the asking stops.
  Pass(59);
  EXPECT_EQ(backend.Asked(), "");
  Application::Get().SetReachability(engine::Reachability::Mobile);
  backend.Behave(Behaviour::Nonsense);
  Pass(2);
  backend.Behave(Behaviour::Fail);
  Pass(60);
  EXPECT_EQ(backend.Asked(), "/policy/status /policy/status ");
  backend.Behave(Behaviour::Ready);
  Pass(61);
  EXPECT_EQ(backend.Asked(), "/policy/status ");
  Pass(200);
  EXPECT_EQ(backend.Asked(), "");
}

TEST_F(GdprTest, SendsADecisionAgainThatTheBackendHasForgotten) {
  // The acceptance is sent again only if it was marked as delivered and the backend's status does
  // not know it. A rejection is not repeated.
  struct {
    PolicyStateType state;
    bool upToDate;
    const char* asked;
  } const cases[] = {
      {Rejected, true, "/policy/status "},
      {Accepted, false, "/policy/status "},
      {Accepted, true, "/policy/status /policy/accept "},
  };
  Application::Get().SetAdvertisingId({{.id = "an id&", .trackingEnabled = false}});
  for (const auto& [state, upToDate, asked] : cases) {
    GDPR::SetPolicyState(state);
    GDPR::SetBackendUpToDate(upToDate);
    GDPR::CheckNewPolicy();
    Pass(1);
    EXPECT_EQ(backend.Asked(), asked);
  }
  const auto journal = backend.Journal();
  // In the address the blank and the ampersand must be escaped, as the ampersand would otherwise
  // end the parameter. In the JSON body they stay as they are.
  EXPECT_NE(journal[0]["target"].get<std::string>().find("&idfa=an%20id%26&time="), std::string::npos);
  EXPECT_NE(journal.back()["body"].get<std::string>().find(R"("idfa":"an id&","idfaError":"")"), std::string::npos);

  GDPR::UploadToServer();
  Pass(1);
  EXPECT_NE(backend.Journal().back()["body"].get<std::string>().find(R"("idfa":"","idfaError":"TRACKING_DISABLED")"),
            std::string::npos);
}

TEST_F(GdprTest, ThePlayersIdIsKeptTwice) {
  const auto user = Application::Get().DataFolder() / "user";
  const auto write = [&](const char* text) { std::ofstream(user) << text; };
  // Resets the provider first, so that the id comes from storage and not from memory.
  const auto read = [] { return UserIdProvider::Reset(), UserIdProvider::UserId(); };
  EXPECT_EQ(read(), 0);
  UserIdProvider::SetUserId(258);
  // The id is stored as eight bytes, the lowest first: 258 is 1 x 256 + 2, so the bytes begin with
  // 2 and 1.
  EXPECT_EQ(UserIdProvider::CodeUserId(258), "AgEAAAAAAAA=");
  EXPECT_EQ(read(), 258);
  // The file wins over the preferences, which still hold 258 and are not changed by reading the
  // file.
  write("AwAAAAAAAAA=");
  EXPECT_EQ(read(), 3);
  write("no Base64!");
  EXPECT_EQ(read(), 258);
  // Valid Base64, but only two bytes instead of eight, so the preferences have to help out.
  write("AwA=");
  EXPECT_EQ(read(), 258);
  std::filesystem::remove(user);
  EXPECT_EQ(read(), 258);
  UserIdProvider::SetUserId(0);
  Preferences::Get().Delete(UserIdProvider::USER_ID_PREFS_KEY);
  EXPECT_EQ(engine::ReadFile(user), "AAAAAAAAAAA=");
}

TEST(Md5, GivesTheDigestInLowerCase) {
  EXPECT_EQ(engine::MD5::Md5Sum(""), "d41d8cd98f00b204e9800998ecf8427e");
  // The letter takes two bytes in UTF-8, so bytes above 127 are covered too.
  EXPECT_EQ(engine::MD5::Md5Sum("ü"), "c03410a5204b21cd8229ff754688d743");
}

}  // namespace Corvane
