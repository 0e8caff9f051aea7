#pragma once

#include <fmt/format.h>

#include <exception>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/base/single.h"

namespace engine {

enum class LogKind { Info, Warning, Error, Assertion, Exception };

struct LogMessage {
  LogKind kind;
  std::string text;
  std::string stack;  ///< Where it came from; empty for information.

  /// As it stands in the terminal and in files, with the end of its last line.
  std::string Lines() const;
};

/// The log. Messages go to the terminal and to every receiver, always on the main thread; those of other threads wait
/// for the next frame. What a receiver logs itself goes to the terminal only.
class Log : public Single<Log> {
 public:
  using Receiver = std::function<void(const LogMessage&)>;

  Log();

  template <class... Args>
  static void Info(fmt::format_string<Args...> text, Args&&... args) {
    Write(LogKind::Info, fmt::format(text, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Warning(fmt::format_string<Args...> text, Args&&... args) {
    Write(LogKind::Warning, fmt::format(text, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Error(fmt::format_string<Args...> text, Args&&... args) {
    Write(LogKind::Error, fmt::format(text, std::forward<Args>(args)...));
  }
  /// `where` says who was at work, for example an object's path.
  static void Exception(const std::exception& exception, std::string_view where = {});
  static void Write(LogKind kind, std::string text);

  /// Returns the number by which the receiver can be removed, also from inside its own call.
  int AddReceiver(Receiver receiver);
  void RemoveReceiver(int number);

  /// Hands over what other threads logged. Called once a frame.
  void Deliver();

  bool quiet = false;           ///< Nothing goes to the terminal, for tests that provoke errors.
  bool onlyComplaints = false;  ///< Information does not go there.

 private:
  struct Entry {
    int number;
    Receiver receiver;
  };
  /// To the log, or straight to the terminal while there is none.
  static void Send(const LogMessage& message);
  void Hand(const LogMessage& message);

  std::thread::id mainThread = std::this_thread::get_id();
  std::vector<Entry> receivers;
  int lastNumber = 0;
  bool handing = false;
  std::mutex lock;
  std::vector<LogMessage> waiting;
};

/// Runs one callback of the game; what it throws is logged, and the caller goes on with the next one.
template <class F, class Where>
bool Guarded(F&& callback, Where&& where) {
  try {
    callback();
    return true;
  } catch (const std::exception& exception) {
    Log::Exception(exception, where());
  }
  return false;
}

}  // namespace engine
