#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <mutex>
#include <set>
#include <thread>

#include "engine/time/date_time.h"
#include "platform/java/java_object.h"
#include "platform/journal.h"

namespace Corvane {

class DesktopNotifications;

/// Shows what is due on the player's desktop while the game runs, and notes it in a journal. A minimised game stands
/// still, so this has a thread of its own; a run with fixed steps goes by its own clock, and only has the journal.
class LocalNotificationCenter : public JavaTarget {
 public:
  static std::shared_ptr<LocalNotificationCenter> Make(std::filesystem::path journal);
  explicit LocalNotificationCenter(std::filesystem::path journal);

  void ShowDue(engine::UtcTime now, DesktopNotifications* desktop = nullptr);

 private:
  using Channels = std::map<std::string, JavaObject>;

  /// "createNotificationChannel" and its like, for channels and their groups.
  void AddChannelMethods(const std::string& kind, Channels& kept);
  void ShowInTime(const std::stop_token& stop, const std::string& program);
  std::vector<JavaObject> TakeDue(int64_t now);
  void Tell(const std::string& news, const JavaObject& push);

  Channels channels, groups;
  Journal journal;

  std::mutex lock;                ///< Of the three below.
  std::set<int32_t> switchedOff;  ///< Kinds of notifications, which are not shown.
  std::map<int32_t, JavaObject> pending;
  JavaObject delegate;
  std::atomic<bool> allowed = false;
  std::jthread thread;
};

}  // namespace Corvane
