/*
 * Declares the Apple side of the login. StateController ties it to the game's state, and
 * ISocialController brings the login flow, for which this class supplies the SDK calls and the
 * account id.
 */
#pragma once

#include "account/login/social_controller.h"
#include "save/state_controller.h"
#include "services/orvis/authentication/orvis_authentication_records.h"
#include "services/orvis/orvis_completion.h"

namespace Corvane {

struct Social_FacebookLogin;

/// The login of Apple's devices. Elsewhere the registry leaves it out.
class SocialAppleController : public StateController<SocialAppleController>, public ISocialController {
 public:
  explicit SocialAppleController(GameState& owner) : StateController(owner), ISocialController("Apple") {}

  bool IsLogged() override;
  // A reference, since TakeAccount writes the new id through it.
  std::string& AccountId() override { return currentUser.AppleId; }

  void Init() override;
  void Load(pugi::xml_node node) override { currentUser.Load(node); }
  void PostLoad() override;
  void Save(pugi::xml_node element) override { currentUser.Save(element); }
  // Without this check a wait that nobody answers would not run out.
  void Update() override { WatchPatience(); }
  void Reset() override;

 protected:
  void LogIn() override;
  void LogOut() override;

 private:
  class LogoutListener;

  void OnLoginAnswered(const std::optional<Orvis::OrvisAuthenticationCredential>& credential,
                       const Orvis::MaybeError& error);
  void OnLoggedOut();
  // A login to Facebook takes the place of the one to Apple.
  void OnFacebookLogin(const Social_FacebookLogin&) { TryLogout(); }
};

}  // namespace Corvane
