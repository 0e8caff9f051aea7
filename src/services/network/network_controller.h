#pragma once

#include <memory>
#include <string>

#include "engine/system/application.h"
#include "engine/system/http.h"
#include "save/state_controller.h"

namespace Corvane {

/// Knows whether the device is connected and whether the store can sell, and tells the game of each change.
class NetworkController : public StateController<NetworkController> {
 public:
  using StateController::StateController;

  engine::Reachability NetworkStatus = engine::Reachability::None;
  bool NetworkReachable = false;
  bool ConnectionTestSuccess = false;  ///< Something answered since the last change.
  bool IAPStoreReady = false;          ///< Stays so once it is.

  /// The address that answers whenever the internet can be used: that of the build settings, else the backend's.
  static std::string ConnectionTestURL();

  /// Asks for an address, with a token unless that is empty. What it answers comes in a later frame.
  static void GetRequest(std::string address, const std::string& token, engine::Http::Completion completion = {});
  /// The same with a body, which is JSON.
  static void PostRequest(std::string address, std::string body, const std::string& token,
                          engine::Http::Completion completion = {});

  void Update() override;

 private:
  void OnStatusChange(engine::Reachability status);
  void TestConnection();
  void TellStatus() const;

  std::shared_ptr<char> test;  ///< Alive as long as the answer to the latest test counts.
};

}  // namespace Corvane
