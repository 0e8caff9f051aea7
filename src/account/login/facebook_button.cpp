/*
 * Runs the button that logs in to Facebook or out of it. Activation attaches the click and draws
 * the label; login, logout and initialization events draw it again, and deactivation detaches the
 * click.
 */
#include "account/login/facebook_button.h"

#include "account/cloud_saves/download_controller.h"
#include "account/login/social_facebook_controller.h"
#include "configuration/general_configs.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/network/network_controller.h"
#include "windows/notices/no_internet_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void FacebookButton::Describe(engine::Type<FacebookButton>& type) {
  type.Field("rewardPlace", &FacebookButton::rewardPlace).Field("label", &FacebookButton::label);
  Hears(type, &FacebookButton::OnLogin, &FacebookButton::OnLogout, &FacebookButton::OnInitialized);
}

void FacebookButton::OnActivate() {
  // With no controller the button goes away before a click is attached, as OnClick and SetText
  // both dereference the controller.
  if (!SocialFacebookController::Instance()) return Object().SetActive(false);
  Needed(Get<engine::Button>()).click.Add(this, &FacebookButton::OnClick);
  SetText();
}

void FacebookButton::OnDeactivate() {
  if (auto* button = Get<engine::Button>()) button->click.Remove(this, &FacebookButton::OnClick);
}

void FacebookButton::SetText() {
  const bool logged = SocialFacebookController::Instance()->IsLogged();
  label->SetTerm(logged ? "Facebook/LogOut" : "Facebook/LogIn");
  rewardPlace->SetActive(!logged && !DownloadController::Instance()->IsLoginRewardClaimed());
  // Inactive children count too, because the line above may just have switched the place off.
  rewardPlace->InChildren<engine::Text>(engine::Inactive::Include)
      ->SetText(fmt::format("+{}", GeneralConfigs::RewardForLoginCryst));
}

void FacebookButton::OnClick() {
  // Who taps twice in a hurry isn't asked for a name right after signing out.
  const double now = engine::Clock::Get().RealTime();
  // A refused tap also moves the end of the pause: of taps at 10.0, 10.5 and 11.0 only the first
  // works, since the second moves the end from 10.6 to 11.1.
  if (now < std::exchange(restsUntil, now + 0.6)) return;
  SocialFacebookController& social = *SocialFacebookController::Instance();
  if (!NetworkController::Instance()->NetworkReachable)
    WindowManager::ShowWindow<NoInternetWindow>();
  else if (social.IsLogged())
    social.TryLogout();
  else
    social.TryLogin({});
}

}  // namespace Corvane
