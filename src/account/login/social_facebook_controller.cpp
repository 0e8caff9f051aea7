#include "account/login/social_facebook_controller.h"

#include "account/cloud_saves/download_controller.h"
#include "configuration/build_configs_settings.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "platform/panels/panel.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller_old.h"
#include "values/xml_utils.h"
#include "windows/loading/interface_blocker.h"

namespace Corvane {

using engine::Log;

/// Seconds that a player is kept waiting after the last answer.
static constexpr double longestWait = 10;

static void BlockInterface(bool block) {
  if (InterfaceBlocker* blocker = InterfaceBlocker::Instance()) blocker->Block(block);
}

void SocialFacebookController::Init() {
  EventManager::Subscribe(this, &SocialFacebookController::OnAppleLogin);
  SocialNetwork& network = SocialNetwork::Get();
  if (network.IsInitialized()) return network.ActivateApp();
  const BuildConfigsSettings* build = BuildConfigsSettings::Instance();
  network.Initialize(build ? build->settingsData.FacebookAppId : "", [] {
    if (Instance()) Instance()->OnInitialized();
  });
}

void SocialFacebookController::OnInitialized() {
  SocialNetwork& network = SocialNetwork::Get();
  if (!network.IsInitialized()) return Log::Info("Failed to Initialize the Facebook SDK");
  network.ActivateApp();
  if (IsLogged()) AskProfile();
  EventManager::Fire(Social_FacebookInitialized{});
}

void SocialFacebookController::Load(pugi::xml_node node) {
  currentUser = {.FacebookId = XmlUtils::GetAttrValue(node, "facebookid", ""),
                 .AppleId = XmlUtils::GetAttrValue(node, "appleid", ""),
                 .DisplayName = XmlUtils::GetAttrValue(node, "displayname", "")};
}

void SocialFacebookController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "facebookid", currentUser.FacebookId);
  XmlUtils::AddAttrValue(element, "appleid", currentUser.AppleId);
  XmlUtils::AddAttrValue(element, "displayname", currentUser.DisplayName);
}

void SocialFacebookController::SetPlayerName(const std::string& name) {
  currentUser.DisplayName = name;
  Owner.Save();
}

// Login

void SocialFacebookController::TryLogin(std::function<void()> /*completed*/) {
  if (IsLogged()) return Log::Info("AlreadyLogged");
  if (loggingIn) return;
  loggingIn = true;
  patienceEnds = engine::Clock::Get().RealTime() + longestWait;
  EventManager::Fire(Social_LoginStart{});
  try {
    AnalyticsControllerOld::CustomEvent("FacebookLogin_Started");
    SocialNetwork::Get().LogIn({"public_profile", "email"}, [] {
      if (Instance()) Instance()->OnLoginAnswered();
    });
  } catch (const std::exception& exception) {
    EndWaiting();
    AnalyticsControllerOld::CustomEvent("FacebookLogin_Failed", {{"message", exception.what()}});
  }
}

void SocialFacebookController::OnLoginAnswered() {
  EndWaiting();
  if (!IsLogged()) return Log::Info("User cancelled login");
  AnalyticsControllerOld::CustomEvent("FacebookLogin_Completed");
  EventManager::Fire(Social_FacebookLogin{});
  BlockInterface(true);
  patienceEnds = engine::Clock::Get().RealTime() + longestWait;
  AskProfile();
}

void SocialFacebookController::EndWaiting() {
  patienceEnds = 0;
  BlockInterface(false);
  if (std::exchange(loggingIn, false)) EventManager::Fire(Social_LoginEnded{});
}

void SocialFacebookController::Update() {
  if (patienceEnds == 0) return;
  const double now = engine::Clock::Get().RealTime();
  if (Panel::Front())
    patienceEnds = now + longestWait;  // Now it is the player who takes time.
  else if (now > patienceEnds)
    EndWaiting();
}

void SocialFacebookController::TryLogout() {
  DownloadController::Instance()->ForgetLogin();
  if (!IsLogged()) return;
  SocialNetwork::Get().LogOut();
  EventManager::Fire(Social_FacebookLogout{});
}

void SocialFacebookController::AskProfile() {
  SocialNetwork::Get().AskProfile("email,name,birthday,picture,gender", [](const SocialNetwork::Profile& profile) {
    if (Instance()) Instance()->TakeProfile(profile);
  });
}

void SocialFacebookController::TakeProfile(const SocialNetwork::Profile& profile) {
  const engine::Value* id = profile.Find("id");
  // Somebody unknown has no save that could be asked for.
  if (!id || !IsLogged()) return EndWaiting();
  currentUser.FacebookId = id->As<std::string>();
  Owner.Save();
  DownloadController::Instance()->SaveDownloadByFbId();
}

}  // namespace Corvane
