/*
 * Carries the login flow that the networks share. TryLogin starts the network's own LogIn, whose
 * answer ends the first wait and goes on to Enter or Refuse. Enter blocks the interface and starts
 * a second wait, for the account and its save, which EndWaiting finishes. WatchPatience ends
 * either wait when its time is up.
 */
#include "account/login/social_controller.h"

#include "account/cloud_saves/download_controller.h"
#include "account/login/social_apple_controller.h"
#include "account/login/social_facebook_controller.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "platform/panels/panel.h"
#include "services/analytics/analytics_controller_old.h"
#include "values/xml_utils.h"
#include "windows/loading/interface_blocker.h"

namespace Corvane {

/// When the player has waited long enough for an answer.
static double EndOfPatience() { return engine::Clock::Get().RealTime() + 10; }

static void BlockInterface(bool block) {
  if (InterfaceBlocker* blocker = InterfaceBlocker::Instance()) blocker->Block(block);
}

void Social::UserInfo::Load(pugi::xml_node node) {
  FacebookId = XmlUtils::GetAttrValue(node, "facebookid", "");
  AppleId = XmlUtils::GetAttrValue(node, "appleid", "");
  DisplayName = XmlUtils::GetAttrValue(node, "displayname", "");
}

void Social::UserInfo::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "facebookid", FacebookId);
  XmlUtils::AddAttrValue(element, "appleid", AppleId);
  XmlUtils::AddAttrValue(element, "displayname", DisplayName);
}

// Only controllers that exist are listed, Facebook before Apple, so the result can be empty.
std::vector<ISocialController*> ISocialController::All() {
  std::vector<ISocialController*> all;
  if (auto* facebook = SocialFacebookController::Instance()) all.push_back(facebook);
  if (auto* apple = SocialAppleController::Instance()) all.push_back(apple);
  return all;
}

void ISocialController::SetPlayerName(const std::string& name) {
  currentUser.DisplayName = name;
  EventManager::Fire(StateChanged{});
}

void ISocialController::TryLogin(std::function<void()> /*completed*/) {
  if (IsLogged()) return engine::Log::Info("AlreadyLogged");
  // A second request is dropped while a login runs; EndWaiting clears the flag.
  if (loggingIn) return;
  loggingIn = true;
  patienceEnds = EndOfPatience();
  EventManager::Fire(Social_LoginStart{});
  try {
    AnalyticsControllerOld::CustomEvent(network + "Login_Started");
    LogIn();
  } catch (const std::exception& exception) {
    // A LogIn that throws brings no answer, so the flag has to be cleared here or later attempts
    // would be dropped.
    EndWaiting();
    Refuse(exception.what());
  }
}

void ISocialController::Refuse(const std::string& message) {
  AnalyticsControllerOld::CustomEvent(network + "Login_Failed", {{"message", message}});
}

void ISocialController::Enter() {
  AnalyticsControllerOld::CustomEvent(network + "Login_Completed");
  // The last login may have ended without a word, between two runs.
  DownloadController::Instance()->ForgetLogin();
  BlockInterface(true);
  patienceEnds = EndOfPatience();
}

bool ISocialController::TakeAccount(const std::string& id) {
  // The player may have logged out before the id came, so the login is checked again. Either
  // failure gives the game back.
  if (id.empty() || !IsLogged()) {
    EndWaiting();
    return false;
  }
  AccountId() = id;
  EventManager::Fire(StateChanged{});
  return true;
}

void ISocialController::EndWaiting() {
  patienceEnds = 0;
  BlockInterface(false);
  // The exchange lets Social_LoginEnded fire once for each started login, however often this is
  // called. The wait begun by Enter ends without that event.
  if (std::exchange(loggingIn, false)) EventManager::Fire(Social_LoginEnded{});
}

void ISocialController::WatchPatience() {
  if (patienceEnds == 0) return;
  if (Panel::Front())
    patienceEnds = EndOfPatience();  // Now it is the player who takes time.
  else if (engine::Clock::Get().RealTime() > patienceEnds)
    EndWaiting();
}

void ISocialController::TryLogout() {
  // Comes before the check, so a login is forgotten even when the network no longer knows of it.
  DownloadController::Instance()->ForgetLogin();
  if (IsLogged()) LogOut();
}

}  // namespace Corvane
