#pragma once

#include <filesystem>
#include <optional>

#include "engine/time/routine.h"
#include "platform/controlled_service.h"
#include "platform/store/purse.h"
#include "platform/store/store.h"

namespace Corvane {

/// Sells for play money all that "Configs/Products" lists.
class LocalStore final : public Store, public ControlledService {
 public:
  explicit LocalStore(std::filesystem::path purse) : file(std::move(purse)) {}

  const std::vector<Product>& Products() const override;
  std::string Money() override { return MyPurse().Money().Text(); }
  void Buy(const std::string& productId) override;
  void Restore() override;
  void Confirm(const std::string& transaction) override;

  Purse& MyPurse();

 private:
  static const ProductCatalogue& Catalogue();
  engine::Routine Sell(Product product);
  /// The transaction of what was paid; empty when it could not be.
  std::string TakeMoney(const Product& product);
  void Deliver(const std::string& transaction);
  void Fail(const std::string& productId, PurchaseFailure reason) const;

  std::filesystem::path file;
  std::optional<Purse> purse;
};

}  // namespace Corvane
