#pragma once

#include <filesystem>

#include "platform/firebase.h"
#include "platform/journal.h"

namespace Corvane {

/// Firebase can always be used here.
class LocalFirebaseApp : public FirebaseApp {
 public:
  void Start(std::function<void(const std::string& problem)> done) override;
};

/// Writes the reports to a journal.
class LocalFirebaseCrashlytics : public FirebaseCrashlytics {
 public:
  explicit LocalFirebaseCrashlytics(std::filesystem::path file) : journal(std::move(file)) {}

  void Log(const std::string& message) override { journal.Write("log: " + message); }
  void LogException(const std::string& message, const std::string& stackTrace) override {
    journal.Write("exception: " + message + (stackTrace.empty() ? "" : "\n  " + stackTrace));
  }
  void SetUserId(const std::string& userId) override { journal.Write("user: " + userId); }
  void SetCustomKey(const std::string& key, const std::string& value) override { journal.Write(key + ": " + value); }

 private:
  Journal journal;
};

/// Takes the values from a JSON file, one object; where there is none, the makers have set no values.
class LocalFirebaseRemoteConfig : public FirebaseRemoteConfig {
 public:
  explicit LocalFirebaseRemoteConfig(std::filesystem::path file);

  void SetDefaults(std::map<std::string, std::string> values, std::function<void()> done) override;
  void Fetch(std::function<void(bool success)> done) override;
  void Activate() override;
  std::string GetString(const std::string& key) const override;

 private:
  using Values = std::map<std::string, std::string>;
  bool Read();

  std::filesystem::path file;
  Values defaults, fetched, active;
};

}  // namespace Corvane
