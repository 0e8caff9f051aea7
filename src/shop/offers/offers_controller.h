#pragma once

#include <string>

#include "save/keeper.h"

namespace Corvane {

/// Will decide which offers the player sees, and for how long. So far there are none.
class OffersController : public Keeping<StateController<OffersController>> {
 public:
  using Keeping::Keeping;

  std::string OfferId() const { return ""; }
  std::string SpecialOfferId() const { return ""; }
  std::string HolidayOfferId() const { return ""; }
  bool OfferIsActive() const { return false; }
  bool SpecialOfferIsActive() const { return false; }
  bool HolidayOfferIsActive() const { return false; }
  bool OfferIsPurchased() const { return false; }

  // Each may begin an offer, and is true exactly then
  bool IsNewOffer() { return false; }
  bool IsNewSpecialOffer() { return false; }
  bool IsNewHolidayOffer() { return false; }

  /// The product was bought, which ends its offer.
  void Purchase(const std::string& /*productId*/) {}
  /// The player has seen in the shop what is on offer.
  void LookAtOffer() {}
  bool IsHasBeenSeen() const { return true; }
  /// For testers, who have jumped to another level.
  void ResetSpecial() {}

  void PlusTime(float /*hours*/) override {}
};

}  // namespace Corvane
