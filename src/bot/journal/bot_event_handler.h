#pragma once

#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "bot/journal/bot_event.h"

namespace Corvane {

/// Where the bot's journal is written to.
class EventsSaver {
 public:
  virtual ~EventsSaver() = default;
  /// Writes the rows in their order, on a thread of its own. False, or an exception, when that failed.
  virtual bool Save(const std::vector<BotEvent>& events) = 0;
  /// Rows wait until it is.
  virtual bool IsReady() const = 0;
  /// The game ends: has a save that still runs fail soon. From any thread.
  virtual void BreakOff() {}
};

/// The bot's journal: collects rows and has them written, so many at a time, beside the game. It outlives the bots, of
/// which each scene has another one. While it is stopped, full batches are dropped.
class BotEventHandler {
 public:
  explicit BotEventHandler(size_t poolLength) : poolLength(poolLength) {}
  /// Writes what is left, for which the player waits some seconds at most.
  ~BotEventHandler();

  BotEvent Create(std::string name, engine::Color background = {}) { return {*this, std::move(name), background}; }
  void Handle(BotEvent event);
  /// Has all written that waits, however little it is, unless that has just failed.
  void Flush();
  /// Tries it in any case, and waits for it. False when that takes longer or fails.
  bool Settle(std::chrono::duration<double> longest);

  /// Without a saver it writes the tester's spreadsheet if the player's folder has the settings for it, else the file
  /// "BotJournal.csv" there.
  void Start(std::unique_ptr<EventsSaver> saver = {});
  void Stop() { isStopped = true; }
  bool IsStopped() const { return isStopped || !saver || !saver->IsReady(); }

 private:
  using Events = std::vector<BotEvent>;
  /// Hands all that waits to the worker, unless that is still busy. The lock is held.
  void BeginSave();
  void BeginSaveIfTime();
  /// Rows that cannot be written wait for the next batch, at the front.
  void SaveEvents(Events batch);

  const size_t poolLength;
  std::unique_ptr<EventsSaver> saver;
  bool isStopped = false;
  std::mutex lock;  ///< Of all below but the worker, which gives back to the list what it could not write.
  std::condition_variable rested;
  Events eventsList;
  size_t lostRows = 0;
  bool isSaving = false;
  int failures = 0;                               ///< In a row. Only the first one is logged.
  std::chrono::steady_clock::time_point nextTry;  ///< The more failures there were, the later.
  std::jthread worker;
};

}  // namespace Corvane
