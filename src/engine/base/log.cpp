/*
 * Takes messages from any thread and passes them to the terminal and the receivers. The static
 * calls build a LogMessage for Send, which prints it directly while no log exists. Hand queues
 * what comes from other threads, and Deliver later runs that queue through Hand again, so it has
 * to be called on the main thread.
 */
#include "engine/base/log.h"

#include <cstdio>

#include "engine/base/class_name.h"

namespace engine {

static void Print(const LogMessage& message) {
  FILE* out = message.kind == LogKind::Info ? stdout : stderr;
  // Nobody may be reading any more, or the disk be full: the game goes on.
  std::fputs(message.Lines().c_str(), out);
  std::fflush(out);
}

std::string LogMessage::Lines() const {
  // In the order of LogKind, whose value is the index.
  static constexpr const char* names[] = {"", "warning: ", "error: ", "assertion: ", "exception: "};
  std::string lines = fmt::format("{}{}\n", names[int(kind)], text);
  if (!stack.empty()) lines += fmt::format("  {}\n", stack);
  return lines;
}

Log::Log() = default;

void Log::Write(LogKind kind, std::string text) { Send({kind, std::move(text), {}}); }

void Log::Exception(const std::exception& exception, std::string_view where) {
  Send({LogKind::Exception, fmt::format("{}: {}", ClassName(typeid(exception)), exception.what()), std::string(where)});
}

void Log::Send(const LogMessage& message) {
  if (Exists())
    Get().Hand(message);
  else
    Print(message);
}

int Log::AddReceiver(Receiver receiver) {
  receivers.push_back({++lastNumber, std::move(receiver)});
  return lastNumber;
}

void Log::RemoveReceiver(int number) {
  std::erase_if(receivers, [&](const Entry& entry) { return entry.number == number; });
}

void Log::Hand(const LogMessage& message) {
  if (std::this_thread::get_id() != mainThread) {
    std::lock_guard guard(lock);
    waiting.push_back(message);
    return;
  }
  if (!quiet && !(onlyComplaints && message.kind == LogKind::Info)) Print(message);
  // A receiver that logs gets here again; stopping now prevents endless recursion.
  if (handing) return;
  handing = true;
  // Receivers may add or remove entries during the loop, so it walks a copy. One removed meanwhile
  // still gets this message.
  const auto snapshot = receivers;
  for (const Entry& entry : snapshot) {
    try {
      entry.receiver(message);
    } catch (const std::exception& exception) {
      Print({LogKind::Exception, exception.what(), "while a log receiver was called"});
    }
  }
  handing = false;
}

void Log::Deliver() {
  std::vector<LogMessage> batch;
  {
    std::lock_guard guard(lock);
    if (waiting.empty()) return;
    // Swapping keeps the lock short: other threads can log while receivers run.
    batch.swap(waiting);
  }
  for (const LogMessage& message : batch) Hand(message);
}

}  // namespace engine
