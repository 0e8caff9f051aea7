#include "engine/system/atomic_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <system_error>
#include <utility>

namespace engine {

namespace fs = std::filesystem;

namespace {

FileCalls realCalls;
FileCalls* usedCalls = &realCalls;

[[noreturn]] void Fail(const std::string& what) { throw std::system_error(errno, std::generic_category(), what); }

/// A descriptor that is closed in any case, unless it was released.
class OpenFile {
 public:
  explicit OpenFile(FileCalls::File file) : file(file) {}
  ~OpenFile() {
    if (file >= 0) ::close(file);
  }
  OpenFile(const OpenFile&) = delete;
  OpenFile& operator=(const OpenFile&) = delete;

  FileCalls::File Get() const { return file; }
  FileCalls::File Release() { return std::exchange(file, -1); }

 private:
  FileCalls::File file;
};

/// Negative when that fails. The folder of a bare file name is the current one.
FileCalls::File OpenFolder(const fs::path& folder) {
  return ::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

fs::path WithEnding(fs::path path, const std::string& ending) { return path += ending; }

/// While it lives, no other thread or program replaces a file of the folder: two would share one temporary file.
class FolderLock {
 public:
  explicit FolderLock(const fs::path& folder) : file(OpenFolder(folder)) {
    // Where the disk knows no locks it goes without.
    while (file.Get() >= 0 && ::flock(file.Get(), LOCK_EX) < 0 && errno == EINTR);
  }

 private:
  OpenFile file;
};

/// Writes a new file of which nothing can get lost any more but its name.
void WriteWhole(const fs::path& path, std::string_view bytes) {
  FileCalls& calls = FileCalls::Get();
  calls.Remove(path);
  try {
    OpenFile file(calls.Create(path));
    calls.Write(file.Get(), bytes);
    calls.Sync(file.Get());
    calls.Close(file.Release());
  } catch (...) {
    std::error_code ignored;
    fs::remove(path, ignored);
    throw;
  }
}

/// A second name where the disk knows such, else a copy.
void SetAside(const fs::path& from, const fs::path& to) {
  FileCalls::Get().Remove(to);
  try {
    FileCalls::Get().Link(from, to);
  } catch (const std::system_error&) {
    WriteWhole(to, ReadFile(from));
  }
}

}  // namespace

FileCalls::File FileCalls::Create(const fs::path& path) {
  File file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
  if (file < 0) Fail("cannot create " + path.string());
  return file;
}

void FileCalls::Write(File file, std::string_view bytes) {
  while (!bytes.empty()) {
    ssize_t written = ::write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) Fail("cannot write a file");
    bytes.remove_prefix(size_t(written));
  }
}

void FileCalls::Sync(File file) {
  if (::fsync(file) < 0) Fail("cannot bring a file to the disk");
}

void FileCalls::Close(File file) {
  if (::close(file) < 0 && errno != EINTR) Fail("cannot close a file");
}

void FileCalls::Link(const fs::path& from, const fs::path& to) {
  if (::link(from.c_str(), to.c_str()) < 0) Fail("cannot link " + from.string() + " as " + to.string());
}

void FileCalls::Rename(const fs::path& from, const fs::path& to) {
  if (std::rename(from.c_str(), to.c_str()) < 0) Fail("cannot rename " + from.string() + " to " + to.string());
}

void FileCalls::Remove(const fs::path& path) {
  if (::unlink(path.c_str()) < 0 && errno != ENOENT) Fail("cannot remove " + path.string());
}

void FileCalls::SyncFolder(const fs::path& folder) {
  OpenFile file(OpenFolder(folder));
  // Some file systems cannot sync a folder and say so; they keep its names in order by themselves.
  if (file.Get() < 0 || (::fsync(file.Get()) < 0 && errno != EINVAL))
    Fail("cannot bring to the disk " + folder.string());
}

FileCalls& FileCalls::Get() { return *usedCalls; }
void FileCalls::Use(FileCalls* calls) { usedCalls = calls ? calls : &realCalls; }

std::string ReadFile(const fs::path& path) {
  OpenFile file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
  if (file.Get() < 0) Fail("cannot open " + path.string());
  std::string bytes;
  char part[65536];
  for (;;) {
    ssize_t read = ::read(file.Get(), part, sizeof part);
    if (read == 0) return bytes;
    if (read > 0)
      bytes.append(part, size_t(read));
    else if (errno != EINTR)
      Fail("cannot read " + path.string());
  }
}

void ReplaceFile(const fs::path& path, std::string_view bytes, const fs::path& backup) {
  FileCalls& calls = FileCalls::Get();
  const FolderLock lock(path.parent_path());
  const fs::path fresh = WithEnding(path, ".tmp"), former = WithEnding(backup, ".tmp");
  const bool keeps = !backup.empty() && fs::exists(path);
  WriteWhole(fresh, bytes);
  if (keeps) SetAside(path, former);
  calls.SyncFolder(path.parent_path());
  calls.Rename(fresh, path);
  if (keeps) calls.Rename(former, backup);
  calls.SyncFolder(path.parent_path());
}

void KeepFile(const fs::path& path) {
  for (int number = 1;; ++number) {
    fs::path kept = WithEnding(path, ".kept-" + std::to_string(number));
    if (!fs::exists(kept)) {
      SetAside(path, kept);
      return FileCalls::Get().SyncFolder(path.parent_path());
    }
    if (fs::equivalent(path, kept)) return;
  }
}

}  // namespace engine
