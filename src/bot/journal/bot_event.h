#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/math.h"

namespace Corvane {

/// What every row of the bot's journal says.
enum class CommonParameter { Time, CoinsBalance, CrystalBalance, Location, Level };
/// What a row may say besides.
enum class CustomParameter {
  Details,
  CoinsEarned,
  LikesEarned,
  SmilesEarned,
  CorrectCheckIn,
  GreenOrders,
  OrangeOrders,
  RedOrders,
  LeavedGuests,
  TimeLeft,
  LoseReason,
  JournalUpgrades
};

/// What stands in one field of a row, and what colour it has, if any.
struct FieldData {
  std::string Value;
  std::optional<engine::Color> BackgroundColor{};
};

class BotEventHandler;

/// One row of the bot's journal. It knows how the player stands at the moment when it is made.
class BotEvent {
 public:
  static constexpr size_t CommonParametersCount = std::size(engine::EnumNames<CommonParameter>::names);
  static constexpr size_t CustomParametersCount = std::size(engine::EnumNames<CustomParameter>::names);
  /// Of a row, which begins with its name.
  static constexpr size_t ColumnsCount = 1 + CommonParametersCount + CustomParametersCount;

  /// The name stands in bold letters on `background`.
  BotEvent(BotEventHandler& handler, std::string name, engine::Color background);

  BotEvent& SetParameter(CustomParameter parameter, std::string value, std::optional<engine::Color> background = {});
  BotEvent& SetParameter(CustomParameter parameter, int value);
  BotEvent& SetParameter(CustomParameter parameter, float value);
  /// Writes it into the journal.
  void Send();

  const std::string& Name() const { return name; }
  const engine::Color& Background() const { return background; }
  const std::array<std::string, CommonParametersCount>& CommonParameters() const { return commonParameters; }
  const std::vector<std::pair<CustomParameter, FieldData>>& CustomParameters() const { return customParameters; }

 private:
  BotEventHandler* handler;
  std::string name;
  engine::Color background;
  std::array<std::string, CommonParametersCount> commonParameters;
  std::vector<std::pair<CustomParameter, FieldData>> customParameters;
};

}  // namespace Corvane
