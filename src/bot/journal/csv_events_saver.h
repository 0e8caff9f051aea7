#pragma once

#include <filesystem>

#include "bot/journal/bot_event_handler.h"

namespace Corvane {

/// Appends the journal to a text file, one row a line, its fields parted by semicolons.
class CsvEventsSaver final : public EventsSaver {
 public:
  explicit CsvEventsSaver(std::filesystem::path path) : path(std::move(path)) {}
  bool Save(const std::vector<BotEvent>& events) override;
  bool IsReady() const override { return true; }

 private:
  /// A file with other columns is of no use any more.
  bool HasOtherColumns() const;

  const std::filesystem::path path;
};

}  // namespace Corvane
