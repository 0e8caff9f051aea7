/*
 * Plays the real game through logins and cloud saves against a local backend that keeps its
 * records as files. A test writes a record before it logs in, so that the login meets it, lets
 * frames pass on a simulated clock, and then compares the record with the crystals in the game.
 * The tests for Apple build on the same fixture, add a sign-in service that answers when told to,
 * and collect the login events in a string that is emptied whenever it is read.
 */
#include <nlohmann/json.hpp>

#include "account/cloud_saves/confirm_conflict_window.h"
#include "account/cloud_saves/conflict_window.h"
#include "account/cloud_saves/download_controller.h"
#include "account/cloud_saves/success_sync_window.h"
#include "account/login/connection_window.h"
#include "account/login/save_progress_window.h"
#include "account/login/social_apple_controller.h"
#include "account/login/social_facebook_controller.h"
#include "engine/base/md5.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "platform/local_backend.h"
#include "platform/login/local_accounts.h"
#include "player/money/balance_controller.h"
#include "save/game_state.h"
#include "services/orvis/authentication/orvis_authentication_networks.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "windows/loading/interface_blocker.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// Somebody who has just begun, and whose account "Nora" may have a save in the cloud already.
class CloudSaves : public RealGameTest {
 protected:
  using Json = nlohmann::ordered_json;

  CloudSaves() {
    // From now on each frame waits for the answers from outside.
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 6 / 1) + std::chrono::hours(12));
    Frames(30);
  }

  // The name holds the MD5 sum of an account number. It has to be that of the account LogIn picks,
  // or what Keep writes would not be met by the login.
  const std::string record = "player/cloud/facebook-" + engine::MD5::Md5Sum("1000000102") + ".json";
  std::string Kept() { return temporary.Read(record); }
  void Keep(const std::string& save) { temporary.Write(record, Json{{"data", save}}.dump()); }
  /// Crystals in the save that the cloud has; -1 without one.
  int KeptCrystals() {
    // With `false` the parser throws nothing: text it cannot read gives a discarded value, which
    // is no object and so ends in -1.
    const Json kept = Json::parse(Kept(), nullptr, false);
    if (!kept.is_object()) return -1;
    const XmlDocument save = XmlUtils::LoadXmlDocumentFromText(kept["data"].get<std::string>(), true);
    // A save without a balance or without the attribute gives -1 too.
    return save ? save->child("root").child("balance").attribute("cryst").as_int(-1) : -1;
  }
  static DownloadController& Saves() { return *DownloadController::Instance(); }
  static int Crystals() { return BalanceController::Instance()->Cryst(); }
  static void Earn(int crystals) { BalanceController::Instance()->AddCryst(crystals, {"gift"}); }

  void LogIn() {
    SocialFacebookController::Instance()->TryLogin({});
    // The list of accounts needs some frames to appear before Nora can be tapped.
    Frames(60);
    TapOnce(*engine->scenes.FindObject("GuestBook/Sheet/Nora"));
    Frames(120);
  }
};

constexpr const char* Better = R"(<root version="17"><balance cryst="70"/><progress><region name="Coast" coins="800">
  <location name="Seaside" level="9"/></region></progress></root>)";

TEST_F(CloudSaves, NothingThatGoesWrongCostsAHotel) {
  struct {
    const char* what;
    const char* save;
    Behaviour behaviour;
    int complaints;
  } const cases[] = {
      {"a damaged save", "PHJvb3QgdmVyc2", Behaviour::Ready, 1},
      {"a newer version", R"(<root version="99"><balance cryst="70"/></root>)", Behaviour::Ready, 1},
      {"a backend out of order", Better, Behaviour::Fail, 1},
      {"one that talks nonsense", Better, Behaviour::Nonsense, 1},
      {"one that never answers", Better, Behaviour::Stall, 1},
  };
  for (const auto& [what, save, behaviour, complaints] : cases) {
    SCOPED_TRACE(what);
    Keep(save);
    // The raw text, so that even a record written anew with the same crystals but other wording
    // would show up.
    const std::string kept = Kept();
    engine->services.Find<LocalBackend>().Behave(behaviour);
    LogIn();
    // Long enough, at 400 steps of 0.1, for the login to give up on a backend that never answers.
    Frames(400, 0.1);
    // Gives the game something new to save. The end of a level and quitting are then two occasions
    // to upload it, and neither may touch the record.
    Earn(5);
    // Read after earning, so that the check below also notices if the 5 crystals get lost.
    const int crystals = Crystals();
    EventManager::Fire(Level_End{true, false});
    Frames(400, 0.1);
    GameState::Instance()->OnQuit();
    EXPECT_EQ(Kept(), kept);
    EXPECT_EQ(Crystals(), crystals);
    EXPECT_FALSE(Saves().HasConflict());
    EXPECT_TRUE(engine->scenes.FindObject("PlayButton")->Get<engine::Button>()->interactable);
    EXPECT_FALSE(InterfaceBlocker::Instance()->Get<engine::Graphic>()->takesTouches);
    // One line for each complaint. Taking them also clears them, so the next case starts from
    // none.
    EXPECT_EQ(std::ranges::count(TakeComplaints(), '\n'), complaints);
    // The cases share one game: the backend has to answer again and the player has to be logged
    // out before the next login.
    engine->services.Find<LocalBackend>().Behave(Behaviour::Ready);
    SocialFacebookController::Instance()->TryLogout();
    Frames(10);
  }
}

TEST_F(CloudSaves, ALoginThatNeverAnswersGivesTheGameBack) {
  // Here the login itself stalls, not the backend that holds the saves.
  dynamic_cast<LocalAccounts&>(SocialNetwork::Get()).behaviour = Behaviour::Stall;
  const engine::Button& play = *engine->scenes.FindObject("PlayButton")->Get<engine::Button>();
  LogIn();
  EXPECT_FALSE(play.interactable);
  // 120 steps of 0.1, after which the button has to work again though no answer ever came.
  Frames(120, 0.1);
  EXPECT_TRUE(play.interactable);
}

TEST_F(CloudSaves, AreNeverThoseOfARunningLevel) {
  LogIn();
  Frames(400, 0.1);
  EXPECT_EQ(KeptCrystals(), Crystals()) << "with the reward for the first login";
  // The state before the level. The 5 crystals earned in it must not reach the cloud even on
  // quitting; once it has ended, they go there together with the 2 earned afterwards, which makes
  // 7.
  const int before = Crystals();
  EventManager::Fire(Level_Prepare{});
  Earn(5);
  Frames(400, 0.1);
  GameState::Instance()->OnQuit();
  EXPECT_EQ(KeptCrystals(), before);
  EventManager::Fire(Level_End{true, false});
  Earn(2);
  GameState::Instance()->OnQuit();
  EXPECT_EQ(KeptCrystals(), before + 7) << "who quits in that moment has it all";
}

TEST_F(CloudSaves, AreChosenInTheMenu) {
  Keep(Better);
  EnterHotel();
  LogIn();
  engine::SceneObject& window = Opened("ConflictWindow");
  // The save says level 9, and the window shows one more.
  EXPECT_EQ(window.Find("Content/Server/Level/Text")->Get<engine::Text>()->Shown(), "10");
  Earn(5);
  GameState::Instance()->OnQuit();
  EXPECT_EQ(KeptCrystals(), 70) << "nothing goes there before the choice";

  Saves().ResolveConflictTheirs();
  WaitFor("SuccessSyncWindow");
  // The 70 from the cloud and 3 on top; the 5 earned before the choice are gone with the local
  // save.
  EXPECT_EQ(Crystals(), 73);
  EXPECT_FALSE(Saves().HasConflict());
  Frames(400, 0.1);
  // With the choice made, uploads go on, and the record moves from 70 to 73.
  EXPECT_EQ(KeptCrystals(), 73);
}

TEST_F(CloudSaves, HaveWindowsThatEverybodyCanRead) {
  const auto look = [this](const std::string& name) {
    Frames(90);
    // Leaves only this lambda when it fails, so the remaining windows are still looked at.
    ASSERT_TRUE(engine->scenes.FindObject(name));
    engine::ExpectTextsFit(*engine, name);
    // Each window starts from the same size, whatever the check before has left behind.
    engine->window.Resize(1920, 1080);
    // At once, and by way of the manager, so that the next window is not opened on top of this
    // one.
    WindowManager::Instance().CurrentWindow()->Hide(true);
    Frames(30);
  };
  WindowManager::ShowWindow<SaveProgressWindow>();
  look("SaveProgressWindow");
  WindowManager::ShowWindow<SuccessSyncWindow>();
  look("SuccessSyncWindow");
  WindowManager::ShowWindow<ConnectionWindow>();
  look("ConnectionWindow");
  // A window with a setup is not shown by the manager, so the setup has to call Show itself.
  WindowManager::ShowWindow<ConfirmConflictWindow>([](ConfirmConflictWindow& window) { window.Show([] {}); });
  look("ConfirmConflictWindow");
  // Many digits make for long texts. `Time` is the very moment to which the fixture sets its
  // clock.
  const SaveInfo info{.OpenHotelsCount = 12,
                      .LastHotelLevelCompletedCount = 1234,
                      .LastRegionCoinsCount = 1234567,
                      .LastLocationName = "Seaside",
                      .CrystalsCount = 12345,
                      .Time = 1780315200};
  // The setup refers to `info` and may run only in a later frame, during `look`, so `info` has to
  // live that long.
  WindowManager::ShowWindow<ConflictWindow>([&](ConflictWindow& window) { window.Show(info, info); });
  look("ConflictWindow");
}

/// The login of Apple's devices, as a player there would have it.
class AppleLogin : public CloudSaves {
 protected:
  struct Service : Orvis::OrvisAuthenticationSignInWithApple {
    bool isLoggedIn() override { return !account.empty(); }
    // Answers nothing yet: the completion is kept until Enter calls it.
    void loginWithCompletionHandler(const CredentialCompletion& completion) override { asked = completion; }
    void logout() override { account.clear(); }
    bool isFeatureAvailable() const override { return true; }

    std::string account;
    CredentialCompletion asked;
  };

  AppleLogin() {
    engine->services.Bind<Orvis::OrvisAuthenticationSignInWithApple>(service);
    EventManager::Subscribe(this, &AppleLogin::Hear<Social_LoginStart>);
    EventManager::Subscribe(this, &AppleLogin::Hear<Social_LoginEnded>);
    EventManager::Subscribe(this, &AppleLogin::Hear<Social_AppleLogin>);
    EventManager::Subscribe(this, &AppleLogin::Hear<Social_AppleLogout>);
    EventManager::Subscribe(this, &AppleLogin::Hear<Social_FacebookLogin>);
    EventManager::Subscribe(this, &AppleLogin::Hear<Social_FacebookLogout>);
    // Comes last, so that the controller meets the service bound above and its events are already
    // heard.
    apple.Init();
  }
  ~AppleLogin() override { EventManager::Drop(this); }

  template <class Event>
  void Hear(const Event&) {
    // Cuts off the 7 characters of "Social_": Social_AppleLogin is noted as "AppleLogin ".
    heard += engine::ClassName(typeid(Event)).substr(7) + " ";
  }
  // Empties the string as well, so each check sees only what has happened since the one before.
  std::string Heard() { return std::exchange(heard, {}); }

  /// Without an account the service refuses.
  void Enter(const std::string& account) {
    apple.TryLogin({});
    // Set only now, so that during TryLogin the service still answers isLoggedIn from before.
    service->account = account;
    // The answer comes on another thread than the game's. It is joined at once, so the answer has
    // been given before the 120 frames begin.
    std::jthread([&] {
      if (account.empty()) return service->asked({}, Orvis::AuthenticationRefusal("cancelled"));
      Orvis::OrvisAuthenticationCredential credential;
      credential.UserIdentifier = account;
      service->asked(credential, {});
    }).join();
    Frames(120);
  }
  void EndFromElsewhere() {
    // Cleared before the delegate is told, so that the service already counts as logged out if it
    // is asked in return.
    service->account.clear();
    service->Delegate()->onAuthenticationProviderDidLogoutUser(service.get());
    Frames(2);
  }

  const std::shared_ptr<Service> service = std::make_shared<Service>();
  SocialAppleController apple{*GameState::Instance()};
  std::string heard;
};

TEST_F(AppleLogin, NeverPutsOneHotelInPlaceOfAnother) {
  Enter("");
  // A refusal begins and ends the login, but no AppleLogin comes between or after.
  EXPECT_EQ(Heard(), "LoginStart LoginEnded ");
  EXPECT_FALSE(Saves().IsLoggedState());
  EXPECT_FALSE(InterfaceBlocker::Instance()->Get<engine::Graphic>()->takesTouches);

  const std::string other = "player/cloud/apple-" + engine::MD5::Md5Sum("001.other") + ".json";
  const std::string kept = Json{{"data", Better}}.dump();
  // Four ways in which the first account can go. The last one tells nobody, hence no events, and
  // the next login must still not mix up the two hotels.
  const struct {
    const char* how;
    std::function<void()> logout;
    const char* heard;
  } cases[] = {
      {"by the player", [&] { apple.TryLogout(); }, "AppleLogout "},
      {"by a login elsewhere", [&] { LogIn(); }, "LoginStart LoginEnded FacebookLogin AppleLogout "},
      {"by the service", [&] { EndFromElsewhere(); }, "AppleLogout "},
      {"while the game was closed", [&] { service->account.clear(); }, ""},
  };
  for (const auto& [how, logout, events] : cases) {
    SCOPED_TRACE(how);
    Enter("001.own");
    EXPECT_EQ(Heard(), "LoginStart LoginEnded AppleLogin ");
    // Whoever is logged in already sets off nothing by trying again.
    apple.TryLogin({});
    EXPECT_EQ(Heard(), "");
    // A later round may meet the save that an earlier one left for this account; the local one is
    // kept.
    if (Saves().HasConflict()) Saves().ResolveConflictOurs();
    EXPECT_TRUE(Saves().IsLoggedState());
    logout();
    EXPECT_EQ(Heard(), events);

    // Written anew in each round, so that the second account always has a save that differs from
    // the hotel in the game.
    temporary.Write(other, kept);
    Enter("001.other");
    Heard();
    EXPECT_TRUE(Saves().HasConflict());
    Opened("ConflictWindow");
    // Something to upload while the choice is still open; the other account's record has to stay
    // as it was.
    Earn(5);
    GameState::Instance()->OnQuit();
    EXPECT_EQ(temporary.Read(other), kept);
    // Logging out takes the open question away, and its window with it.
    EndFromElsewhere();
    EXPECT_FALSE(Saves().HasConflict());
    EXPECT_FALSE(engine->scenes.FindObject("ConflictWindow"));
    Heard();
  }
}

TEST_F(AppleLogin, HasAButtonOnlyWhereItExists) {
  WindowManager::ShowWindow<SaveProgressWindow>();
  Frames(90);
  // Used again after the window has been closed and reopened, which relies on the cache handing
  // back the same object.
  engine::SceneObject& button = *engine->scenes.FindObject("SaveProgressWindow/Content/Apple");
  EXPECT_EQ(button.Find("Label")->Get<engine::Text>()->Shown(), "Sign in with Apple");
  Enter("001.own");
  WindowManager::ShowWindow<SaveProgressWindow>();
  Frames(90);
  EXPECT_EQ(button.Find("Label")->Get<engine::Text>()->Shown(), "Sign out of Apple");
  WindowManager::Instance().CurrentWindow()->Hide(true);
  // The plain base class, without the overrides of Service, takes its place. It now answers
  // whether the feature is available, and the button goes.
  engine->services.Bind(std::make_shared<Orvis::OrvisAuthenticationSignInWithApple>());
  WindowManager::ShowWindow<SaveProgressWindow>();
  Frames(90);
  EXPECT_FALSE(button.Active());
}

TEST_F(AppleLogin, BringsTheHotelAlong) {
  temporary.Write("player/cloud/apple-" + engine::MD5::Md5Sum("001.own") + ".json", Json{{"data", Better}}.dump());
  Enter("001.own");
  Saves().ResolveConflictTheirs();
  WaitFor("SuccessSyncWindow");
  // As with the other login: 70 from the cloud and 3 on top.
  EXPECT_EQ(Crystals(), 73);
  EXPECT_EQ(apple.CurrentUser().AppleId, "001.own");
}

}  // namespace
}  // namespace Corvane
