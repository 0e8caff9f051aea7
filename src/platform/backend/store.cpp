#include "platform/backend/store.h"

#include <fstream>

#include "engine/base/md5.h"
#include "engine/system/atomic_file.h"

namespace Corvane {

namespace fs = std::filesystem;

BackendStore::BackendStore(fs::path folder) : folder(std::move(folder)) {
  std::error_code ignored;
  fs::create_directories(this->folder, ignored);
}

int64_t BackendStore::UserIdOf(const std::string& device) {
  return std::stoll(engine::MD5::Md5Sum("user of " + device).substr(0, 12), nullptr, 16) + 1;
}

std::optional<BackendStore::Json> BackendStore::Read(const Identity& identity) const {
  std::ifstream in(FileOf(identity));
  Json record = Json::parse(in, nullptr, false);
  if (!record.is_object()) return std::nullopt;
  return record;
}

bool BackendStore::Write(const Identity& identity, const Json& record) const {
  try {
    engine::ReplaceFile(FileOf(identity), record.dump(2, ' ', false, Json::error_handler_t::replace) + "\n");
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

/// Identities come from outside, so their text never becomes a file's name.
fs::path BackendStore::FileOf(const Identity& identity) const {
  return folder / (std::string(identity.kind) + "-" + engine::MD5::Md5Sum(identity.id) + ".json");
}

}  // namespace Corvane
