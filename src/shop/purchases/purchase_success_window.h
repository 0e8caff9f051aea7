#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "platform/store/product.h"

namespace Corvane {

class BalanceCrystalWidget;

/// Hands over what was bought; its crystals fly to their counter.
class PurchaseSuccessWindow : public engine::Component {
 public:
  static void Describe(engine::Type<PurchaseSuccessWindow>& type);

  /// `counter` holds the crystals back until they arrive; without one nothing flies.
  void Show(const Product& product, BalanceCrystalWidget* counter);

 private:
  engine::Ref<engine::Image> iconPlace;
  engine::Ref<engine::Text> title, description;
};

}  // namespace Corvane
