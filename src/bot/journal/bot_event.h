#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/enum_names.h"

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

class BotEventHandler;

/// One row of the bot's journal. It knows how the player stands at the moment when it is made.
class BotEvent {
 public:
  static constexpr size_t CommonParametersCount = std::size(engine::EnumNames<CommonParameter>::names);
  static constexpr size_t CustomParametersCount = std::size(engine::EnumNames<CustomParameter>::names);

  BotEvent(BotEventHandler& handler, std::string name);

  BotEvent& SetParameter(CustomParameter parameter, std::string value);
  BotEvent& SetParameter(CustomParameter parameter, int value);
  BotEvent& SetParameter(CustomParameter parameter, float value);
  /// Writes it into the journal.
  void Send();

  const std::string& Name() const { return name; }
  const std::array<std::string, CommonParametersCount>& CommonParameters() const { return commonParameters; }
  const std::vector<std::pair<CustomParameter, std::string>>& CustomParameters() const { return customParameters; }

 private:
  BotEventHandler* handler;
  std::string name;
  std::array<std::string, CommonParametersCount> commonParameters;
  std::vector<std::pair<CustomParameter, std::string>> customParameters;
};

}  // namespace Corvane
