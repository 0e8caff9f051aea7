/*
 * Watches the device's connection from frame to frame and fires Network_ConnectionStatusChanged
 * when something about it or the store changes. A change of status clears the last test result,
 * starts a new test and is told at once; the test's answer is told separately when it arrives. The
 * static request methods serve other callers as well as the test.
 */
#include "services/network/network_controller.h"

#include "configuration/build_configs_settings.h"
#include "engine/base/log.h"
#include "engine/base/services.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "platform/local_backend.h"
#include "platform/store/store.h"
#include "values/value_text.h"

namespace Corvane {

using engine::Log;
using engine::Reachability;

std::string NetworkController::ConnectionTestURL() {
  const BuildConfigsSettings* build = BuildConfigsSettings::Instance();
  return build ? build->settingsData.ConnectionTestURL() : "";
}

static void Send(engine::HttpRequest request, const std::string& token, engine::Http::Completion completion) {
  if (!token.empty()) request.headers.emplace_back("token", token);
  engine::Http::Get().Send(std::move(request), std::move(completion));
}

void NetworkController::GetRequest(std::string address, const std::string& token, engine::Http::Completion completion) {
  Send({.address = std::move(address)}, token, std::move(completion));
}

void NetworkController::PostRequest(std::string address, std::string body, const std::string& token,
                                    engine::Http::Completion completion) {
  Send({.address = std::move(address), .body = std::move(body)}, token, std::move(completion));
}

void NetworkController::Update() {
  engine::Services& services = engine::Services::Get();
  if (services.Has<LocalBackend>()) services.Find<LocalBackend>().KeepRunning();
  const Reachability status = engine::Application::Get().Reachability();
  // NetworkStatus starts as None, so a start without a connection fires nothing until one appears.
  if (status != NetworkStatus) OnStatusChange(status);
  // Passes just once, in the first frame with both a connection and an initialized store; after
  // that IAPStoreReady ends the method here.
  if (IAPStoreReady || !NetworkReachable || !Store::Get().Initialized()) return;
  IAPStoreReady = true;
  TellStatus();
}

void NetworkController::OnStatusChange(Reachability status) {
  NetworkStatus = status;
  // A move from one kind of connection to another also gets here, and is tested anew although the
  // device stays reachable.
  NetworkReachable = status != Reachability::None;
  ConnectionTestSuccess = false;
  // Makes the answer to a test still under way count for nothing, even when no new test follows.
  test.reset();
  if (NetworkReachable) {
    // Asked again at each change to a connected status until the store is ready, so a first try
    // that failed isn't the last.
    if (!IAPStoreReady) Store::Get().Initialize();
    TestConnection();
  }
  TellStatus();
}

void NetworkController::TestConnection() {
  // The member is the only owner and the reply holds a weak reference. A newer test, a change of
  // status or the end of this controller lets it expire, and the reply then returns before it uses
  // this.
  test = std::make_shared<char>();
  GetRequest(ConnectionTestURL(), "", [this, asked = std::weak_ptr(test)](const engine::HttpReply& reply) {
    if (asked.expired()) return;
    ConnectionTestSuccess = reply.Success();
    Log::Info("NetworkController Ping IsSuccessStatusCode = {}", ValueToText(ConnectionTestSuccess));
    EventManager::Fire(Network_ConnectionStatusChanged{});
  });
}

void NetworkController::TellStatus() const {
  Log::Info("NetworkController Network_ConnectionStatusChanged NetworkReachable = {}", ValueToText(NetworkReachable));
  EventManager::Fire(Network_ConnectionStatusChanged{});
}

}  // namespace Corvane
