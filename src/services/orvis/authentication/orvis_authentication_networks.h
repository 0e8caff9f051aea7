#pragma once

#include "services/orvis/authentication/orvis_authentication_android.h"
#include "services/orvis/authentication/orvis_authentication_error.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

/// One network that the player may log into, with what else it has for the game.
template <class Facade, OrvisAuthenticationNetwork which, class... Parts>
class OrvisNetworkFacade : public OrvisFacade<Facade>, public OrvisAuthenticationBaseClassAndroid, public Parts... {
 public:
  OrvisNetworkFacade() : OrvisNetworkFacade(getAndroidNativeObjectForNetwork(which)) {}

 private:
  explicit OrvisNetworkFacade(const JavaObject& entry)
      : OrvisAuthenticationBaseClassAndroid(entry, which), Parts(entry)... {}
};

template <class Facade, OrvisAuthenticationNetwork network>
using OrvisSocialFacade = OrvisNetworkFacade<Facade, network, OrvisAuthenticationSocialBaseAndroid>;
template <class Facade, OrvisAuthenticationNetwork network>
using OrvisGamesFacade = OrvisNetworkFacade<Facade, network, OrvisAuthenticationGamesBaseAndroid>;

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

class OrvisAuthenticationSignInWithApple
    : public OrvisNetworkFacade<OrvisAuthenticationSignInWithApple, OrvisAuthenticationNetwork::SignInWithApple> {
 public:
  static bool isFeatureAvailableNative() { return false; }
  virtual bool isFeatureAvailable() const { return isFeatureAvailableNative(); }
};

class OrvisAuthenticationAmazon final
    : public OrvisNetworkFacade<OrvisAuthenticationAmazon, OrvisAuthenticationNetwork::Amazon> {};
class OrvisAuthenticationPlaydeck final
    : public OrvisNetworkFacade<OrvisAuthenticationPlaydeck, OrvisAuthenticationNetwork::Playdeck> {};

}  // namespace Orvis
