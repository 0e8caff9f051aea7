/*
 * Gives the buttons of the two networks one behaviour. The base class attaches the click, draws
 * the label and reward, and chooses between login, logout and the notice about the internet.
 * Derived classes supply the controller through Login and choose the events that lead back to
 * SetText.
 */
#include "account/login/login_buttons.h"

#include "account/cloud_saves/download_controller.h"
#include "account/login/social_apple_controller.h"
#include "account/login/social_facebook_controller.h"
#include "configuration/general_configs.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/network/network_controller.h"
#include "services/orvis/authentication/orvis_authentication_networks.h"
#include "windows/notices/no_internet_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void LoginButton::Describe(engine::Type<LoginButton>& type) {
  type.Field("rewardPlace", &LoginButton::rewardPlace).Field("label", &LoginButton::label);
}

void LoginButton::OnActivate() {
  // Null from Login means that one can't log in here, so the button goes away with no click
  // attached.
  if (!Login()) return Object().SetActive(false);
  Needed(Get<engine::Button>()).click.Add(this, &LoginButton::OnClick);
  SetText();
}

void LoginButton::OnDeactivate() {
  if (auto* button = Get<engine::Button>()) button->click.Remove(this, &LoginButton::OnClick);
}

void LoginButton::SetText() {
  ISocialController* login = Login();
  // An event may still call this where there is no login.
  if (!login) return;
  const bool logged = login->IsLogged();
  // The network's name begins the term: "Apple" gives "Apple/LogIn" or "Apple/LogOut".
  label->SetTerm(login->network + (logged ? "/LogOut" : "/LogIn"));
  rewardPlace->SetActive(!logged && !DownloadController::Instance()->IsLoginRewardClaimed());
  // The text has to be found even when the line above has just switched its parent off.
  rewardPlace->InChildren<engine::Text>(engine::Inactive::Include)
      ->SetText(fmt::format("+{}", GeneralConfigs::RewardForLoginCryst));
}

void LoginButton::OnClick() {
  // Who taps twice in a hurry isn't asked for a name right after signing out.
  const double now = engine::Clock::Get().RealTime();
  // The pause starts anew with a refused tap as well: after one at 10.0, a tap at 10.5 is refused
  // and moves the end from 10.6 to 11.1.
  if (now < std::exchange(restsUntil, now + 0.6)) return;
  if (!NetworkController::Instance()->NetworkReachable)
    WindowManager::ShowWindow<NoInternetWindow>();
  else if (Login()->IsLogged())
    Login()->TryLogout();
  else
    Login()->TryLogin({});
}

void FacebookButton::Describe(engine::Type<FacebookButton>& type) {
  type.Base<LoginButton>();
  Hears(type, &FacebookButton::On<Social_FacebookLogin>, &FacebookButton::On<Social_FacebookLogout>,
        &FacebookButton::On<Social_FacebookInitialized>);
}

ISocialController* FacebookButton::Login() const { return SocialFacebookController::Instance(); }

void AppleButton::Describe(engine::Type<AppleButton>& type) {
  type.Base<LoginButton>();
  Hears(type, &AppleButton::On<Social_AppleLogin>, &AppleButton::On<Social_AppleLogout>);
}

ISocialController* AppleButton::Login() const {
  const bool isAvailable = Orvis::OrvisAuthenticationSignInWithApple::getInstance().isFeatureAvailable();
  // Availability comes first: even an existing controller is withheld when the feature is
  // unavailable.
  return isAvailable ? SocialAppleController::Instance() : nullptr;
}

}  // namespace Corvane
