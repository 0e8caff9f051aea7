#pragma once

#include <string>

#include "bot/hints/decision.h"
#include "level/items/item_type.h"
#include "level/staff/servant_role.h"

/// What can be asked of a level. Things in it are named by their waypoints; while there is none the answer is no.
namespace Corvane {

class OrderAsset;

class Fireplace;

/// How many guests are still frozen.
class AlpsFrozenGuestsCountDecision : public DecisionComponent {
 public:
  static void Describe(engine::Type<AlpsFrozenGuestsCountDecision>& type);

 protected:
  bool Decide() override;

 private:
  Operator op = Operator::Lesser;
  int count = 0;
};

/// Whether the fire burns.
class DecisionFireplaceEnabled : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionFireplaceEnabled>& type);

 protected:
  bool Decide() override;

 private:
  std::string fireplaceWayPointTag;
  engine::Ref<Fireplace> target;
};

class DecisionInteractableCanStart : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionInteractableCanStart>& type);

 protected:
  bool Decide() override;

 private:
  std::string interactableWaypoint;
};

class DecisionLevelTimeLeft : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionLevelTimeLeft>& type);

 protected:
  bool Decide() override;

 private:
  Operator op = Operator::Lesser;
  float seconds = 0;
};

class DecisionServantHasEmptySlot : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionServantHasEmptySlot>& type);

 protected:
  bool Decide() override;

 private:
  ServantRole role = ServantRole::Bellboy;
};

/// Also while the bot has plans for the servant.
class DecisionServantIsBusy : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionServantIsBusy>& type);

 protected:
  bool Decide() override;

 private:
  ServantRole servantRole = ServantRole::Bellboy;
};

class DecisionUpgradeTierMatches : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionUpgradeTierMatches>& type);

 protected:
  bool Decide() override;

 private:
  std::string itemId;
  int tier = 0;
  Operator op = Operator::Lesser;
};

/// Compares what is in a tank with what one use of a station takes or, without a station, with a number.
class FuelCountDecision : public DecisionComponent {
 public:
  static void Describe(engine::Type<FuelCountDecision>& type);

 protected:
  bool Decide() override;

 private:
  std::string fuelTankObjWayPointTag, dependantWayPointTag;
  int count = 0;
  Operator op = Operator::Lesser;
};

class ItemHeapCountDecision : public DecisionComponent {
 public:
  static void Describe(engine::Type<ItemHeapCountDecision>& type);

 protected:
  bool Decide() override;

 private:
  std::string itemHeapObjWayPointTag;
  int count = 0;
  Operator op = Operator::Lesser;
};

/// How many guests wait for a certain order.
class OrderCountDecision : public DecisionComponent {
 public:
  static void Describe(engine::Type<OrderCountDecision>& type);

 protected:
  bool Decide() override;

 private:
  OrderAsset* order = nullptr;
  Operator op = Operator::Lesser;
  int count = 0;
};

class ServantHasItemDecision : public DecisionComponent {
 public:
  static void Describe(engine::Type<ServantHasItemDecision>& type);

 protected:
  bool Decide() override;

 private:
  ServantRole servantRole = ServantRole::Bellboy;
  ItemType itemType;
};

}  // namespace Corvane
