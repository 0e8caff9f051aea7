#pragma once

#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "platform/store/product.h"
#include "save/state_controller.h"

namespace Corvane {

/// Pays out what the player has bought, and remembers it.
class PurchasesController : public StateController<PurchasesController> {
 public:
  using StateController::StateController;

  bool IsPayingUser() const { return count > 0; }
  /// False, and nothing is paid out, for a transaction that was before: the store delivers some more than once.
  bool PurchaseComplete(const Product& product);
  static int GetCrystalsInProduct(const Product& product);

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  struct PurchaseInfo {
    int count = 0;
    int compensated = 0;  ///< How many of them older versions of the save file were paid for again.

    PurchaseInfo& Load(pugi::xml_node node);
    void Save(pugi::xml_node element) const;
  };

  int count = 0;                                              ///< Of all purchases so far.
  engine::OrderedMap<std::string, PurchaseInfo> purchases{};  ///< By their product.
  std::vector<std::string> transactions{};                    ///< All that were paid out.
};

}  // namespace Corvane
