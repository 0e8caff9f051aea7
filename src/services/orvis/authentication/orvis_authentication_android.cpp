/*
 * Carries requests to the SDK's Java object for a network and turns the answers into engine
 * records. A request first refuses if nativeObject is null. Otherwise it wraps its completion in a
 * proxy and gives that to the Java call; when the SDK answers, the proxy runs a Read function on
 * the Java object and calls the completion. Achievements and leaderboards go through Ask to a
 * further Java object, and avatars pass through a file and the main thread. Nothing about a
 * pending request is kept in the classes, as the proxy holds all it needs.
 */
#include "services/orvis/authentication/orvis_authentication_android.h"

#include <limits>

#include "services/orvis/authentication/orvis_authentication_error.h"
#include "services/orvis/authentication/orvis_avatar.h"

namespace Orvis {

using Network = OrvisAuthenticationNetwork;
using Scope = OrvisAuthenticationScope;
using Text = std::optional<std::string>;

namespace {

/// Reads all of a list with `read`; null is an empty one.
template <class Read>
auto Each(Read read) {
  // Gives back a reader instead of a list, so that a list reader can stand wherever a reader of
  // one object can, as in ResultProxy(completion, Each(ReadUser)).
  return [read](const JavaObject& list) {
    using Items = decltype(OrvisHelper::androidObjectListToEngine(list, read));
    // Items is worked out without making the call, so both branches have one type and a null list
    // is never handed to the helper.
    return list ? OrvisHelper::androidObjectListToEngine(list, read) : Items();
  };
}

// What the SDK's objects say. An object that is null gives an empty record.

Network ReadNetwork(const JavaObject& owner) {
  // The owner must not be null; ReadUser and ReadToken have checked it before they come here.
  const auto network = owner.Call<JavaObject>("socialId");
  // The SDK's number is cast without a check, so the values of the enum must agree with those in
  // Java.
  return network ? Network(network.Call<int32_t>("getValue")) : Network::Unknown;
}

// ReadCredential and ReadScore count on the null check here, since the user inside their object
// may be missing while the rest is there.
OrvisAuthenticationUser ReadUser(const JavaObject& from) {
  OrvisAuthenticationUser user;
  if (!from) return user;
  user.UserId = from.Call<Text>("userId");
  user.FullName = from.Call<Text>("fullName");
  user.FirstName = from.Call<Text>("firstName");
  user.MiddleName = from.Call<Text>("middleName");
  user.LastName = from.Call<Text>("lastName");
  user.NickName = from.Call<Text>("nick");
  user.SocialId = ReadNetwork(from);
  return user;
}

// The way back from the texts that loginWithScopes sends, so the two must change together.
// Whatever is not one of the two texts compared, "public_profile" and a missing text included,
// becomes FacebookUserAboutMe.
Scope ReadScope(const JavaObject& from) {
  const Text text = OrvisHelper::androidToStringMethod(from);
  return text == "email"          ? Scope::FacebookEmail
         : text == "user_friends" ? Scope::FacebookFriends
                                  : Scope::FacebookUserAboutMe;
}

OrvisAuthenticationAccessToken ReadToken(const JavaObject& from) {
  OrvisAuthenticationAccessToken token;
  if (!from) return token;
  token.AccessToken = from.Call<Text>("accessToken");
  token.TokenSecret = from.Call<Text>("tokenSecret");
  // A null list of scopes leaves AuthorizedScopes empty, and the rest of the token is still read.
  token.AuthorizedScopes = Each(ReadScope)(from.Call<JavaObject>("getGrantedScopes"));
  token.SocialId = ReadNetwork(from);
  return token;
}

OrvisAuthenticationCredential ReadCredential(const JavaObject& from) {
  OrvisAuthenticationCredential credential;
  if (!from) return credential;
  // Token and user are each checked for null by their own reader, so a credential can come out
  // partly filled.
  credential.AccessToken = ReadToken(from.Call<JavaObject>("getAuthInfo"));
  credential.User = ReadUser(from.Call<JavaObject>("getUser"));
  credential.UserIdentifier = from.Call<Text>("getUserId");
  return credential;
}

OrvisAuthenticationAchievement ReadAchievement(const JavaObject& from) {
  OrvisAuthenticationAchievement achievement;
  achievement.AchievementId = from.Call<Text>("achievementId");
  achievement.Name = from.Call<Text>("name");
  achievement.AchievementDescription = from.Call<Text>("description");
  // Taken over by number, as the network is in ReadNetwork, so this enum too must keep to the
  // SDK's values.
  achievement.State = OrvisAuthenticationAchievementState(from.Call<int32_t>("state"));
  achievement.IsIncremental = from.Call<bool>("isIncremental");
  achievement.NumberOfSteps = from.Call<int32_t>("totalSteps");
  achievement.CompletedSteps = from.Call<int32_t>("currentSteps");
  achievement.SocialId = Network::GoogleGames;
  return achievement;
}

OrvisAuthenticationLeaderboard ReadLeaderboard(const JavaObject& from) {
  OrvisAuthenticationLeaderboard leaderboard;
  leaderboard.LeaderboardId = from.Call<Text>("leaderboardId");
  leaderboard.Name = from.Call<Text>("name");
  leaderboard.IsAscending = from.Call<bool>("isAscending");
  return leaderboard;
}

OrvisAuthenticationLeaderboardScore ReadScore(const JavaObject& from) {
  OrvisAuthenticationLeaderboardScore score;
  if (!from) return score;
  // With no player, ReadUser gives an empty record and PlayerId is whatever that record starts
  // with; rank and score are read all the same.
  score.PlayerId = ReadUser(from.Call<JavaObject>("player")).UserId;
  score.Rank = uint64_t(from.Call<int64_t>("rank"));
  score.DisplayRank = from.Call<Text>("displayRank");
  // The reverse of the cast in submitScore: a score of 2^64 - 1 goes out as -1, and -1 read here
  // is 2^64 - 1 again.
  score.Score = uint64_t(from.Call<int64_t>("rawScore"));
  score.DisplayScore = from.Call<Text>("displayScore");
  return score;
}

// What the SDK calls back

template <class Result, class Read>
JavaObject ResultProxy(const OrvisResultCompletion<Result>& completion, Read read) {
  // Both lambdas copy the completion and the reader, because the answer can come after this
  // function and its caller have returned. The reader may be given a null object and has to cope
  // with it. On success the error is left empty; on failure the reader is not run.
  return AnswerProxy(
      [=](const auto& given) { completion(read(JavaValueAs<JavaObject>(given.at(0), "onSuccess")), {}); },
      [=](const OrvisError& error) { completion({}, error); });
}

// For windows that the SDK shows. The argument of the answer is dropped, since the completion
// takes none.
JavaObject ClosedProxy(const OrvisCompletion<>& completion) {
  return AnswerProxy([=](const auto&) { completion(); }, [](const OrvisError&) {});
}

// What is heard where the SDK does not know the network

OrvisError Refusal() { return AuthenticationRefusal("The engine's editor is not supported"); }

// The type of the completion picks the overload. The completion runs inside the request, before
// that returns and on the caller's thread, so callers must be ready for an answer that early.
void Refuse(const OrvisErrorCompletion& completion) { completion(Refusal()); }
// There is no error to pass here, so to the caller a refusal looks like a window that has been
// closed.
void Refuse(const OrvisCompletion<>& completion) { completion(); }
template <class Result>
void Refuse(const OrvisResultCompletion<Result>& completion) {
  completion({}, Refusal());
}
// Passes a list with nothing in it, where Refuse passes an empty initializer. The list requests of
// the games class use this one, while those of the social class use Refuse.
template <class Item>
void RefuseList(const OrvisResultCompletion<std::vector<Item>>& completion) {
  completion(std::vector<Item>(), Refusal());
}

// A Java list holds objects, so each text is first made into a Java string.
JavaObject ListOf(const std::vector<std::string>& texts) {
  return OrvisHelper::engineListToAndroidList(
      texts, [](const std::string& text) { return Corvane::NewJavaObject("java.lang.String", text); });
}

// Shared by the social and the games class. The SDK saves the picture to a file and answers with
// its name, and the picture is then taken from that file on the main thread.
void GetAvatar(const JavaObject& nativeObject, const OrvisAuthenticationSocialNetwork::PictureCompletion& completion) {
  const auto take = [=](const JavaArguments& given) {
    // The file name is read while still on the SDK's thread, so that a C++ text and not the Java
    // argument goes over to the main thread.
    OrvisDoOnMainThread::Execute([completion, file = JavaTextOf(given.at(0))] {
      const OrvisAvatar avatar = OrvisAvatar::Take(file);
      // The picture is passed on even when taking it failed; the error, a default one without
      // details, is what tells the two apart.
      completion(avatar.picture, avatar.failed ? MaybeError(OrvisError()) : std::nullopt);
    });
  };
  // Failure changes threads as well, so once the SDK has been asked, both outcomes are heard on
  // the main thread.
  const auto fail = [=](const OrvisError& error) { OrvisDoOnMainThread::Execute([=] { completion({}, error); }); };
  OrvisHelper::New("utils.BitmapStorage").Call("saveAvatarToFile", nativeObject, AnswerProxy(take, fail));
}

}  // namespace

JavaObject getAndroidNativeObjectForNetwork(Network network) {
  // A network needs an entry here to be reachable at all. The Java class is looked up only after
  // its network has matched.
  static constexpr std::pair<Network, const char*> classes[] = {{Network::Facebook, "facebook.OrvisFacebook"},
                                                                {Network::VKontakte, "vk.OrvisVK"},
                                                                {Network::GoogleGames, "googlegames.OrvisGoogleGames"},
                                                                {Network::Amazon, "amazon.OrvisAmazon"},
                                                                {Network::Playdeck, "playdeck.OrvisPlaydeck"}};
  for (const auto& [known, name] : classes)
    if (known == network) return OrvisHelper::Class(name).Call<JavaObject>("getInstance");
  // Null is a normal outcome and not an error: the classes below accept it and refuse their
  // requests.
  return {};
}

// The common base of the proxies in this file. The two names must be spelled as the SDK's callback
// has them, and the Java error is converted before onError is called, so no caller has to deal
// with it.
JavaObject AnswerProxy(std::function<void(const JavaArguments&)> onSuccess, std::function<void(OrvisError)> onError) {
  return OnceProxy({{"onSuccess", onSuccess},
                    {"onError", [=](const JavaArguments& given) {
                       onError(OrvisHelper::androidErrorToEngine(JavaValueAs<JavaObject>(given.at(0), "onError")));
                     }}});
}

JavaObject ErrorProxy(const OrvisErrorCompletion& completion) {
  // An empty error means success. The completion itself serves as onError, since it can take an
  // OrvisError directly.
  return AnswerProxy([=](const auto&) { completion({}); }, completion);
}

// Login

using Login = OrvisAuthenticationBaseClassAndroid;

void Login::login(const OrvisErrorCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  nativeObject.Call("login", ErrorProxy(completion));
}

void Login::loginWithCompletionHandler(const CredentialCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // The same Java method as in login, but this proxy reads the credential from the answer, which
  // ErrorProxy ignores.
  nativeObject.Call("login", ResultProxy(completion, ReadCredential));
}

void Login::loginWithScopes(const OrvisAuthenticationScopes& requestedScopes, const CredentialCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  std::vector<std::string> texts;
  // The texts must stay in step with ReadScope. For example, FacebookEmail and FacebookUserAboutMe
  // are sent as "email" and "public_profile", in the order given.
  for (const Scope scope : requestedScopes)
    texts.push_back(scope == Scope::FacebookEmail     ? "email"
                    : scope == Scope::FacebookFriends ? "user_friends"
                                                      : "public_profile");
  nativeObject.Call("loginWithScopes", ListOf(texts), ResultProxy(completion, ReadCredential));
}

// Has no completion and does not call the delegate, which is meant for logouts that come from the
// network.
void Login::logout() {
  if (nativeObject) nativeObject.Call("logout");
}

// The null check comes first, so without a Java object the player counts as logged out.
bool Login::isLoggedIn() { return nativeObject && nativeObject.Call<bool>("isLoggedIn"); }

void Login::getCurrentUser(const UserCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  nativeObject.Call("getCurrentUser", ResultProxy(completion, ReadUser));
}

std::optional<OrvisAuthenticationAccessToken> Login::getAuthInfo() {
  if (!nativeObject) return {};
  // A null answer still gives a value, holding an empty token. A value here therefore does not
  // prove that the player is logged in.
  return ReadToken(nativeObject.Call<JavaObject>("getAuthInfo"));
}

// Friends

using Social = OrvisAuthenticationSocialBaseAndroid;

void Social::getAvatarForPlayerWithId(const std::string&, OrvisAuthenticationPhotoSize,
                                      const PictureCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  GetAvatar(nativeObject, completion);
}

void Social::getFriendsIds(const IdsCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // The SDK gives whole users, of which only the id is kept. A missing id becomes an empty text,
  // so the list is as long as the SDK's.
  const auto readId = [](const JavaObject& user) { return user.Call<Text>("userId").value_or(""); };
  nativeObject.Call("getFriends", ResultProxy(completion, Each(readId)));
}

void Social::getUserWithId(const std::string& userId, const UserCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  nativeObject.Call("getUserWithId", userId, ResultProxy(completion, ReadUser));
}

void Social::getUsersWithIds(const std::vector<std::string>& usersIds, const UsersCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // Nothing here ties the order or length of the answer to usersIds, so match the users by UserId.
  // A null entry becomes an empty user.
  nativeObject.Call("getUsersWithId", ListOf(usersIds), ResultProxy(completion, Each(ReadUser)));
}

void Social::showPostOnWallDialog(const OrvisAuthenticationPost&, const OrvisErrorCompletion& completion) {
  if (!nativeObject) Refuse(completion);
}

void Social::sendInvite(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) {
  Send(invite, true, completion);
}

void Social::sendGameRequest(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) {
  Send(invite, false, completion);
}

void Social::Send(const OrvisAuthenticationInvite& invite, bool toNewPlayers, const InviteCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // Keeps its own copy of the invite for the later answer. If A and B were invited and the SDK
  // reports only A, the caller gets the same title and message back with InvitedUserIds holding
  // just A.
  const auto invited = [invite](const JavaObject& ids) {
    OrvisAuthenticationInvite sent = invite;
    sent.InvitedUserIds =
        Each([](const JavaObject& id) { return OrvisHelper::androidToStringMethod(id).value_or(""); })(ids);
    return sent;
  };
  const JavaObject proxy = ResultProxy(completion, invited);
  // No list and an empty list are treated alike: both choose the Java method that takes no ids.
  // The ids are only dereferenced in the other branch, where they are known to be there.
  if (!invite.UserIdsToInvite || invite.UserIdsToInvite->empty())
    nativeObject.Call("sendGameRequest", invite.Title, invite.Message, toNewPlayers, proxy);
  else
    nativeObject.Call("sendGameRequest", invite.Title, invite.Message, toNewPlayers, ListOf(*invite.UserIdsToInvite),
                      proxy);
}

void Social::getGameRequests(const RequestsCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // The Java class is looked up now and kept in the lambda, so the thread that brings the answer
  // does not have to find it.
  const auto read = [json = OrvisHelper::Class("OrvisJson")](const JavaObject& list) {
    // Java writes the list as JSON text and the engine parses it, which spares reading the
    // requests field by field. If the result is not an array, the caller gets an empty list and no
    // error.
    const Value requests = Json::Deserialize(json.Call<Text>("stringWithList", list));
    return requests.is_array() ? requests.get<std::vector<Value>>() : std::vector<Value>();
  };
  nativeObject.Call("getGameRequests", ResultProxy(completion, read));
}

// Achievements and leaderboards

using Games = OrvisAuthenticationGamesBaseAndroid;

// Getters on nativeObject that Ask calls by name, so the spelling has to be exactly that of the
// Java methods, capital B included.
static constexpr const char* Achievements = "getAchievements";
static constexpr const char* Leaderboards = "getLeaderBoards";

template <class... Arguments>
void Games::Ask(const char* getter, const char* method, Arguments&&... arguments) {
  // Uses nativeObject unchecked, so a caller must refuse first when it is null. The part is
  // fetched anew for each request and not stored.
  if (const auto part = nativeObject.Call<JavaObject>(getter)) part.Call(method, std::forward<Arguments>(arguments)...);
}

void Games::getAvatarForPlayerWithId(const std::string&, OrvisAuthenticationPhotoSize,
                                     const PictureCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  GetAvatar(nativeObject, completion);
}

void Games::getAchievements(const AchievementsCompletion& completion) {
  if (!nativeObject) return RefuseList(completion);
  Ask(Achievements, "getList", false, ResultProxy(completion, Each(ReadAchievement)));
}

void Games::showAchievements(const ClosedCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  Ask(Achievements, "showAll", ClosedProxy(completion));
}

void Games::setSteps(int64_t steps, const std::string& achievementId, const OrvisErrorCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // The Java method takes the id before the steps, the other way round from this one.
  Ask(Achievements, "setSteps", achievementId, steps, ErrorProxy(completion));
}

void Games::getLeaderboards(const LeaderboardsCompletion& completion) {
  if (!nativeObject) return RefuseList(completion);
  Ask(Leaderboards, "getList", false, ResultProxy(completion, Each(ReadLeaderboard)));
}

void Games::showLeaderboardWithId(const std::string& leaderboardId, const ClosedCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  Ask(Leaderboards, "show", leaderboardId, ClosedProxy(completion));
}

void Games::showAllLeaderboards(const ClosedCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  Ask(Leaderboards, "showAll", ClosedProxy(completion));
}

void Games::submitScore(uint64_t score, const std::string& leaderboardId, const OrvisErrorCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // Java has no unsigned 64-bit number, hence the cast. ReadScore turns it back.
  Ask(Leaderboards, "submitScore", leaderboardId, int64_t(score), ErrorProxy(completion));
}

void Games::getCurrentPlayerScoreForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                      Collection collection, const ScoreCompletion& completion) {
  if (!nativeObject) return Refuse(completion);
  // The enums go over as plain numbers: AllTime with Social is sent as 2 and 1, and Unknown as -1.
  Ask(Leaderboards, "getCurrentPlayerScore", leaderboardId, int32_t(timeScope), int32_t(collection),
      ResultProxy(completion, ReadScore));
}

void Games::getAllPlayersScoresForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                    Collection collection, const ScoresCompletion& completion) {
  if (!nativeObject) return RefuseList(completion);
  // A null list is answered as an empty one without an error, and a null entry in it as an empty
  // score.
  Ask(Leaderboards, "getTopScores", leaderboardId, int32_t(timeScope), int32_t(collection),
      std::numeric_limits<int32_t>::max(), false, ResultProxy(completion, Each(ReadScore)));
}

}  // namespace Orvis
