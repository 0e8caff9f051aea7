/*
 * Passes file operations on to the real folder and keeps a snapshot of the simulated disk after
 * each step that matters to a power cut. A snapshot holds numbered contents, the names that are
 * certain, and the name changes still pending. From these, StatesAfterPowerCuts works out each
 * folder state that could be found afterwards, and Restore writes one of them back to a real
 * folder.
 */
#include "support/simulated_disk.h"

#include <cerrno>
#include <fstream>
#include <system_error>

namespace engine {

namespace fs = std::filesystem;

// Files already there count as synced and their names as certain, so the first moment has a single
// outcome.
SimulatedDisk::SimulatedDisk(fs::path at) : folder(std::move(at)) {
  Disk disk;
  for (const auto& entry : fs::directory_iterator(folder)) {
    seen[entry.path().filename()] = int(disk.contents.size());
    disk.contents.push_back({ReadFile(entry.path())});
  }
  disk.names = seen;
  moments.push_back(std::move(disk));
  Use(this);
}

std::set<SimulatedDisk::Files> SimulatedDisk::StatesAfterPowerCuts() const {
  std::set<Files> states;
  for (const Disk& disk : moments) AddStates(disk, states);
  return states;
}

void SimulatedDisk::AddStates(const Disk& disk, std::set<Files>& states) {
  enum Damage { Whole, Lost, Torn, Zeros, Damages };
  // Each bit of `survivors` stands for one pending change. With two changes it runs from 0 to 3,
  // and 2 applies only the second.
  for (int survivors = 0; survivors < 1 << disk.changes.size(); ++survivors) {
    Names names = disk.names;
    for (size_t i = 0; i < disk.changes.size(); ++i)
      if (survivors >> i & 1) disk.changes[i](names);
    // One kind of damage strikes all unsynced contents alike: "abcd" stays whole, becomes empty,
    // becomes "ab", or becomes four zero bytes.
    for (int damage = Whole; damage < Damages; ++damage) {
      Files files;
      for (const auto& [name, number] : names) {
        std::string bytes = disk.contents[size_t(number)].bytes;
        if (!disk.contents[size_t(number)].synced) {
          if (damage == Lost) bytes.clear();
          if (damage == Torn) bytes.resize(bytes.size() / 2);
          if (damage == Zeros) bytes.assign(bytes.size(), '\0');
        }
        files[name] = bytes;
      }
      states.insert(files);
    }
  }
}

void SimulatedDisk::Restore(const fs::path& folder, const Files& files) {
  for (const auto& entry : fs::directory_iterator(folder)) fs::remove(entry.path());
  for (const auto& [name, bytes] : files) std::ofstream(folder / name, std::ios::binary) << bytes;
}

void SimulatedDisk::Count() {
  // With 2, two calls pass and the third throws; the counter is then -1, so later calls pass
  // again.
  if (callsUntilFailure >= 0 && callsUntilFailure-- == 0)
    throw std::system_error(ENOSPC, std::generic_category(), "the simulated disk");
}

int SimulatedDisk::ContentOf(const fs::path& path) const { return seen.at(path.filename()); }

// The running program sees the change at once, while on the disk it stays pending until
// SyncFolder.
void SimulatedDisk::Change(NameChange change) {
  change(seen);
  moments.push_back(moments.back());
  moments.back().changes.push_back(std::move(change));
}

FileCalls::File SimulatedDisk::Create(const fs::path& path) {
  Count();
  File file = FileCalls::Create(path);
  moments.push_back(moments.back());
  moments.back().contents.push_back({"", false});
  // Contents are only ever appended, so a number means the same file in all later moments.
  int number = open[file] = int(moments.back().contents.size()) - 1;
  Change([name = path.filename(), number](Names& names) { names[name] = number; });
  return file;
}

void SimulatedDisk::Write(File file, std::string_view bytes) {
  Count();
  FileCalls::Write(file, bytes);
  moments.push_back(moments.back());
  moments.back().contents[size_t(open.at(file))].bytes += bytes;
}

void SimulatedDisk::Sync(File file) {
  Count();
  moments.push_back(moments.back());
  moments.back().contents[size_t(open.at(file))].synced = true;
}

void SimulatedDisk::Close(File file) {
  FileCalls::Close(file);
  open.erase(file);
}

void SimulatedDisk::Link(const fs::path& from, const fs::path& to) {
  Count();
  if (!knowsLinks) throw std::system_error(EPERM, std::generic_category(), "the simulated disk");
  FileCalls::Link(from, to);
  Change([name = to.filename(), number = ContentOf(from)](Names& names) { names[name] = number; });
}

void SimulatedDisk::Rename(const fs::path& from, const fs::path& to) {
  Count();
  FileCalls::Rename(from, to);
  // Renaming between two links to the same file does nothing under POSIX, so both names stay and
  // no change is recorded.
  if (ContentOf(from) == (seen.contains(to.filename()) ? ContentOf(to) : -1)) return;
  Change([old = from.filename(), name = to.filename(), number = ContentOf(from)](Names& names) {
    names.erase(old);
    names[name] = number;
  });
}

void SimulatedDisk::Remove(const fs::path& path) {
  Count();
  FileCalls::Remove(path);
  if (seen.contains(path.filename())) Change([name = path.filename()](Names& names) { names.erase(name); });
}

void SimulatedDisk::SyncFolder(const fs::path&) {
  Count();
  moments.push_back(moments.back());
  // What the program sees now becomes certain, and nothing is left pending.
  moments.back().names = seen;
  moments.back().changes.clear();
}

}  // namespace engine
