/*
 * Tests the iOS side of authentication without the SDK. The fixture puts a recorder in place of
 * each SDK function of these classes, so an operation leaves its name and arguments in `calls` and
 * its callback in `last`. Answer() then plays the SDK and calls that callback from another thread;
 * the ear writes what the game hears into `heard` one frame later. Tests therefore go in a fixed
 * order: operation, look at the call, Answer(), look at what was heard.
 */
#include <filesystem>
#include <functional>
#include <thread>

#include "services/install_services.h"
#include "services/orvis/authentication/orvis_authentication_ios.h"
#include "services/orvis/authentication/orvis_authentication_networks.h"
#include "services/orvis/authentication/orvis_avatar.h"
#include "support/authentication_ear.h"
#include "support/engine_test.h"

namespace Orvis::iOS {

using Corvane::IosFunctions;

/// The SDK notes each call with the arguments between the network's object and the callback.
class AuthenticationIosTest : public engine::EngineTest {
 protected:
  // The names come from the table of fixed results, so a function added there is recorded without
  // a change here. An entry in `answers` goes before the fixed result and is found by the
  // function's name alone, whatever its class.
  AuthenticationIosTest() {
    Corvane::InstallServiceBindings(engine->services);
    for (const auto& [className, functions] : IosFunctions::FixedResults())
      if (className.starts_with("OrvisAuthentication"))
        for (const auto& [name, fixed] : functions)
          IosFunctions::Get().Add(className, name, [this, name, fixed](const IosArguments& given) {
            // Appended and not assigned, so an operation that made two calls would show both and
            // fail the comparison.
            calls += name;
            for (const IosValue& argument : given) calls += TextOf(argument);
            last = given;
            const auto found = answers.find(name);
            return found == answers.end() ? fixed : found->second;
          });
  }

  // Objects, callbacks and other kinds give nothing, which keeps them out of the expected texts. A
  // text without a value shows as "null", apart from an empty one.
  static std::string TextOf(const IosValue& value) {
    if (const auto* text = std::get_if<IosText>(&value)) return " " + text->value_or("null");
    if (const auto* number = std::get_if<int32_t>(&value)) return " " + std::to_string(*number);
    if (const auto* number = std::get_if<int64_t>(&value)) return " " + std::to_string(*number);
    if (const auto* number = std::get_if<uint64_t>(&value)) return " " + std::to_string(*number);
    return "";
  }
  /// The SDK answers the last call on a thread of its own.
  void Answer(IosArguments given) {
    // The callback expects the first argument of the call back as its own first, before the answer
    // itself.
    given.insert(given.begin(), last.front());
    // The callback is the last argument of the call. Joining at once means that it has returned
    // before `heard` is read, and that `given` outlives the thread.
    std::thread([&] { IosValueAs<IosFunction>(last.back())(given); }).join();
    // Nothing may be heard yet: the answer has to wait for a frame, and so reaches the game on the
    // game's thread.
    EXPECT_EQ(heard, "");
    Frames(1);
  }

  std::map<std::string, IosValue> answers;
  std::string calls, heard;
  IosArguments last;
  // Writes into `heard`, which therefore has to be declared before it.
  const AuthenticationEar ear{heard};
  // The three below are made from this one object, so it comes first, and a call can be checked
  // for carrying it.
  const IosHandle object = std::make_shared<Corvane::IosObject>();
  OrvisAuthenticationBaseClassiOS login{object, OrvisAuthenticationNetwork::Facebook};
  OrvisAuthenticationSocialBaseiOS social{object};
  OrvisAuthenticationGamesBaseiOS games{object};
};

TEST_F(AuthenticationIosTest, EachOperationAsksTheSdkAndHearsItsAnswer) {
  using Scope = OrvisAuthenticationScope;
  // These two go to the SDK as numbers, 2 and 1, as the expected calls for scores show.
  const auto ever = OrvisAuthenticationLeaderboardTimeScope::AllTime;
  const auto friends = OrvisAuthenticationLeaderboardCollectionType::Social;
  const std::string user = R"({"userId":"u","socialId":1})", userHeard = R"({"userId" : "u","socialId" : "Facebook"})";
  const std::string error = R"({"code":7})", none = "none error 7";
  // An entry holds an operation, the call it must make, the SDK's answer and what the ear then
  // hears. An empty error text means "fine". Values are made uniform on the way: the ids [1,"a"]
  // become two texts, socialId 1 becomes "Facebook", and a missing one "-1". The score
  // uint64_t(-1) has to arrive as 18446744073709551615, without turning negative.
  const struct {
    std::function<void()> operation;
    std::string call;
    IosArguments answer;
    std::string heard;
  } entries[] = {
      {[&] { login.login(ear); }, "loginNative", {error}, " error 7"},
      {[&] { login.loginWithCompletionHandler(ear); },
       "loginWithCompletionHandlerNative",
       {R"({"userIdentifier":"u"})", ""},
       R"({"userIdentifier" : "u","socialId" : "-1"} fine)"},
      {[&] { login.loginWithScopes({Scope::VKontakteWall, Scope::SIWAEmail}, ear); },
       R"(loginWithScopesNative ["wall","orvis_auth_email"])",
       {"", error},
       none},
      {[&] { login.getCurrentUser(ear); }, "getCurrentUserNative", {user, ""}, userHeard + " fine"},

      {[&] { social.getFriendsIds(ear); }, "getFriendsIdsNative", {R"([1,"a"])", ""}, R"(["1","a"] fine)"},
      {[&] { social.getFriendsIds(ear); }, "getFriendsIdsNative", {"{}", error}, none},
      {[&] { social.getUserWithId("5", ear); }, "getUserWithIdNative 5", {user, ""}, userHeard + " fine"},
      {[&] { social.getUsersWithIds({"5", "6"}, ear); },
       R"(getUsersWithIdsNative ["5","6"])",
       {"[" + user + "]", ""},
       "[" + userHeard + "] fine"},
      {[&] { social.getUsersWithIds({}, ear); }, "getUsersWithIdsNative []", {"{}", ""}, "[] fine"},
      {[&] { social.showPostOnWallDialog({}, ear); },
       R"(showPostOnWallDialogNative {"socialId" : "Unknown"})",
       {""},
       " fine"},
      {[&] { social.sendInvite({}, ear); },
       R"(sendInviteNative {"frictionless" : false,"nonUsers" : false,"socialId" : "Unknown"})",
       {"", error},
       none},
      {[&] { social.sendGameRequest({}, ear); },
       R"(sendGameRequestNative {"frictionless" : false,"nonUsers" : false,"socialId" : "Unknown"})",
       {R"({"invitedUserIds":["a"]})", ""},
       R"({"invitedUserIds" : ["a"],"frictionless" : false,"nonUsers" : false,"socialId" : "-1"} fine)"},
      {[&] { social.getGameRequests(ear); }, "getGameRequestsNative", {R"([{"a":1}])", ""}, R"([{"a" : 1}] fine)"},

      {[&] { games.getAchievements(ear); }, "getAchievementsNative", {"[]", error}, "[] error 7"},
      {[&] { games.showAchievements(ear); }, "showAchievementsControllerOnViewControllerNative", {}, "closed"},
      {[&] { games.setSteps(-2, "a", ear); }, "setStepsNative -2 a", {error}, " error 7"},
      {[&] { games.getLeaderboards(ear); },
       "getLeaderboardsNative",
       {R"([{"name":"n","socialId":9}])", ""},
       R"([{"name" : "n","isAscending" : false,"socialId" : "AppleGameCenter"}] fine)"},
      {[&] { games.showLeaderboardWithId("l", ear); }, "showLeaderboardWithIdNative l", {}, "closed"},
      {[&] { games.showAllLeaderboards(ear); }, "showAllLeaderboardsOnViewControllerNative", {}, "closed"},
      {[&] { games.submitScore(uint64_t(-1), "l", ear); }, "submitScoreNative 18446744073709551615 l", {""}, " fine"},
      {[&] { games.getCurrentPlayerScoreForLeaderboardWithId("l", ever, friends, ear); },
       "getCurrentPlayerScoreForLeaderboardWithIdNative l 2 1",
       {R"({"rank":"3"})", ""},
       R"({"rank" : 3,"score" : 0,"socialId" : "-1"} fine)"},
      {[&] { games.getAllPlayersScoresForLeaderboardWithId("l", ever, friends, ear); },
       "getAllPlayersScoresForLeaderboardWithIdNative l 2 1",
       {"", error},
       "[] error 7"},
  };
  for (const auto& entry : entries) {
    SCOPED_TRACE(entry.call);
    entry.operation();
    // Taking the text also empties it, so the next entry starts afresh.
    EXPECT_EQ(std::exchange(calls, {}), entry.call);
    EXPECT_EQ(IosValueAs<IosHandle>(last.at(1)), object);
    Answer(entry.answer);
    // Has to be emptied before the second answer, since Answer() itself insists on silence until
    // the frame.
    EXPECT_EQ(std::exchange(heard, {}), entry.heard);
    // The SDK may call twice, but a callback is good for one answer: the second is not heard.
    Answer(entry.answer);
    EXPECT_EQ(heard, "");
  }
}

TEST_F(AuthenticationIosTest, SomeAnswersComeAtOnce) {
  // Comes before `answers` is filled: the fixed result holds no information, and the caller gets
  // an empty value.
  EXPECT_FALSE(login.getAuthInfo());
  answers = {{"isLoggedInNative", true}, {"socialIdNative", 9}, {"getAuthInfoNative", R"({"accessToken":"a"})"}};
  EXPECT_TRUE(login.isLoggedIn());
  // The SDK's number 9 counts here, not the Facebook that `login` was made with.
  EXPECT_EQ(login.socialId(), OrvisAuthenticationNetwork::AppleGameCenter);
  EXPECT_EQ(login.getAuthInfo()->AccessToken, "a");
}

TEST_F(AuthenticationIosTest, APictureComesAsAFileAndIsDeleted) {
  const std::filesystem::path file = OrvisAvatar::Folder() / "a.png";
  std::filesystem::create_directories(file.parent_path());
  const auto size = OrvisAuthenticationPhotoSize::Big;
  for (const auto& ask :
       std::initializer_list<std::function<void()>>{[&] { social.getAvatarForPlayerWithId("5", size, ear); },
                                                    [&] { games.getAvatarForPlayerWithId("5", size, ear); }}) {
    // Saved anew in each round, because the one before has deleted it.
    engine::Picture(3, 2).Save(file);
    ask();
    // The 5 is the player and the 2 is the number of the size Big.
    EXPECT_EQ(std::exchange(calls, {}), "getAvatarForPlayerWithIdNative 5 2");
    // The path comes first and the error second. The picture must be read before its file goes,
    // and both have happened by the end of the frame.
    Answer({file.string(), ""});
    EXPECT_EQ(std::exchange(heard, {}), "picture fine");
    EXPECT_FALSE(std::filesystem::exists(file));
  }
  // With an error and no path there is no picture, and the error is passed on.
  social.getAvatarForPlayerWithId("5", {}, ear);
  Answer({"", R"({"code":7})"});
  EXPECT_EQ(heard, "none error 7");
}

TEST_F(AuthenticationIosTest, ALogoutNamesTheNetworkThatTheGameKnows) {
  struct Delegate : IOrvisAuthenticationDelegate {
    // This list belongs to the delegate and is not the fixture's `heard`, which has to stay empty
    // for Answer().
    void onAuthenticationProviderDidLogoutUser(OrvisAuthentication* provider) override { heard.push_back(provider); }
    std::vector<OrvisAuthentication*> heard;
  };
  const auto delegate = std::make_shared<Delegate>();
  OrvisAuthenticationBaseClassiOS google{object, OrvisAuthenticationNetwork::GoogleGames};
  for (OrvisAuthentication* network : std::initializer_list<OrvisAuthentication*>{&login, &google}) {
    network->SetDelegate(delegate);
    EXPECT_EQ(network->Delegate(), delegate);
    // Setting the delegate hands the SDK a callback, and Answer() uses the latest one. It must
    // follow directly, or the logout would come from the other network.
    Answer({"{}"});
  }
  // The delegate gets the game's own Facebook instance and not `login`, through which the news
  // came. For GoogleGames there is no such instance here, so it gets nullptr and has to allow for
  // that.
  EXPECT_EQ(delegate->heard, (std::vector<OrvisAuthentication*>{&OrvisAuthenticationFacebook::getInstance(), nullptr}));
  // Without a delegate a logout is dropped quietly, and the count stays at two.
  google.SetDelegate(nullptr);
  Answer({"{}"});
  EXPECT_EQ(delegate->heard.size(), 2);
}

}  // namespace Orvis::iOS
