#pragma once

#include <string>

#include "player/money/flow_message.h"
#include "save/state_controller.h"

namespace Corvane {

/// The player's purse. Crystals are kept here; coins belong to the regions of the progress, and those of the current
/// region count unless another one is named. What cannot be paid changes nothing.
class BalanceController : public StateController<BalanceController> {
 public:
  using StateController::StateController;

  static constexpr int InitialCryst = 1;
  /// What a region starts with; later regions like the last one listed.
  static int InitialCoins(int region);

  int Coins() const;
  int Cryst() const { return cryst; }
  /// With `allowHardExchange`, crystals may also make up for coins that are missing.
  bool CanAfford(int coins, int crystals, bool allowHardExchange = false) const;
  /// The crystals that stand for so many coins in the current location.
  static int ExchangePrice(int coins);

  void AddCoins(int value, const BalanceFlowMessage& message, const std::string& regionName = {});
  void AddCoins(int value, const BalanceFlowMessage& message, int region);
  void RemoveCoins(int value, const BalanceFlowMessage& message, const std::string& regionName = {});
  void AddCryst(int value, const BalanceFlowMessage& message);
  void RemoveCryst(int value, const BalanceFlowMessage& message);

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  int cryst = InitialCryst;
};

}  // namespace Corvane
