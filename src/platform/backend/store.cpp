/*
 * Keeps each record as a JSON file named after its kind and the MD5 sum of its id, with the
 * version before it in a second file.
 */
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
  // Twelve hexadecimal digits are 48 bits, so the id lies between 1 and 281474976710656 and is
  // never 0.
  return std::stoll(engine::MD5::Md5Sum("user of " + device).substr(0, 12), nullptr, 16) + 1;
}

std::optional<BackendStore::Json> BackendStore::Read(const Identity& identity) const {
  const fs::path file = FileOf(identity);
  for (const fs::path& path : {file, Before(file)}) {
    std::ifstream in(path);
    // Parsing without exceptions turns a missing or broken file into something that is no object,
    // and the loop goes on to the older one.
    if (Json record = Json::parse(in, nullptr, false); record.is_object()) return record;
  }
  return std::nullopt;
}

bool BackendStore::Write(const Identity& identity, const Json& record) const {
  try {
    const fs::path file = FileOf(identity);
    // Bytes that are not valid UTF-8 are replaced, where dump would otherwise throw.
    engine::ReplaceFile(file, record.dump(2, ' ', false, Json::error_handler_t::replace) + "\n", Before(file));
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

fs::path BackendStore::Before(fs::path file) { return file += ".before"; }

/// Identities come from outside, so their text never becomes a file's name.
fs::path BackendStore::FileOf(const Identity& identity) const {
  return folder / (std::string(identity.kind) + "-" + engine::MD5::Md5Sum(identity.id) + ".json");
}

}  // namespace Corvane
