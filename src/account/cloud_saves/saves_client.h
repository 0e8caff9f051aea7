#pragma once

#include <cstdint>
#include <string>

#include "engine/system/http.h"

namespace Corvane {

/// A save on its way to the cloud, with what the cloud knows it by.
struct RequestSaveDataDto {
  int32_t stateVersion = 0;
  std::string appVersion, deviceId, idfa;
  int64_t time = 0;
  std::string fbId, appleId;
  std::string data;  ///< The save file as it lies on the disk.

  /// What the request is identified by.
  std::string ToString() const { return deviceId + std::to_string(time); }
};

/// Where the maker's backend keeps saves. The address stays the same for the whole run.
class SavesClient {
 public:
  SavesClient();

  void GetByFbId(const std::string& id, engine::Http::Completion completion) const;
  void GetByAppleId(const std::string& id, engine::Http::Completion completion) const;
  void Set(const RequestSaveDataDto& save, engine::Http::Completion completion) const;

  /// The save in the reply to a download. Throws when that is no such reply.
  static std::string SaveIn(const engine::HttpReply& reply);

 private:
  void Get(const char* path, const std::string& id, engine::Http::Completion completion) const;
  std::string Token(const std::string& identified) const;

  const std::string URL, KEY;
};

}  // namespace Corvane
