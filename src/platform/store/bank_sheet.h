#pragma once

#include "engine/ui/image.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"
#include "platform/panels/panel.h"
#include "platform/store/product.h"

namespace Corvane {

/// The bank's sheet: names the goods, their price and what is left in the purse, and asks whether to pay.
class BankSheet : public Panel {
 public:
  static void Describe(engine::Type<BankSheet>& type);

  /// The choice of who agrees.
  static constexpr const char* Pay = "pay";

  void Show(const Product& product, const engine::Decimal& money, const engine::Decimal& moneyADay);
  void ShowPaid();

 private:
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> title, description, price, money, left;
  engine::Ref<engine::SceneObject> enough, tooLittle, paid;  ///< One of them is seen at a time.
  engine::Ref<engine::TermParameters> tomorrow;
  engine::Ref<engine::Selectable> payButton;
};

}  // namespace Corvane
