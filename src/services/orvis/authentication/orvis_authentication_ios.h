#pragma once

#include "services/orvis/authentication/orvis_authentication.h"
#include "services/orvis/ios/ios_helper.h"

namespace Orvis::iOS {

// Authentication by the SDK's functions for iOS. Completions are called on the main thread.

/// What the SDK knows a network by, with the functions that take it.
struct OrvisNetworkiOS {
  IosClass functions;
  IosHandle nativeObject;

  template <class Completion, class... Arguments>
  void Ask(const char* function, const Completion& completion, const Arguments&... arguments) const {
    functions.Call(function, Pending(completion), nativeObject, arguments..., Answer);
  }
};

class OrvisAuthenticationBaseClassiOS final : public OrvisAuthentication {
 public:
  OrvisAuthenticationBaseClassiOS(IosHandle nativeObject, OrvisAuthenticationNetwork network)
      : native{{"OrvisAuthenticationBaseClassiOS"}, std::move(nativeObject)}, network(network) {}

  void SetDelegate(DelegatePointer delegate) override;
  DelegatePointer Delegate() const override { return listener.Get(); }
  void login(const OrvisErrorCompletion& completion) override { native.Ask("loginNative", completion); }
  void loginWithCompletionHandler(const CredentialCompletion& completion) override {
    native.Ask("loginWithCompletionHandlerNative", completion);
  }
  void loginWithScopes(const OrvisAuthenticationScopes& requestedScopes,
                       const CredentialCompletion& completion) override;
  void logout() override { native.functions.Call("logoutNative", native.nativeObject); }
  bool isLoggedIn() override { return native.functions.Call<bool>("isLoggedInNative", native.nativeObject); }
  void getCurrentUser(const UserCompletion& completion) override { native.Ask("getCurrentUserNative", completion); }
  std::optional<OrvisAuthenticationAccessToken> getAuthInfo() override;
  OrvisAuthenticationNetwork socialId() override {
    return native.functions.Call<OrvisAuthenticationNetwork>("socialIdNative", native.nativeObject);
  }

 private:
  const OrvisNetworkiOS native;
  const OrvisAuthenticationNetwork network;
  Listener<DelegatePointer> listener;
};

class OrvisAuthenticationSocialBaseiOS final : public OrvisAuthenticationSocialNetwork {
 public:
  explicit OrvisAuthenticationSocialBaseiOS(IosHandle nativeObject)
      : native{{"OrvisAuthenticationSocialBaseiOS"}, std::move(nativeObject)} {}

  void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                const PictureCompletion& completion) override;
  void getFriendsIds(const IdsCompletion& completion) override { native.Ask("getFriendsIdsNative", completion); }
  void getUserWithId(const std::string& userId, const UserCompletion& completion) override {
    native.Ask("getUserWithIdNative", completion, userId);
  }
  void getUsersWithIds(const std::vector<std::string>& usersIds, const UsersCompletion& completion) override {
    native.Ask("getUsersWithIdsNative", completion, Json::Serialize(usersIds));
  }
  void showPostOnWallDialog(const OrvisAuthenticationPost& post, const OrvisErrorCompletion& completion) override {
    native.Ask("showPostOnWallDialogNative", completion, Json::Serialize(post.ToDictionary()));
  }
  void sendInvite(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) override {
    native.Ask("sendInviteNative", completion, Json::Serialize(invite.ToDictionary()));
  }
  void sendGameRequest(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) override {
    native.Ask("sendGameRequestNative", completion, Json::Serialize(invite.ToDictionary()));
  }
  void getGameRequests(const RequestsCompletion& completion) override {
    native.Ask("getGameRequestsNative", completion);
  }

 private:
  const OrvisNetworkiOS native;
};

class OrvisAuthenticationGamesBaseiOS final : public OrvisAuthenticationGames {
 public:
  explicit OrvisAuthenticationGamesBaseiOS(IosHandle nativeObject)
      : native{{"OrvisAuthenticationGamesBaseiOS"}, std::move(nativeObject)} {}

  void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                const PictureCompletion& completion) override;
  void getAchievements(const AchievementsCompletion& completion) override {
    native.Ask("getAchievementsNative", completion);
  }
  void showAchievements(const ClosedCompletion& completion) override {
    native.Ask("showAchievementsControllerOnViewControllerNative", completion);
  }
  void setSteps(int64_t steps, const std::string& achievementId, const OrvisErrorCompletion& completion) override {
    native.Ask("setStepsNative", completion, steps, achievementId);
  }
  void getLeaderboards(const LeaderboardsCompletion& completion) override {
    native.Ask("getLeaderboardsNative", completion);
  }
  void showLeaderboardWithId(const std::string& leaderboardId, const ClosedCompletion& completion) override {
    native.Ask("showLeaderboardWithIdNative", completion, leaderboardId);
  }
  void showAllLeaderboards(const ClosedCompletion& completion) override {
    native.Ask("showAllLeaderboardsOnViewControllerNative", completion);
  }
  void submitScore(uint64_t score, const std::string& leaderboardId, const OrvisErrorCompletion& completion) override {
    native.Ask("submitScoreNative", completion, score, leaderboardId);
  }
  void getCurrentPlayerScoreForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                 Collection collection, const ScoreCompletion& completion) override {
    native.Ask("getCurrentPlayerScoreForLeaderboardWithIdNative", completion, leaderboardId, timeScope, collection);
  }
  void getAllPlayersScoresForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                               Collection collection, const ScoresCompletion& completion) override {
    native.Ask("getAllPlayersScoresForLeaderboardWithIdNative", completion, leaderboardId, timeScope, collection);
  }

 private:
  const OrvisNetworkiOS native;
};

}  // namespace Orvis::iOS
