#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "configuration/objective_type.h"
#include "level/second_chance/second_chance_action.h"

namespace Corvane {

/// What a player can buy when a level is about to be lost.
class SecondChanceConfigs {
 public:
  struct OfferActionData {
    std::shared_ptr<SecondChanceAction> action;
    std::string actionName;  ///< The element's name.
    std::string nameAttribute;
    int amountAttribute = 0;
  };
  struct Offer {
    int failNum = 0;
    std::vector<ObjectiveType> objectiveTypes;
    std::vector<OfferActionData> actionsData;

    /// An offer without actions would take the crystals for nothing.
    bool IsAvailableCompleteActions() const;
  };

  int priceCrystals = 0;
  int priceProgressionCrystals = 0;  ///< Each further chance in a level costs that much more.
  std::vector<Offer> offers;

  /// The offer for the objective that stopped the level; null when there is none.
  const Offer* GetOffer(ObjectiveType type, int usedChances) const;
  bool HasOffer(ObjectiveType type) const { return GetOffer(type, 0) != nullptr; }
};

struct SecondChanceConfigsParser {
  static SecondChanceConfigs Parse(pugi::xml_node node);
};

}  // namespace Corvane
