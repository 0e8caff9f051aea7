/*
 * Declares the Facebook side of the login. Whether somebody is logged in is asked of SocialNetwork
 * each time, while the account's id and name are kept in currentUser and saved with the game.
 */
#pragma once

#include "account/login/social_controller.h"
#include "platform/login/social_network.h"
#include "save/state_controller.h"

namespace Corvane {

struct Social_AppleLogin;

/// Also each start of the game by somebody who is logged in asks the cloud for a save.
class SocialFacebookController : public StateController<SocialFacebookController>, public ISocialController {
 public:
  explicit SocialFacebookController(GameState& owner) : StateController(owner), ISocialController("Facebook") {}

  bool IsLogged() override { return SocialNetwork::Get().IsLoggedIn(); }
  std::string& AccountId() override { return currentUser.FacebookId; }

  void Init() override;
  void Load(pugi::xml_node node) override { currentUser.Load(node); }
  void Save(pugi::xml_node element) override { currentUser.Save(element); }
  // Lets the wait for an answer or a profile run out.
  void Update() override { WatchPatience(); }

 protected:
  void LogIn() override;
  void LogOut() override;

 private:
  void OnInitialized();
  void OnLoginAnswered();
  // A login to Apple takes the place of this one, as it does the other way round.
  void OnAppleLogin(const Social_AppleLogin&) { TryLogout(); }
  void AskProfile();
  void TakeProfile(const SocialNetwork::Profile& profile);
};

}  // namespace Corvane
