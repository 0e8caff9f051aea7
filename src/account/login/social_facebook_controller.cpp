#include "account/login/social_facebook_controller.h"

#include "account/cloud_saves/download_controller.h"
#include "configuration/build_configs_settings.h"
#include "engine/base/log.h"
#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

using engine::Log;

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

void SocialFacebookController::LogIn() {
  SocialNetwork::Get().LogIn({"public_profile", "email"}, [] {
    if (Instance()) Instance()->OnLoginAnswered();
  });
}

void SocialFacebookController::OnLoginAnswered() {
  EndWaiting();
  if (!IsLogged()) return Log::Info("User cancelled login");
  Enter();
  EventManager::Fire(Social_FacebookLogin{});
  AskProfile();
}

void SocialFacebookController::LogOut() {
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
  if (TakeAccount(id ? id->As<std::string>() : "")) DownloadController::Instance()->SaveDownloadByFbId();
}

}  // namespace Corvane
