#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/services.h"

namespace Corvane {

/// Whether Firebase can be used on this device. Nothing else of it may be called before.
class FirebaseApp {
 public:
  static FirebaseApp& Get() { return engine::Services::Get().Find<FirebaseApp>(); }
  virtual ~FirebaseApp() = default;

  /// Checks what Firebase needs, mends what it can and starts it. `done` hears in a later frame what is wrong, or an
  /// empty text.
  virtual void Start(std::function<void(const std::string& problem)> done) = 0;
};

/// Reports to the makers what happened on players' devices before something went wrong.
class FirebaseCrashlytics {
 public:
  static FirebaseCrashlytics& Get() { return engine::Services::Get().Find<FirebaseCrashlytics>(); }
  virtual ~FirebaseCrashlytics() = default;

  virtual void Log(const std::string& message) = 0;
  virtual void LogException(const std::string& message, const std::string& stackTrace) = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
};

/// Texts that the makers can change while the game is in the players' hands.
class FirebaseRemoteConfig {
 public:
  static FirebaseRemoteConfig& Get() { return engine::Services::Get().Find<FirebaseRemoteConfig>(); }
  virtual ~FirebaseRemoteConfig() = default;

  /// They take effect at once; `done` is called in a later frame.
  virtual void SetDefaults(std::map<std::string, std::string> values, std::function<void()> done) = 0;
  /// Asks for fresh values, which count once they are activated. `done` hears in a later frame whether they came.
  virtual void Fetch(std::function<void(bool success)> done) = 0;
  /// The values fetched last are in force from now on, also in later runs.
  virtual void Activate() = 0;
  /// The value in force, else the default, else an empty text.
  virtual std::string GetString(const std::string& key) const = 0;
};

}  // namespace Corvane
