#pragma once

#include "services/orvis/authentication/orvis_authentication_android.h"
#include "services/orvis/authentication/orvis_authentication_error.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

/// One network that the player may log into. It hands everything on to the form that works on this device.
template <class Facade, OrvisAuthenticationNetwork network>
class OrvisLoginFacade : public OrvisFacade<Facade>, public OrvisAuthentication {
 public:
  void SetDelegate(DelegatePointer delegate) override { baseAuthClass->SetDelegate(std::move(delegate)); }
  DelegatePointer Delegate() const override { return baseAuthClass->Delegate(); }
  void login(const OrvisErrorCompletion& completion) override { baseAuthClass->login(completion); }
  void loginWithCompletionHandler(const CredentialCompletion& completion) override {
    baseAuthClass->loginWithCompletionHandler(completion);
  }
  void loginWithScopes(const OrvisAuthenticationScopes& requestedScopes,
                       const CredentialCompletion& completion) override {
    baseAuthClass->loginWithScopes(requestedScopes, completion);
  }
  void logout() override { baseAuthClass->logout(); }
  bool isLoggedIn() override { return baseAuthClass->isLoggedIn(); }
  void getCurrentUser(const UserCompletion& completion) override { baseAuthClass->getCurrentUser(completion); }
  std::optional<OrvisAuthenticationAccessToken> getAuthInfo() override { return baseAuthClass->getAuthInfo(); }
  OrvisAuthenticationNetwork socialId() override { return network; }

 private:
  const std::unique_ptr<OrvisAuthentication> baseAuthClass = getImplementationForNetwork(network);
};

/// A network with friends.
template <class Facade, OrvisAuthenticationNetwork network>
class OrvisSocialFacade : public OrvisLoginFacade<Facade, network>, public OrvisAuthenticationSocialNetwork {
 public:
  using UserCompletion = OrvisAuthenticationSocialNetwork::UserCompletion;

  void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                const PictureCompletion& completion) override {
    socialProtocolClass->getAvatarForPlayerWithId(playerId, size, completion);
  }
  void getFriendsIds(const IdsCompletion& completion) override { socialProtocolClass->getFriendsIds(completion); }
  void getUserWithId(const std::string& userId, const UserCompletion& completion) override {
    socialProtocolClass->getUserWithId(userId, completion);
  }
  void getUsersWithIds(const std::vector<std::string>& usersIds, const UsersCompletion& completion) override {
    socialProtocolClass->getUsersWithIds(usersIds, completion);
  }
  void showPostOnWallDialog(const OrvisAuthenticationPost& post, const OrvisErrorCompletion& completion) override {
    socialProtocolClass->showPostOnWallDialog(post, completion);
  }
  void sendInvite(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) override {
    socialProtocolClass->sendInvite(invite, completion);
  }
  void sendGameRequest(const OrvisAuthenticationInvite& invite, const InviteCompletion& completion) override {
    socialProtocolClass->sendGameRequest(invite, completion);
  }
  void getGameRequests(const RequestsCompletion& completion) override {
    socialProtocolClass->getGameRequests(completion);
  }

 private:
  const std::unique_ptr<OrvisAuthenticationSocialNetwork> socialProtocolClass =
      OrvisAuthenticationSocialNetwork::getImplementationForNetwork(network);
};

/// A network with achievements and leaderboards.
template <class Facade, OrvisAuthenticationNetwork network>
class OrvisGamesFacade : public OrvisLoginFacade<Facade, network>, public OrvisAuthenticationGames {
 public:
  void getAvatarForPlayerWithId(const std::string& playerId, OrvisAuthenticationPhotoSize size,
                                const PictureCompletion& completion) override {
    gamesProtocolClass->getAvatarForPlayerWithId(playerId, size, completion);
  }
  void getAchievements(const AchievementsCompletion& completion) override {
    gamesProtocolClass->getAchievements(completion);
  }
  void showAchievements(const ClosedCompletion& completion) override {
    gamesProtocolClass->showAchievements(completion);
  }
  void setSteps(int64_t steps, const std::string& achievementId, const OrvisErrorCompletion& completion) override {
    gamesProtocolClass->setSteps(steps, achievementId, completion);
  }
  void getLeaderboards(const LeaderboardsCompletion& completion) override {
    gamesProtocolClass->getLeaderboards(completion);
  }
  void showLeaderboardWithId(const std::string& leaderboardId, const ClosedCompletion& completion) override {
    gamesProtocolClass->showLeaderboardWithId(leaderboardId, completion);
  }
  void showAllLeaderboards(const ClosedCompletion& completion) override {
    gamesProtocolClass->showAllLeaderboards(completion);
  }
  void submitScore(uint64_t score, const std::string& leaderboardId, const OrvisErrorCompletion& completion) override {
    gamesProtocolClass->submitScore(score, leaderboardId, completion);
  }
  void getCurrentPlayerScoreForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                                 Collection collection, const ScoreCompletion& completion) override {
    gamesProtocolClass->getCurrentPlayerScoreForLeaderboardWithId(leaderboardId, timeScope, collection, completion);
  }
  void getAllPlayersScoresForLeaderboardWithId(const std::string& leaderboardId, TimeScope timeScope,
                                               Collection collection, const ScoresCompletion& completion) override {
    gamesProtocolClass->getAllPlayersScoresForLeaderboardWithId(leaderboardId, timeScope, collection, completion);
  }

 private:
  const std::unique_ptr<OrvisAuthenticationGames> gamesProtocolClass =
      OrvisAuthenticationGames::getImplementationForNetwork(network);
};

class OrvisAuthenticationFacebook final
    : public OrvisSocialFacade<OrvisAuthenticationFacebook, OrvisAuthenticationNetwork::Facebook> {
 public:
  void deleteGameRequestWithId(const std::string& requestId, const OrvisErrorCompletion& completion);
};

class OrvisAuthenticationVKontakte final
    : public OrvisSocialFacade<OrvisAuthenticationVKontakte, OrvisAuthenticationNetwork::VKontakte> {
 public:
  using FlagCompletion = OrvisCompletion<bool, MaybeError>;

  /// Without a user it stands on the player's own wall.
  void sendPostOnWall(const OrvisAuthenticationPost& post, const OrvisErrorCompletion& completion) {
    sendPostOnWall(post, "", completion);
  }
  void sendPostOnWall(const OrvisAuthenticationPost& post, const std::string& userId,
                      const OrvisErrorCompletion& completion);
  void joinGroup(const std::string& groupId, const OrvisErrorCompletion& completion);
  void leaveGroup(const std::string& groupId, const OrvisErrorCompletion& completion);
  void isGroupMember(const std::string& groupId, const FlagCompletion& completion);

  // The SDK cannot tell
  void getInAppFriendsIds(const IdsCompletion& completion) { completion({}, NotSupported()); }
  void getFriendsIdsAvailableForInvite(const IdsCompletion& completion) { completion({}, NotSupported()); }
  void getFriendsIdsAvailableForGameRequest(const IdsCompletion& completion) { completion({}, NotSupported()); }

 private:
  const JavaObject vk = getAndroidNativeObjectForNetwork(OrvisAuthenticationNetwork::VKontakte);
};

class OrvisAuthenticationGoogleGames final
    : public OrvisGamesFacade<OrvisAuthenticationGoogleGames, OrvisAuthenticationNetwork::GoogleGames> {};

class OrvisAuthenticationAppleGameCenter final
    : public OrvisGamesFacade<OrvisAuthenticationAppleGameCenter, OrvisAuthenticationNetwork::AppleGameCenter> {
 public:
  using Social = OrvisAuthenticationSocialNetwork;

  // Beside the games, the SDK supports nothing. The first letter of "Сompletion" is the Cyrillic Es
  void resetAchievementsWithСompletionHandler(const OrvisErrorCompletion& completion) { completion(NotSupported()); }
  void getFriendsIds(const Social::IdsCompletion& completion) { completion({}, NotSupported()); }
  void getUserWithId(const std::string&, const Social::UserCompletion& completion) { completion({}, NotSupported()); }
  void getUsersWithIds(const std::vector<std::string>&, const Social::UsersCompletion& completion) {
    completion({}, NotSupported());
  }
};

class OrvisAuthenticationSignInWithApple final
    : public OrvisLoginFacade<OrvisAuthenticationSignInWithApple, OrvisAuthenticationNetwork::SignInWithApple> {
 public:
  static bool isFeatureAvailableNative() { return false; }
  bool isFeatureAvailable() const { return isFeatureAvailableNative(); }
};

class OrvisAuthenticationAmazon final
    : public OrvisLoginFacade<OrvisAuthenticationAmazon, OrvisAuthenticationNetwork::Amazon> {};
class OrvisAuthenticationPlaydeck final
    : public OrvisLoginFacade<OrvisAuthenticationPlaydeck, OrvisAuthenticationNetwork::Playdeck> {};

}  // namespace Orvis
