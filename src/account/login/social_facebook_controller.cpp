/*
 * Connects the Facebook SDK to the shared login flow. Init starts the SDK, or only activates the
 * app when it is already running. A login, or a start that finds somebody logged in, asks for the
 * profile, and the id in it leads to the download of the save. Each callback looks the controller
 * up anew, as it may be gone by then.
 */
#include "account/login/social_facebook_controller.h"

#include "account/cloud_saves/download_controller.h"
#include "configuration/build_configs_settings.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "values/game_answers.h"

namespace Corvane {

using engine::Log;

/// As it can be put into a text: there, this character would begin a tag.
static std::string PlayerName() {
  auto* controller = SocialFacebookController::Instance();
  const std::string name = controller ? controller->CurrentUser().DisplayName : "";
  return std::string(engine::Trimmed(engine::Without(name, '<')));
}

void SocialFacebookController::Init() {
  GameAnswers::Get().playerName = &PlayerName;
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
  // The callback also comes after a failed start, hence the check.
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
  // The callback carries no result, so the state of the login tells whether it worked.
  if (!IsLogged()) return Log::Info("User cancelled login");
  Enter();
  // The Apple controller hears this and logs out, which forgets the login; the new profile is
  // asked for only afterwards.
  EventManager::Fire(Social_FacebookLogin{});
  AskProfile();
}

void SocialFacebookController::LogOut() {
  SocialNetwork::Get().LogOut();
  EventManager::Fire(Social_FacebookLogout{});
}

void SocialFacebookController::AskProfile() {
  // The Graph API returns the id unasked, so it isn't among the fields.
  SocialNetwork::Get().AskProfile("email,name,birthday,picture,gender", [](const SocialNetwork::Profile& profile) {
    if (Instance()) Instance()->TakeProfile(profile);
  });
}

void SocialFacebookController::TakeProfile(const SocialNetwork::Profile& profile) {
  const engine::Value* id = profile.Find("id");
  // A profile without an id gives an empty one; TakeAccount then ends the wait instead of leaving
  // the interface blocked.
  if (TakeAccount(id ? id->As<std::string>() : "")) DownloadController::Instance()->SaveDownloadByFbId();
}

}  // namespace Corvane
