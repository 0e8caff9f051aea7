#pragma once

#include <string>

#include "save/state_controller.h"
#include "values/off_timer.h"

namespace Corvane {

class Offer;
struct HolidayInfo;

/// Decides which offers the player sees, and for how long. Up to three run side by side: one of a chain in which each
/// names the next, a special one for a certain level, and that of a holiday.
class OffersController : public StateController<OffersController> {
 public:
  using StateController::StateController;

  const std::string& OfferId() const { return regular.name; }
  const std::string& SpecialOfferId() const { return special.name; }
  const std::string& HolidayOfferId() const { return holiday.name; }
  bool OfferIsActive() const { return regular.timer.isActive; }
  bool SpecialOfferIsActive() const { return special.timer.isActive; }
  bool HolidayOfferIsActive() const { return holiday.timer.isActive; }
  bool OfferIsPurchased() const { return regular.wasPurchased; }

  // Each may begin an offer, and is true exactly then
  bool IsNewOffer();
  bool IsNewSpecialOffer();
  bool IsNewHolidayOffer();

  /// The product was bought, which ends its offer.
  void Purchase(const std::string& productId);
  /// The player has seen in the shop what is on offer.
  void LookAtOffer();
  bool IsHasBeenSeen() const { return hasBeenSeen; }
  /// For testers, who have jumped to another level.
  void ResetSpecial() { special = {}; }

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Update() override;
  void PlusTime(float hours) override;

 private:
  struct Slot {
    OffTimer timer;
    std::string name;
    bool wasPurchased = false;
    const Offer* offer = nullptr;  ///< Null while the configuration has none of that name.

    Slot& Load(pugi::xml_node node);
    void Save(pugi::xml_node element) const;  ///< All but the timer.
    bool IsAvailable() const { return timer.isActive && !wasPurchased; }
  };

  const Offer* NextOffer() const;
  template <class HadSet>
  void Begin(Slot& slot, const Offer& offer, float hours);

  Slot regular, special, holiday;
  bool hasBeenSeen = false;
};

}  // namespace Corvane
