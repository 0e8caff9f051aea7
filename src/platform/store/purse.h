#pragma once

#include <chrono>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/decimal.h"

namespace Corvane {

/// The player's play money, of which there is some more each day, and the receipts for what was paid with it. Both lie
/// in one file, so that no payment is ever without its receipt.
class Purse {
 public:
  struct Receipt {
    std::string transaction, product, text;
  };
  struct Allowance {
    engine::Decimal aDay, most;  ///< The purse never holds more than `most` of what comes by itself.
  };

  Purse(std::filesystem::path file, const Allowance& allowance);

  const engine::Decimal& Money();
  /// For tests and scripts.
  void SetMoney(const engine::Decimal& value);

  /// False when there is too little in it, or when the disk refuses; then nothing is paid.
  bool Pay(const engine::Decimal& price, Receipt receipt);
  /// Those that nobody has confirmed, in the order of payment.
  const std::vector<Receipt>& Open() const { return state.open; }
  void Confirm(const std::string& transaction);

 private:
  struct State {
    engine::Decimal money;
    std::chrono::days today{};  ///< The last day on which money came, counted from 1970.
    std::vector<Receipt> open;
  };

  void Load();
  /// Takes the state over once it is on the disk.
  bool Change(State next);

  std::filesystem::path file;
  Allowance allowance;
  State state;
};

}  // namespace Corvane
