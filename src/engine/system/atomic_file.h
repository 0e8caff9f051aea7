#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

/// The calls on files that a safe replacement is made of. Each one that fails throws an error that names the file.
class FileCalls {
 public:
  using File = int;

  virtual ~FileCalls() = default;

  /// A new file; none of that name may be there.
  virtual File Create(const std::filesystem::path& path);
  virtual void Write(File file, std::string_view bytes);
  virtual void Sync(File file);
  virtual void Close(File file);

  /// Gives a file a second name.
  virtual void Link(const std::filesystem::path& from, const std::filesystem::path& to);
  virtual void Rename(const std::filesystem::path& from, const std::filesystem::path& to);
  /// Fine when there is no such file.
  virtual void Remove(const std::filesystem::path& path);
  /// Until then a power cut may undo any of a folder's new names, each by itself.
  virtual void SyncFolder(const std::filesystem::path& folder);

  static FileCalls& Get();
  /// Lets a test watch the calls or have them fail; null brings the real ones back.
  static void Use(FileCalls* calls);
};

std::string ReadFile(const std::filesystem::path& path);

/// Puts `bytes` in a file's place. However the program or the power ends meanwhile, the file holds either all of the
/// old or all of the new, and once this returns, the new. The former file is kept as `backup`, if that is named. Throws
/// when it fails; the files are then as they were.
void ReplaceFile(const std::filesystem::path& path, std::string_view bytes, const std::filesystem::path& backup = {});

/// Keeps what a file holds now under a name of its own, such as "save.xml.kept-1", which nothing writes over.
void KeepFile(const std::filesystem::path& path);

}  // namespace engine
