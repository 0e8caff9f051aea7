#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/describe/listeners.h"

namespace Corvane {

using RemoteValue = std::variant<bool, int32_t, int64_t, float, std::string>;

/// Values that the maker can change after the game is out. Each getter answers with the default when there is no such
/// value of its kind.
class IRemoteConfigProvider {
 public:
  engine::Listeners<> OnBeforeFetch;
  engine::Listeners<bool> OnRequestCompleted;  ///< Whether it succeeded.

  virtual ~IRemoteConfigProvider() = default;

  virtual void FetchConfig() = 0;
  virtual bool HasKey(const std::string& key) const = 0;
  virtual std::vector<std::string> GetKeys() const = 0;
  virtual bool GetBool(const std::string& key, bool defaultValue) const = 0;
  virtual int32_t GetInt(const std::string& key, int32_t defaultValue) const = 0;
  virtual int64_t GetLong(const std::string& key, int64_t defaultValue) const = 0;
  virtual float GetFloat(const std::string& key, float defaultValue) const = 0;
  virtual std::string GetString(const std::string& key, const std::string& defaultValue) const = 0;
  virtual engine::OrderedMap<std::string, RemoteValue> GetDictionary() const = 0;
};

}  // namespace Corvane
