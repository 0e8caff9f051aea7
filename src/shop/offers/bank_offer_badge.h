#pragma once

#include "engine/scene/component.h"

namespace Corvane {

struct Offer_TimerChange;

/// Points out that the shop has an offer which the player has not seen there yet.
class BankOfferBadge : public engine::Component {
 public:
  static void Describe(engine::Type<BankOfferBadge>& type);

 private:
  void OnTimer(const Offer_TimerChange& event);

  engine::Ref<engine::SceneObject> badge;
};

}  // namespace Corvane
