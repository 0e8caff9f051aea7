#pragma once

#include "services/orvis/authentication/orvis_authentication.h"
#include "services/orvis/orvis_helper.h"

namespace Orvis {

// Authentication by the SDK's Java object for a network. Where that is null, all is refused at once. Unless said
// otherwise, completions are called on threads of the SDK.

/// Null when the SDK does not know the network, or is built without it.
JavaObject getAndroidNativeObjectForNetwork(OrvisAuthenticationNetwork network);

/// What the SDK tells how a request ended.
JavaObject AnswerProxy(std::function<void(const JavaArguments&)> onSuccess, std::function<void(OrvisError)> onError);
JavaObject ErrorProxy(const OrvisErrorCompletion& completion);

class OrvisAuthenticationBaseClassAndroid : public OrvisAuthentication {
 public:
  OrvisAuthenticationBaseClassAndroid(JavaObject nativeObject, OrvisAuthenticationNetwork network)
      : nativeObject(std::move(nativeObject)), network(network) {}

  void SetDelegate(DelegatePointer value) override { delegate = std::move(value); }
  DelegatePointer Delegate() const override { return delegate; }
  void login(const OrvisErrorCompletion& completion) override;
  void loginWithCompletionHandler(const CredentialCompletion& completion) override;
  void loginWithScopes(const OrvisAuthenticationScopes& requestedScopes,
                       const CredentialCompletion& completion) override;
  void logout() override;
  bool isLoggedIn() override;
  void getCurrentUser(const UserCompletion& completion) override;
  std::optional<OrvisAuthenticationAccessToken> getAuthInfo() override;
  OrvisAuthenticationNetwork socialId() override { return network; }

 private:
  const JavaObject nativeObject;
  const OrvisAuthenticationNetwork network;
  DelegatePointer delegate;
};

class OrvisAuthenticationSocialBaseAndroid : public OrvisAuthenticationSocialNetwork {
 public:
  explicit OrvisAuthenticationSocialBaseAndroid(JavaObject nativeObject) : nativeObject(std::move(nativeObject)) {}

  /// Answers on the main thread. The SDK has the player's own avatar alone, in one size.
  void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                const PictureCompletion& completion) override;
  void getFriendsIds(const IdsCompletion& completion) override;
  void getUserWithId(const std::string& userId, const UserCompletion& completion) override;
  void getUsersWithIds(const std::vector<std::string>& usersIds, const UsersCompletion& completion) override;
  /// The SDK has no such dialog, and nobody answers.
  void showPostOnWallDialog(const OrvisAuthenticationPost&, const OrvisErrorCompletion& completion) override;
  void sendInvite(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) override;
  void sendGameRequest(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) override;
  void getGameRequests(const RequestsCompletion& completion) override;

 private:
  void Send(const OrvisAuthenticationInvite& invite, bool toNewPlayers, const InviteCompletion& completion);

  const JavaObject nativeObject;
};

/// Nobody answers when the network keeps no achievements, or no leaderboards.
class OrvisAuthenticationGamesBaseAndroid : public OrvisAuthenticationGames {
 public:
  explicit OrvisAuthenticationGamesBaseAndroid(JavaObject nativeObject) : nativeObject(std::move(nativeObject)) {}

  /// As in the social network.
  void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                const PictureCompletion& completion) override;
  void getAchievements(const AchievementsCompletion& completion) override;
  void showAchievements(const ClosedCompletion& completion) override;
  void setSteps(int64_t steps, const std::string& achievementId, const OrvisErrorCompletion& completion) override;
  void getLeaderboards(const LeaderboardsCompletion& completion) override;
  void showLeaderboardWithId(const std::string& leaderboardId, const ClosedCompletion& completion) override;
  void showAllLeaderboards(const ClosedCompletion& completion) override;
  void submitScore(uint64_t score, const std::string& leaderboardId, const OrvisErrorCompletion& completion) override;
  void getCurrentPlayerScoreForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                 Collection collection, const ScoreCompletion& completion) override;
  void getAllPlayersScoresForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                               Collection collection, const ScoresCompletion& completion) override;

 private:
  /// Calls the part of the entry object that `getter` gives.
  template <class... Arguments>
  void Ask(const char* getter, const char* method, Arguments&&... arguments);

  const JavaObject nativeObject;
};

}  // namespace Orvis
