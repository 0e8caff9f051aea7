/*
 * Appends flushed lines to a file and rotates it at construction and at the size limit.
 */
#include "platform/journal.h"

namespace Corvane {

static constexpr size_t longest = 4 << 20;

Journal::Journal(std::filesystem::path file) : path(std::move(file)) { Begin(); }

void Journal::Begin() {
  std::error_code error;
  file.close();
  // On a first run there is nothing to rename, which must not throw.
  std::filesystem::rename(path, path.string() + ".old", error);
  file.open(path);
  length = 0;
}

void Journal::Write(std::string_view line) {
  if (length + line.size() > longest) Begin();
  file << line << std::endl;
  length += line.size() + 1;
}

}  // namespace Corvane
