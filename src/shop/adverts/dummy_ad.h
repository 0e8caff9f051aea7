#pragma once

#include "engine/time/routine.h"
#include "engine/ui/text.h"
#include "shop/adverts/ad_types.h"

namespace Corvane {

/// Stands in for an advertisement: counts some seconds, and pays for them.
class DummyAd : public engine::Component {
 public:
  static void Describe(engine::Type<DummyAd>& type);

  void Show(AdTypes type);

 private:
  engine::Routine ShowDummy(AdTypes type);

  engine::Ref<engine::Text> text;
  int adTime = 2;  ///< Seconds.
};

}  // namespace Corvane
