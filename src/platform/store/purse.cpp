/*
 * Keeps play money, the last day counted and the open receipts together in one JSON file.
 * SetMoney, Pay and Confirm alter a copy of the state and hand it to Change, which writes the file
 * first and adopts the copy only if that worked. Money adds the daily allowance in memory, so
 * SetMoney and Pay call it before they copy the state.
 */
#include "platform/store/purse.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/system/atomic_file.h"
#include "engine/time/date_time.h"

namespace Corvane {

using engine::Decimal;

static std::chrono::days Today() {
  return std::chrono::floor<std::chrono::days>(engine::LocalNow()).time_since_epoch();
}

Purse::Purse(std::filesystem::path path, const Allowance& allowance) : file(std::move(path)), allowance(allowance) {
  state.money = allowance.aDay;
  state.today = Today();
  // Written at once, or every run without a payment would start again from its own first day.
  if (!std::filesystem::exists(file)) {
    Change(state);  // The days count from now on.
    return;
  }
  try {
    Load();
  } catch (const std::exception& exception) {
    engine::Log::Warning("The purse in {} cannot be read: {}", file.string(), exception.what());
  }
}

void Purse::Load() {
  const nlohmann::json saved = engine::JsonOf(engine::ReadFile(file));
  // Read into a state of its own: if anything throws, the starting state from the constructor
  // stays whole.
  State read;
  read.today = std::chrono::days(saved.at("today").get<int>());
  if (!Decimal::Read(saved.at("money").get<std::string>(), read.money)) throw std::runtime_error("that is no money");
  for (const auto& receipt : saved.at("open"))
    read.open.push_back({receipt.at("transaction"), receipt.at("product"), receipt.at("text")});
  state = std::move(read);
}

bool Purse::Change(State next) {
  nlohmann::ordered_json saved = {
      {"money", next.money.Text()}, {"today", next.today.count()}, {"open", nlohmann::ordered_json::array()}};
  for (const Receipt& receipt : next.open)
    saved["open"].push_back(
        {{"transaction", receipt.transaction}, {"product", receipt.product}, {"text", receipt.text}});
  try {
    engine::ReplaceFile(file, saved.dump(2) + "\n");
  } catch (const std::exception& exception) {
    engine::Log::Warning("The purse cannot be written: {}", exception.what());
    return false;
  }
  state = std::move(next);
  return true;
}

const Decimal& Purse::Money() {
  const std::chrono::days today = Today();
  // The days count from now on, also for the next run.
  if (state.today > today + std::chrono::days(1)) {
    State next = state;
    next.today = today;
    Change(std::move(next));
  }
  // With 5 a day, at most 20, and 12 in the purse, three days give 27, cut to 20. A purse of 30
  // stays at 30, because the larger of the old and the cut amount counts.
  const Decimal grown = state.money + allowance.aDay * (today - std::exchange(state.today, today)).count();
  // What is more than that was not brought by the days, and a clock that is set back takes nothing away.
  state.money = std::max(state.money, std::min(grown, allowance.most));
  return state.money;
}

void Purse::SetMoney(const Decimal& value) {
  Money();
  State next = state;
  next.money = value;
  Change(std::move(next));
}

bool Purse::Pay(const Decimal& price, Receipt receipt) {
  const Decimal left = Money() - price;
  State next = state;
  next.money = left;
  next.open.push_back(std::move(receipt));
  // Exactly 0 may be left. With too little money Change is not reached, so neither the state nor
  // the file is touched.
  return left >= Decimal() && Change(std::move(next));
}

void Purse::Confirm(const std::string& transaction) {
  State next = state;
  // An unknown transaction causes no write. If the write fails, the receipt stays open.
  if (std::erase_if(next.open, [&](const Receipt& one) { return one.transaction == transaction; }) > 0)
    Change(std::move(next));
}

}  // namespace Corvane
