#pragma once

#include <httplib.h>

#include <functional>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

#include "configuration/build_configs_settings.h"
#include "engine/base/md5.h"
#include "engine/describe/assets.h"
#include "platform/local_backend.h"
#include "support/temporary_folder.h"

namespace Corvane {

/// The local backend, which a test can make misbehave and whose requests it can look through.
class ControlledBackend {
 public:
  using Json = nlohmann::ordered_json;
  static constexpr const char* Key = "a key for tests";
  const TemporaryFolder folder;  ///< Where it keeps everything.

  const std::string& Address() { return backend->Address(); }
  /// At the same address, where nobody answers meanwhile.
  void Restart(const std::function<void()>& meanwhile = [] {}) {
    settings.port = std::stoi(Address().substr(Address().rfind(':') + 1));
    backend.reset();
    meanwhile();
    backend.emplace(settings);
    Address();  // Now it listens.
    told = 0;
  }
  /// Lets the game's build settings name this backend.
  void ConnectGame() {
    auto build = std::make_unique<BuildConfigsSettings>();
    build->settingsData.ServerURL = Address();
    build->settingsData.ServerKey = Key;
    engine::Assets::Get().Keep("Configs/BuildConfigsSettings", std::move(build));
  }

  void Behave(Behaviour behaviour) { backend->Behave(behaviour); }
  void PublishPolicy(int version) { Client().Post("/control", Json{{"policy", version}}.dump(), "application/json"); }
  /// Every request so far: {"method", "target", "body"}.
  Json Journal() { return Json::parse(Client().Get("/control")->body)["data"]; }
  /// The paths asked for since the last call, such as "/policy/accept /policy/status ".
  std::string Asked() {
    std::string paths;
    const Json journal = Journal();
    for (; told < journal.size(); ++told) {
      const std::string target = journal[told]["target"];
      paths += target.substr(0, target.find('?')) + " ";
    }
    return paths;
  }

  /// The status and the data of a request signed over `identified`; a GET when there is no body.
  std::pair<int, Json> Ask(const std::string& path, const std::string& identified, const Json& body = nullptr) {
    const httplib::Headers headers = {{"token", engine::MD5::Md5Sum(identified + Key)}};
    auto client = Client();
    const auto result =
        body.is_null() ? client.Get(path, headers) : client.Post(path, headers, body.dump(), "application/json");
    return {result->status, Json::parse(result->body)["data"]};
  }

 private:
  httplib::Client Client() { return httplib::Client(Address()); }

  LocalBackend::Settings settings{.data = folder.Path(), .key = Key, .control = true};
  std::optional<LocalBackend> backend{settings};
  size_t told = 0;  ///< How much of the journal `Asked` has told.
};

}  // namespace Corvane
