/*
 * Splits what a network offers the game into three independent interfaces: login, friends, and
 * achievements with leaderboards. Most requests return nothing and hand their outcome to a
 * completion, as a result with an error or as an error alone. The login state, the token and the
 * network's identity are returned directly. A delegate hears of logouts that the game did not ask
 * for.
 */
#pragma once

#include "engine/draw/picture.h"
#include "services/orvis/authentication/orvis_authentication_records.h"
#include "services/orvis/orvis_completion.h"

namespace Orvis {

// Declared ahead because the delegate and the login class name each other.
class OrvisAuthentication;

// Handed over through SetDelegate as a shared pointer, so a provider can share in owning it. The
// provider it is told about is a plain pointer and can be null.
class IOrvisAuthenticationDelegate {
 public:
  virtual ~IOrvisAuthenticationDelegate() = default;
  /// The network has logged the player out by itself. There is no provider for one that the game does not know.
  virtual void onAuthenticationProviderDidLogoutUser(OrvisAuthentication* provider) = 0;
};

/// Logs the player into a network.
class OrvisAuthentication {
 public:
  using CredentialCompletion = OrvisResultCompletion<OrvisAuthenticationCredential>;
  using UserCompletion = OrvisResultCompletion<OrvisAuthenticationUser>;
  using DelegatePointer = std::shared_ptr<IOrvisAuthenticationDelegate>;

  // Virtual, so that an implementation can be deleted through a pointer to this interface.
  virtual ~OrvisAuthentication() = default;

  // The Android class replaces the delegate it held before, and null lets go of it.
  virtual void SetDelegate(DelegatePointer delegate) = 0;
  virtual DelegatePointer Delegate() const = 0;
  // Tells only whether the login failed. Use loginWithCompletionHandler when the credential is
  // needed; on Android both start the same login.
  virtual void login(const OrvisErrorCompletion& completion) = 0;
  virtual void loginWithCompletionHandler(const CredentialCompletion& completion) = 0;
  // On Android a scope other than email or friends is asked for as the public profile.
  virtual void loginWithScopes(const OrvisAuthenticationScopes& requestedScopes,
                               const CredentialCompletion& completion) = 0;
  virtual void logout() = 0;
  virtual bool isLoggedIn() = 0;
  virtual void getCurrentUser(const UserCompletion& completion) = 0;
  virtual std::optional<OrvisAuthenticationAccessToken> getAuthInfo() = 0;
  virtual OrvisAuthenticationNetwork socialId() = 0;
};

// A wish rather than a promise: the Android classes do not pass it on.
enum class OrvisAuthenticationPhotoSize : int32_t { Small, Normal, Big };

/// The player's friends in a network, and what the player tells them.
class OrvisAuthenticationSocialNetwork {
 public:
  using PictureCompletion = OrvisResultCompletion<engine::Picture>;
  using IdsCompletion = OrvisResultCompletion<std::vector<std::string>>;
  using UserCompletion = OrvisResultCompletion<OrvisAuthenticationUser>;
  using UsersCompletion = OrvisResultCompletion<std::vector<OrvisAuthenticationUser>>;
  using InviteCompletion = OrvisResultCompletion<OrvisAuthenticationInvite>;
  /// Each request is a dictionary, or null.
  using RequestsCompletion = OrvisResultCompletion<std::vector<Value>>;

  virtual ~OrvisAuthenticationSocialNetwork() = default;

  virtual void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                        const PictureCompletion& completion) = 0;
  // On Android a friend without an id still takes a place in the list, as an empty text.
  virtual void getFriendsIds(const IdsCompletion& completion) = 0;
  virtual void getUserWithId(const std::string& userId, const UserCompletion& completion) = 0;
  virtual void getUsersWithIds(const std::vector<std::string>& usersIds, const UsersCompletion& completion) = 0;
  virtual void showPostOnWallDialog(const OrvisAuthenticationPost& post, const OrvisErrorCompletion& completion) = 0;
  // The answer is the invite that was passed in, with InvitedUserIds filled from what the network
  // reports. The Android class sends this and sendGameRequest through the same call, which differs
  // by one flag.
  virtual void sendInvite(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) = 0;
  virtual void sendGameRequest(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) = 0;
  virtual void getGameRequests(const RequestsCompletion& completion) = 0;
};

// The numbers matter: Android passes them on as they are, Today as 0, ThisWeek as 1 and AllTime as
// 2. Adding or moving a member in the middle would change what is asked for.
enum class OrvisAuthenticationLeaderboardTimeScope : int32_t { Unknown = -1, Today, ThisWeek, AllTime };
// Passed on by number as well, Public as 0 and Social as 1, so the order must stay.
enum class OrvisAuthenticationLeaderboardCollectionType : int32_t { Public, Social };

/// The achievements and leaderboards that a network keeps for the game.
class OrvisAuthenticationGames {
 public:
  using PictureCompletion = OrvisResultCompletion<engine::Picture>;
  using AchievementsCompletion = OrvisResultCompletion<std::vector<OrvisAuthenticationAchievement>>;
  using LeaderboardsCompletion = OrvisResultCompletion<std::vector<OrvisAuthenticationLeaderboard>>;
  using ScoreCompletion = OrvisResultCompletion<OrvisAuthenticationLeaderboardScore>;
  using ScoresCompletion = OrvisResultCompletion<std::vector<OrvisAuthenticationLeaderboardScore>>;
  using ClosedCompletion = OrvisCompletion<>;
  using TimeScope = OrvisAuthenticationLeaderboardTimeScope;
  using Collection = OrvisAuthenticationLeaderboardCollectionType;

  virtual ~OrvisAuthenticationGames() = default;

  virtual void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                        const PictureCompletion& completion) = 0;
  virtual void getAchievements(const AchievementsCompletion& completion) = 0;
  // The completion takes no arguments, so it can say that the window is done with but not how it
  // went.
  virtual void showAchievements(const ClosedCompletion& completion) = 0;
  virtual void setSteps(int64_t steps, const std::string& achievementId, const OrvisErrorCompletion& completion) = 0;
  virtual void getLeaderboards(const LeaderboardsCompletion& completion) = 0;
  virtual void showLeaderboardWithId(const std::string& leaderboardId, const ClosedCompletion& completion) = 0;
  virtual void showAllLeaderboards(const ClosedCompletion& completion) = 0;
  // The score is unsigned here, but Android has to send it as a signed 64-bit number; up to 2^63 -
  // 1 it looks the same on both sides.
  virtual void submitScore(uint64_t score, const std::string& leaderboardId,
                           const OrvisErrorCompletion& completion) = 0;
  virtual void getCurrentPlayerScoreForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                         Collection collection, const ScoreCompletion& completion) = 0;
  virtual void getAllPlayersScoresForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                       Collection collection, const ScoresCompletion& completion) = 0;
};

}  // namespace Orvis
