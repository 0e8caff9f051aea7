#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/base/services.h"
#include "engine/describe/value.h"

namespace Corvane {

/// Where players have an account that tells them apart on every device. All that is to be `done` is called in a later
/// frame.
class SocialNetwork {
 public:
  using Profile = engine::OrderedMap<std::string, engine::Value>;

  static SocialNetwork& Get() { return engine::Services::Get().Find<SocialNetwork>(); }
  virtual ~SocialNetwork() = default;

  virtual bool IsInitialized() const = 0;
  /// Knows only afterwards whether somebody is logged in from an earlier run.
  virtual void Initialize(const std::string& appId, std::function<void()> done) = 0;
  /// Counts that the game was started.
  virtual void ActivateApp() = 0;

  virtual bool IsLoggedIn() const = 0;
  /// Asks the player. `done` is called whatever comes of it, and `IsLoggedIn` then tells.
  virtual void LogIn(const std::vector<std::string>& permissions, std::function<void()> done) = 0;
  virtual void LogOut() = 0;

  /// Asks for fields such as "name,gender" of who is logged in; the "id" always comes with them. The profile is empty
  /// when the request has failed.
  virtual void AskProfile(const std::string& fields, std::function<void(const Profile& profile)> done) = 0;
};

}  // namespace Corvane
