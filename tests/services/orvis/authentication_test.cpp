/*
 * Checks how the authentication classes turn the game's requests into calls on a Java SDK, which
 * one scripted object answers. A table pairs each operation with the calls it must make and with
 * what its completion hears when refused, on success and after an error. The fixture registers the
 * scripted object under the SDK's class names and answers the latest listener from another thread.
 * Completions append to one string of the fixture, so a test has to read and empty it before the
 * next operation. Avatars also pass through files on disk and wait for a frame.
 */
#include <filesystem>
#include <functional>
#include <thread>

#include "engine/system/atomic_file.h"
#include "services/install_services.h"
#include "services/orvis/authentication/orvis_authentication_networks.h"
#include "services/orvis/authentication/orvis_avatar.h"
#include "support/authentication_ear.h"
#include "support/engine_test.h"
#include "support/scripted_java.h"

namespace Corvane {
namespace {

using namespace Orvis;
using Facebook = OrvisAuthenticationFacebook;
using Google = OrvisAuthenticationGoogleGames;
using VK = OrvisAuthenticationVKontakte;

template <class T>
T& Of() {
  return T::getInstance();
}

struct Entry {
  std::function<void()> operation;
  std::string refused;  ///< What is heard where the SDK does not know the network.
  // One call to a line, the method first and then its arguments, with any object written as
  // object. Empty means that the operation must not reach the SDK.
  std::string calls;
  JavaArguments given{};  ///< With this the SDK reports success.
  std::string heard{};
  // An empty text is not the same as no value: showAchievements is called back with an error and
  // must stay silent, while logout is not called back at all.
  std::optional<std::string> failed{};  ///< What is heard after an error; none when the SDK does not call back.
};

OrvisAuthenticationInvite Invite(std::vector<std::string> ids) {
  OrvisAuthenticationInvite invite;
  invite.Title = "t", invite.Message = "m", invite.UserIdsToInvite = std::move(ids);
  return invite;
}

// The rows copy ear into their lambdas, because the tests pass a temporary that may be gone when
// an operation runs. A row that gives an empty JavaObject checks how a missing result is reported.
std::vector<Entry> Entries(const AuthenticationEar& ear, const JavaObject& object) {
  using Scope = OrvisAuthenticationScope;
  const std::string user = R"({"userId" : "u","socialId" : "VKontakte"})";
  // The backslashes belong to the text, since the token is itself JSON held in a string of the
  // credential. The scopes are a list held as text within the token, one level deeper, so their
  // quotes carry three backslashes.
  const std::string token = R"({\"expirationDate\" : 0,\"authorizedScopes\" : \"[\\\"email\\\"]\",)"
                            R"(\"socialId\" : \"VKontakte\"})";
  const std::string credential = R"({"user" : "{\"userId\" : \"u\",\"socialId\" : \"VKontakte\"}","accessToken" : ")" +
                                 token + R"(","socialId" : "Unknown"} fine)";
  // The script gives a rawScore of -1, which read as an unsigned 64 bit number is
  // 18446744073709551615. In the other direction submitScore takes uint64_t(-1) and the SDK sees
  // -1, so the bits survive the way through a signed number.
  const std::string score =
      R"({"playerId" : "u","rank" : 3,"score" : 18446744073709551615,"socialId" : "Unknown"} fine)";
  // Code 1000 is heard when the SDK does not know the network, and 7 is what the script gives as
  // getErrorCode. Some rows, such as getAchievements, hear [] when refused but none after an
  // error.
  const std::string none = "none error 1000", bad = "none error 7";
  const auto today = OrvisAuthenticationLeaderboardTimeScope::Today;
  const auto social = OrvisAuthenticationLeaderboardCollectionType::Social;
  return {
      {[=] { Of<Facebook>().login(ear); }, " error 1000", "login object", {object}, " fine", " error 7"},
      {[=] { Of<Facebook>().loginWithCompletionHandler(ear); }, none, "login object", {object}, credential, bad},
      {[=] {
         // Where the VKontakte scope stands in this list, the expected calls show public_profile,
         // between email and user_friends.
         Of<Facebook>().loginWithScopes({Scope::FacebookEmail, Scope::VKontakteWall, Scope::FacebookFriends}, ear);
       },
       none,
       "<init>\n<init> email\nadd object\n<init> public_profile\nadd object\n<init> user_friends\nadd object\n"
       "loginWithScopes object object",
       {object},
       credential,
       bad},
      {[=] { Of<Facebook>().logout(); }, "", "logout"},
      {[=] { ear(Of<Facebook>().isLoggedIn(), {}); }, "no fine", "isLoggedIn", {}, "yes fine"},
      {[=] { Of<Facebook>().getCurrentUser(ear); }, none, "getCurrentUser object", {object}, user + " fine", bad},

      {[=] { Of<Facebook>().getFriendsIds(ear); }, none, "getFriends object", {object}, R"(["u"] fine)", bad},
      {[=] { Of<Facebook>().getUserWithId("5", ear); },
       none,
       "getUserWithId 5 object",
       {JavaObject()},
       R"({"socialId" : "Unknown"} fine)",
       bad},
      {[=] { Of<Facebook>().getUsersWithIds({"5"}, ear); },
       none,
       "<init>\n<init> 5\nadd object\ngetUsersWithId object object",
       {object},
       "[" + user + "] fine",
       bad},
      {[=] { Of<Facebook>().sendInvite(Invite({}), ear); },
       none,
       "sendGameRequest t m true object",
       {object},
       R"({"message" : "m","title" : "t","invitedUserIds" : ["email"],"userIdsToInvite" : [],"frictionless" : false,)"
       R"("nonUsers" : false,"socialId" : "Unknown"} fine)",
       bad},
      {[=] { Of<Facebook>().sendGameRequest(Invite({"5"}), ear); },
       none,
       "<init>\n<init> 5\nadd object\nsendGameRequest t m false object object",
       {JavaObject()},
       R"({"message" : "m","title" : "t","invitedUserIds" : [],"userIdsToInvite" : ["5"],"frictionless" : false,)"
       R"("nonUsers" : false,"socialId" : "Unknown"} fine)",
       bad},
      {[=] { Of<Facebook>().getGameRequests(ear); },
       none,
       "getGameRequests object",
       {object},
       R"([{"a" : 1},null] fine)",
       bad},
      {[=] { Of<Facebook>().deleteGameRequestWithId("5", ear); },
       " error 1000",
       "getInstance\ndeleteGameRequest 5 object",
       {object},
       " fine",
       " error 7"},

      {[=] { Of<VK>().sendPostOnWall({}, ear); },
       " error 1000",
       "<init>\nsetMessage null\n<init>\nadd null\nsetPhotoUris object\nsetFriendsOnly false\npostOnWall object object",
       {5},
       " fine",
       " error 7"},
      {[=] { Of<VK>().joinGroup("5", ear); }, " error 1000", "joinGroup 5 object", {true}, " fine", " error 7"},
      {[=] { Of<VK>().leaveGroup("5", ear); }, " error 1000", "leaveGroup 5 object", {true}, " fine", " error 7"},
      {[=] { Of<VK>().isGroupMember("5", ear); },
       "no error 1000",
       "isGroupMember 5 object",
       {true},
       "yes fine",
       "no error 7"},
      {[=] { Of<VK>().getInAppFriendsIds(ear); }, none, "", {}, none},

      {[=] { Of<Google>().getAchievements(ear); },
       "[] error 1000",
       "getAchievements\ngetList false object",
       {object},
       R"([{"state" : "Hidden","isIncremental" : true,"numberOfSteps" : 9,"completedSteps" : 4,)"
       R"("socialId" : "GoogleGames"}] fine)",
       bad},
      {[=] { Of<Google>().showAchievements(ear); }, "closed", "getAchievements\nshowAll object", {}, "closed", ""},
      {[=] { Of<Google>().setSteps(int64_t(1) << 40, "a", ear); },
       " error 1000",
       "getAchievements\nsetSteps a 1099511627776 object",
       {},
       " fine",
       " error 7"},
      {[=] { Of<Google>().getLeaderboards(ear); },
       "[] error 1000",
       "getLeaderBoards\ngetList false object",
       {JavaObject()},
       "[] fine",
       bad},
      {[=] { Of<Google>().showLeaderboardWithId("l", ear); },
       "closed",
       "getLeaderBoards\nshow l object",
       {},
       "closed",
       ""},
      {[=] { Of<Google>().showAllLeaderboards(ear); }, "closed", "getLeaderBoards\nshowAll object", {}, "closed", ""},
      {[=] { Of<Google>().submitScore(uint64_t(-1), "l", ear); },
       " error 1000",
       "getLeaderBoards\nsubmitScore l -1 object",
       {},
       " fine",
       " error 7"},
      {[=] { Of<Google>().getCurrentPlayerScoreForLeaderboardWithId("l", today, social, ear); },
       none,
       "getLeaderBoards\ngetCurrentPlayerScore l 0 1 object",
       {object},
       score,
       bad},
      {[=] { Of<Google>().getAllPlayersScoresForLeaderboardWithId("l", today, social, ear); },
       "[] error 1000",
       "getLeaderBoards\ngetTopScores l 0 1 2147483647 false object",
       {JavaObject()},
       "[] fine",
       bad},
  };
}

class AuthenticationTest : public engine::EngineTest {
 protected:
  AuthenticationTest() { InstallServiceBindings(engine->services); }
  // KnowNetworks puts objects made from java into java's own answers. Unless they are emptied,
  // this ring of shared pointers keeps the script alive after the test.
  ~AuthenticationTest() override { java->answers.clear(), java->last = {}; }  // It holds itself.

  /// Every class of the SDK is the same object then, and so is whatever it gives away.
  void KnowNetworks() {
    for (const char* name : {"facebook.OrvisFacebook", "vk.OrvisVK", "googlegames.OrvisGoogleGames", "OrvisList",
                             "OrvisJson", "utils.BitmapStorage", "vk.OrvisVK$OrvisVKPostOnWall"})
      JavaClasses::Get().Add(OrvisPackage + name, java);
    JavaClasses::Get().Add("java.lang.String", java);
    // These calls hand out the scripted object itself, so a chain such as getAchievements followed
    // by getList is recorded in one list of calls.
    for (const char* giver : {"<init>", "getInstance", "get", "getAuthInfo", "getUser", "getGrantedScopes", "socialId",
                              "player", "getAchievements", "getLeaderBoards"})
      java->answers[giver] = JavaObject(java);
    // The expected texts follow from these values: a size of 1 gives the single friend u, state 2
    // comes out as Hidden, and totalSteps 9 as numberOfSteps.
    java->answers.insert({{"size", 1},
                          {"getValue", 5},
                          {"userId", "u"},
                          {"toString", "email"},
                          {"stringWithList", R"([{"a":1},null])"},
                          {"isLoggedIn", true},
                          {"state", 2},
                          {"isIncremental", true},
                          {"totalSteps", 9},
                          {"currentSteps", 4},
                          {"rank", int64_t(3)},
                          {"rawScore", int64_t(-1)},
                          {"getErrorCode", 7},
                          {"getErrorText", "no"}});
    // Creates the instances only once classes and answers are there, so that whatever they ask on
    // first use is over before a row's calls are recorded.
    Of<Facebook>(), Of<Google>(), Of<VK>();
  }
  // Only the first value of given is passed on, and an empty list calls the method without
  // arguments. Joining the thread lets the test read what was heard without a race.
  void Answer(const char* method, const JavaArguments& given) {
    const JavaObject listener = java->last;
    std::thread([&] {
      for (int time = 0; time < 2; ++time)  // Only the first answer counts.
        given.empty() ? listener.Call(method) : listener.Call(method, given.front());
    }).join();
  }
  std::string Heard() { return std::exchange(heard, {}); }

  std::shared_ptr<ScriptedJava> java = std::make_shared<ScriptedJava>();
  std::string heard;
};

TEST_F(AuthenticationTest, EachOperationAsksTheNetworkAndHearsItsAnswer) {
  KnowNetworks();
  for (const Entry& entry : Entries({heard}, java)) {
    SCOPED_TRACE(entry.calls);
    java->TakeCalls();
    entry.operation();
    EXPECT_EQ(java->TakeCalls(), entry.calls);
    // Rows that wait for the SDK must stay silent until it answers. The others, such as isLoggedIn
    // and getInAppFriendsIds, have already given their result by now.
    if (entry.failed) {
      EXPECT_EQ(Heard(), "");
      Answer("onSuccess", entry.given);
    }
    EXPECT_EQ(Heard(), entry.heard);
    if (entry.failed) {
      // Asks again, since the listener of the first run has had its answer and takes no other.
      entry.operation();
      Answer("onError", {JavaObject(java)});
      EXPECT_EQ(Heard(), entry.failed);
    }
    // From here the script throws, and the exception has to come out of the operation itself. A
    // row without calls is left out, as it has nothing that could fail.
    java->failing = true;
    if (!entry.calls.empty()) EXPECT_THROW(entry.operation(), std::runtime_error);
    java->failing = false;
    heard.clear();
  }
}

// KnowNetworks is not called, so each completion must hear its refusal within the call itself,
// with no thread or frame in between.
TEST_F(AuthenticationTest, WithoutTheNetworkEachIsRefusedAtOnce) {
  for (const Entry& entry : Entries({heard}, java)) {
    SCOPED_TRACE(entry.calls);
    entry.operation();
    EXPECT_EQ(Heard(), entry.refused);
  }
  EXPECT_FALSE(Of<Facebook>().getAuthInfo());
  // An empty completion must be accepted, although the refusal then has nobody to go to.
  Of<Facebook>().login({});
}

TEST_F(AuthenticationTest, TheGameServicesMayLackAPart) {
  KnowNetworks();
  // Must follow KnowNetworks, which would otherwise overwrite both with the scripted object.
  java->answers["getAchievements"] = java->answers["getAuthInfo"] = JavaObject();
  Of<Google>().setSteps(1, "a", AuthenticationEar(heard));
  // The network itself is known, so there is no refusal with code 1000, and nothing is heard by
  // the time the call returns.
  EXPECT_EQ(Heard(), "");
  EXPECT_FALSE(Of<Google>().getAuthInfo()->isExpired());
  Of<Facebook>().login(AuthenticationEar(heard));
  Answer("onError", {JavaObject()});  // Nor need it say what went wrong.
  EXPECT_EQ(Heard(), " error 0");
}

TEST_F(AuthenticationTest, AppleIsNotAvailable) {
  struct Delegate : IOrvisAuthenticationDelegate {
    void onAuthenticationProviderDidLogoutUser(OrvisAuthentication*) override {}
  };
  auto& apple = Of<OrvisAuthenticationSignInWithApple>();
  const auto delegate = std::make_shared<Delegate>();
  apple.SetDelegate(delegate);
  EXPECT_EQ(apple.Delegate(), delegate);
  EXPECT_EQ(apple.socialId(), OrvisAuthenticationNetwork::SignInWithApple);
  EXPECT_FALSE(apple.isFeatureAvailable() || apple.isLoggedIn());
  Of<OrvisAuthenticationAppleGameCenter>().resetAchievementsWithСompletionHandler(AuthenticationEar(heard));
  EXPECT_EQ(Heard(), " error 1000");
}

// The SDK names a file, and the picture in it is handed over a frame later. A file in the avatar
// folder is deleted whether or not it held a picture, while a path leading outside gives an error
// and its file stays as it was.
TEST_F(AuthenticationTest, AnAvatarIsTakenOutOfItsOwnFolderAlone) {
  KnowNetworks();
  namespace fs = std::filesystem;
  const fs::path folder = OrvisAvatar::Folder();
  fs::create_directories(folder);
  engine::Picture(3, 2).Save(folder / "good.png");
  engine::ReplaceFile(folder / "bad.png", "no picture");
  // The text of this path begins with the avatar folder although the file lies beside it, so
  // comparing the texts alone would not keep it out.
  engine::ReplaceFile(folder / "../save.xml", "precious");
  const auto ask = [&](const char* method, JavaValue given) {
    Of<Facebook>().getAvatarForPlayerWithId("5", OrvisAuthenticationPhotoSize::Big,
                                            [&](const std::optional<engine::Picture>& picture, MaybeError error) {
                                              heard += picture ? std::to_string(picture->width) : "none";
                                              if (error) heard += " error " + std::to_string(error->Code);
                                            });
    Answer(method, {std::move(given)});
    EXPECT_EQ(heard, "");
    Frames(1);
    return Heard();
  };
  EXPECT_EQ(ask("onSuccess", (folder / "good.png").string()), "3");
  EXPECT_EQ(ask("onSuccess", (folder / "bad.png").string()), "none");
  EXPECT_EQ(ask("onSuccess", {}), "none");
  EXPECT_EQ(ask("onError", JavaObject(java)), "none error 7");
  // Both files are gone after being read. The check also needs the folder to have held nothing
  // else at the start.
  EXPECT_TRUE(fs::is_empty(folder));
  EXPECT_EQ(ask("onSuccess", (folder / "../save.xml").string()), "none error 0");
  // A file that is not there gives an error together with a picture 200 wide, so an error does not
  // mean that there is no picture.
  EXPECT_EQ(ask("onSuccess", (folder / "gone.png").string()), "200 error 0");
  EXPECT_EQ(TakeComplaints(), "an avatar could not be read\nan avatar could not be read\n");
  EXPECT_EQ(engine::ReadFile(folder / "../save.xml"), "precious");
}

}  // namespace
}  // namespace Corvane
