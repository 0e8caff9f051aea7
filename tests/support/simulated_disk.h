#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/system/atomic_file.h"

namespace engine {

/// Records what is done to the files of a folder, and tells what a power cut at any moment could leave of them: bytes
/// that were not synced are lost, torn or there, and names changed since the folder was synced may each be old or new.
class SimulatedDisk : public FileCalls {
 public:
  using Files = std::map<std::string, std::string>;

  /// Begins with what the folder holds, and takes the place of the real calls.
  explicit SimulatedDisk(std::filesystem::path folder);
  ~SimulatedDisk() override { Use(nullptr); }

  std::set<Files> StatesAfterPowerCuts() const;
  static void Restore(const std::filesystem::path& folder, const Files& files);

  bool knowsLinks = true;
  int callsUntilFailure = -1;  ///< The call of that number finds the disk full.

  File Create(const std::filesystem::path& path) override;
  void Write(File file, std::string_view bytes) override;
  void Sync(File file) override;
  void Close(File file) override;
  void Link(const std::filesystem::path& from, const std::filesystem::path& to) override;
  void Rename(const std::filesystem::path& from, const std::filesystem::path& to) override;
  void Remove(const std::filesystem::path& path) override;
  void SyncFolder(const std::filesystem::path& folder) override;

 private:
  struct Content {
    std::string bytes;
    bool synced = true;
  };
  using Names = std::map<std::string, int>;  ///< Each with the number of its content.
  using NameChange = std::function<void(Names&)>;
  struct Disk {
    std::vector<Content> contents;
    Names names;                        ///< As they survive in any case.
    std::vector<NameChange> changes{};  ///< Each may survive or not.
  };

  void Count();
  void Change(NameChange change);
  int ContentOf(const std::filesystem::path& path) const;
  static void AddStates(const Disk& disk, std::set<Files>& states);

  std::filesystem::path folder;
  Names seen;  ///< What the running program sees.
  std::map<File, int> open;
  std::vector<Disk> moments;
};

}  // namespace engine
