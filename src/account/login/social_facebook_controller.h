#pragma once

#include <functional>
#include <string>

#include "save/keeper.h"

namespace Corvane {

namespace Social {

struct UserInfo {
  std::string FacebookId, AppleId, DisplayName;
};

}  // namespace Social

/// Somewhere to log in.
class ISocialController {
 public:
  virtual ~ISocialController() = default;
  virtual bool IsLogged() = 0;
  virtual void TryLogin(std::function<void()> completed) = 0;
  virtual void TryLogout() = 0;
  virtual bool TryShowAccountInfo() = 0;
  virtual void TryUpdateCurrentUser() = 0;
  virtual Social::UserInfo& CurrentUser() = 0;
};

/// Will log the player in, so that the cloud knows whose save it has. So far nobody can.
class SocialFacebookController : public Keeping<StateController<SocialFacebookController>>, public ISocialController {
 public:
  using Keeping::Keeping;

  bool IsLogged() override { return false; }
  void TryLogin(std::function<void()> /*completed*/) override {}
  void TryLogout() override {}
  bool TryShowAccountInfo() override { return IsLogged(); }
  void TryUpdateCurrentUser() override {}
  Social::UserInfo& CurrentUser() override { return currentUser; }
  void SetPlayerName(const std::string& /*name*/) {}

 private:
  Social::UserInfo currentUser;
};

}  // namespace Corvane
