#pragma once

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
  virtual bool IsReady() const = 0;
};

/// The bot's journal: collects rows and has them written, so many at a time, beside the game. While it is stopped, full
/// batches are dropped.
class BotEventHandler {
 public:
  explicit BotEventHandler(size_t poolLength) : poolLength(poolLength) {}
  /// Writes what is left.
  ~BotEventHandler();

  BotEvent Create(std::string name) { return {*this, std::move(name)}; }
  void Handle(BotEvent event);

  /// Without a saver it writes the file "BotJournal.csv" in the player's folder.
  void Start(std::unique_ptr<EventsSaver> saver = {});
  void Stop() { isStopped = true; }
  bool IsStopped() const { return isStopped || !saver || !saver->IsReady(); }

 private:
  using Events = std::vector<BotEvent>;
  /// Rows that cannot be written wait for the next batch, at the front.
  void SaveEvents(Events batch);

  const size_t poolLength;
  std::unique_ptr<EventsSaver> saver;
  bool isStopped = false;
  std::mutex lock;  ///< Of the list, to which the worker gives back what it could not write.
  Events eventsList;
  std::jthread worker;
};

}  // namespace Corvane
