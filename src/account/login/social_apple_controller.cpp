/*
 * Connects Sign in with Apple to the shared login flow. Init installs a delegate for logouts and
 * Reset removes it. Answers of the SDK move to the main thread and reach the controller only if
 * there still is one; a successful login with an id then asks the cloud for the save.
 */
#include "account/login/social_apple_controller.h"

#include "account/cloud_saves/download_controller.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/orvis/authentication/orvis_authentication_networks.h"

namespace Corvane {

using namespace Orvis;

static OrvisAuthentication& Apple() { return OrvisAuthenticationSignInWithApple::getInstance(); }

/// Outlives the controller, as the SDK does.
class SocialAppleController::LogoutListener : public IOrvisAuthenticationDelegate {
  void onAuthenticationProviderDidLogoutUser(OrvisAuthentication*) override {
    OrvisDoOnMainThread::Execute([] {
      if (Instance()) Instance()->OnLoggedOut();
    });
  }
};

void SocialAppleController::Init() {
  Apple().SetDelegate(std::make_shared<LogoutListener>());
  EventManager::Subscribe(this, &SocialAppleController::OnFacebookLogin);
}

void SocialAppleController::PostLoad() { DownloadController::Instance()->SaveDownloadByAppleId(); }

void SocialAppleController::Reset() {
  Apple().SetDelegate(nullptr);
  StateController::Reset();
}

bool SocialAppleController::IsLogged() { return Apple().isLoggedIn(); }

void SocialAppleController::LogIn() {
  Apple().loginWithCompletionHandler([](const auto& credential, const MaybeError& error) {
    // Captures copies, because the referenced arguments may be gone when the main thread gets to
    // this.
    OrvisDoOnMainThread::Execute([=] {
      if (Instance()) Instance()->OnLoginAnswered(credential, error);
    });
  });
}

void SocialAppleController::OnLoginAnswered(const std::optional<OrvisAuthenticationCredential>& credential,
                                            const MaybeError& error) {
  // This has to come before Enter, which blocks the interface and starts a new wait; afterwards it
  // would undo both.
  EndWaiting();
  if (error) return Refuse(error->Description.value_or(""));
  Enter();
  EventManager::Fire(Social_AppleLogin{});
  // A missing credential or identifier becomes an empty id, which TakeAccount turns down, so no
  // download starts.
  if (TakeAccount(credential ? credential->UserIdentifier.value_or("") : ""))
    DownloadController::Instance()->SaveDownloadByAppleId();
}

void SocialAppleController::LogOut() {
  Apple().logout();
  EventManager::Fire(Social_AppleLogout{});
}

// The SDK can report a logout that didn't go through TryLogout, so the login is forgotten here
// too.
void SocialAppleController::OnLoggedOut() {
  // The next one to log in may have another save, which must not be written over.
  DownloadController::Instance()->ForgetLogin();
  EventManager::Fire(Social_AppleLogout{});
}

}  // namespace Corvane
