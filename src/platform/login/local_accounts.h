#pragma once

#include "engine/time/routine.h"
#include "platform/controlled_service.h"
#include "platform/login/social_network.h"

namespace Corvane {

/// Some accounts that are the same for all players on this computer. Who is logged in is remembered in the player's
/// folder.
class LocalAccounts final : public SocialNetwork, public ControlledService {
 public:
  bool IsInitialized() const override { return initialized; }
  void Initialize(const std::string& appId, std::function<void()> done) override;
  void ActivateApp() override;
  bool IsLoggedIn() const override { return initialized && !Name().empty(); }
  void LogIn(const std::vector<std::string>& permissions, std::function<void()> done) override;
  void LogOut() override { Remember(""); }
  void AskProfile(const std::string& fields, std::function<void(const Profile& profile)> done) override;

  /// Of who is logged in; empty when nobody is.
  static std::string Name();

 private:
  engine::Routine Ask(std::function<void()> done);
  static void Remember(const std::string& name);

  bool initialized = false;
};

}  // namespace Corvane
