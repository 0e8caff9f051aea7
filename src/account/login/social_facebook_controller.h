#pragma once

#include <functional>
#include <string>

#include "platform/login/social_network.h"
#include "save/state_controller.h"

namespace Corvane {

struct Social_AppleLogin;

namespace Social {

struct UserInfo {
  std::string FacebookId, AppleId, DisplayName;
};

}  // namespace Social

/// Somewhere to log in.
class ISocialController {
 public:
  virtual ~ISocialController() = default;
  virtual bool IsLogged() = 0;
  virtual void TryLogin(std::function<void()> completed) = 0;
  virtual void TryLogout() = 0;
  virtual bool TryShowAccountInfo() = 0;
  virtual void TryUpdateCurrentUser() = 0;
  virtual Social::UserInfo& CurrentUser() = 0;
};

/// Logs the player in, so that the cloud knows whose save it has. Each login, and each start of the game by somebody
/// who is logged in, asks the cloud for that save.
class SocialFacebookController : public StateController<SocialFacebookController>, public ISocialController {
 public:
  using StateController::StateController;

  bool IsLogged() override { return SocialNetwork::Get().IsLoggedIn(); }
  /// `completed` is never called; the events tell.
  void TryLogin(std::function<void()> completed) override;
  void TryLogout() override;
  bool TryShowAccountInfo() override { return IsLogged(); }
  void TryUpdateCurrentUser() override {}
  Social::UserInfo& CurrentUser() override { return currentUser; }
  void SetPlayerName(const std::string& name);

  /// The player has the game back. It comes to that also when nobody answers.
  void EndWaiting();

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Update() override;

 private:
  void OnInitialized();
  void OnLoginAnswered();
  void OnAppleLogin(const Social_AppleLogin&) { TryLogout(); }
  void AskProfile();
  void TakeProfile(const SocialNetwork::Profile& profile);

  Social::UserInfo currentUser;
  bool loggingIn = false;
  double patienceEnds = 0;  ///< By the real time; 0 while the player waits for nothing.
};

}  // namespace Corvane
