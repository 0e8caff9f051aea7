#pragma once

#include <cstdint>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>

namespace Corvane {

/// A decision on the policy, as it goes to the maker's backend.
struct PolicyDto {
  std::string deviceId;
  int32_t platform = 0;
  int64_t time = 0;
  std::string idfa, idfaError;
  std::string appVersion;

  /// What the request is identified by.
  std::string ToString() const { return deviceId + std::to_string(time); }
};

inline void to_json(nlohmann::ordered_json& json, const PolicyDto& policy) {
  json = {{"deviceId", policy.deviceId}, {"platform", policy.platform},   {"time", policy.time},
          {"idfa", policy.idfa},         {"idfaError", policy.idfaError}, {"appVersion", policy.appVersion}};
}

/// What the backend knows of the player; there is more in its replies, of which nothing is read.
struct ResponseUserDto {
  int64_t id = 0;
  bool acceptedLastPolicy = false;
};

inline void from_json(const nlohmann::json& json, ResponseUserDto& user) {
  const nlohmann::json& id = json.at("id");
  if (!id.is_number_integer()) throw std::runtime_error("the player's id is no whole number");
  id.get_to(user.id);
  user.acceptedLastPolicy = json.value("acceptedLastPolicy", user.acceptedLastPolicy);
}

}  // namespace Corvane
