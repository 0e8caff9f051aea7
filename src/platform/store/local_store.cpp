/*
 * Sells products for play money: Buy starts a routine that asks the player on a sheet, takes the
 * money and then reports to the listener. Paying and delivering are separate steps. Paying leaves
 * an open receipt in the purse, and Deliver looks that receipt up by its transaction, so Restore
 * can take the same path for purchases of an earlier run. A receipt stays open until Confirm
 * removes it. The `behaviour` setting makes payment fail, spoils the receipt's text or ignores
 * confirmations.
 */
#include "platform/store/local_store.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <random>

#include "engine/base/log.h"
#include "engine/base/md5.h"
#include "engine/time/date_time.h"
#include "platform/store/bank_sheet.h"

namespace Corvane {

using Json = nlohmann::ordered_json;

/// How long the player sees that it is paid.
static constexpr float thanksSeconds = 1.2f;

/// Saves travel between folders, so chance has to tell transactions apart.
static std::string NewTransaction() {
  std::random_device chance;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

// The purchase is turned into text first, because the signature is the MD5 of exactly that text.
// It is then nested as a string, so a reader has to hash it as it stands.
static std::string ReceiptFor(const Product& product, const std::string& transaction) {
  const auto now = std::chrono::floor<std::chrono::milliseconds>(engine::UtcNow()).time_since_epoch().count();
  const std::string purchase =
      Json{{"orderId", transaction}, {"productId", product.id}, {"purchaseTime", now}, {"purchaseState", 0}}.dump();
  const std::string payload = Json{{"json", purchase}, {"signature", engine::MD5::Md5Sum(purchase)}}.dump();
  return Json{{"Store", "ShellBank"}, {"TransactionID", transaction}, {"Payload", payload}}.dump();
}

const ProductCatalogue& LocalStore::Catalogue() {
  static const ProductCatalogue none;
  const auto* catalogue = engine::Assets::Get().Load<ProductCatalogue>("Configs/Products");
  return catalogue ? *catalogue : none;
}

const std::vector<Product>& LocalStore::Products() const { return Catalogue().products; }

Purse& LocalStore::MyPurse() {
  // Made on first use, since the allowance comes from the catalogue; the purse keeps the amounts
  // it was given then.
  if (!purse) purse.emplace(file, Purse::Allowance{Catalogue().moneyADay, Catalogue().mostMoney});
  return *purse;
}

void LocalStore::Buy(const std::string& productId) {
  if (const Product* product = Find(productId))
    engine::Routines::Get().Start(Sell(*product));
  else
    Answer([this, productId] { Fail(productId, PurchaseFailure::Refused); });
}

// Takes the product by value, as the routine goes on after Buy has returned.
engine::Routine LocalStore::Sell(Product product) {
  const auto sheet = Panel::Open<BankSheet>("outside/bank-sheet");
  if (sheet) sheet->Show(product, MyPurse().Money(), Catalogue().moneyADay);
  const std::string choice = co_await Panel::Answer(sheet);
  const bool agreed = choice == BankSheet::Pay;
  // The money is taken and the receipt is on the disk before the thanks are shown, so quitting
  // during them loses no purchase.
  const std::string transaction = agreed ? TakeMoney(product) : "";
  if (!transaction.empty()) {
    sheet->ShowPaid();
    co_await engine::RealSeconds(thanksSeconds);
  }
  co_await Panel::Close(sheet);
  if (!agreed) {
    Fail(product.id, PurchaseFailure::Declined);
    co_return;
  }
  if (listener) listener->OnPurchaseStarted(product.id);
  Answer([this, id = product.id, transaction] {
    transaction.empty() ? Fail(id, PurchaseFailure::Refused) : Deliver(transaction);
  });
}

std::string LocalStore::TakeMoney(const Product& product) {
  const std::string transaction = NewTransaction();
  const std::string receipt =
      behaviour == Behaviour::Nonsense ? "Thank you, come again!" : ReceiptFor(product, transaction);
  const bool paid = behaviour != Behaviour::Fail && MyPurse().Pay(product.price, {transaction, product.id, receipt});
  return paid ? transaction : "";
}

void LocalStore::Restore() {
  // Each answer keeps the transaction rather than the receipt, because Confirm replaces the list
  // that is walked here.
  for (const Purse::Receipt& receipt : MyPurse().Open())
    Answer([this, transaction = receipt.transaction] { Deliver(transaction); });
}

void LocalStore::Confirm(const std::string& transaction) {
  if (behaviour != Behaviour::Stall) MyPurse().Confirm(transaction);
}

void LocalStore::Deliver(const std::string& transaction) {
  const std::vector<Purse::Receipt>& open = MyPurse().Open();
  const auto receipt = std::ranges::find(open, transaction, &Purse::Receipt::transaction);
  // A transaction that was confirmed in the meantime is no longer open, so a second answer for it
  // delivers nothing.
  if (!listener || receipt == open.end()) return;
  const Product* sold = Find(receipt->product);
  if (!sold) return engine::Log::Error("The store knows no \"{}\" any more, which is paid.", receipt->product);
  Product bought = *sold;
  bought.transaction = receipt->transaction;
  bought.receipt = receipt->text;
  listener->OnPurchasesComplete(bought);
}

void LocalStore::Fail(const std::string& productId, PurchaseFailure reason) const {
  if (listener) listener->OnPurchasesFailed(productId, reason);
}

}  // namespace Corvane
