/*
 * Plain messages about what the player owns, buys and waits for, each with just the values that
 * its listeners need. They are simple aggregates except for Coins_CountChange and Region_Changed,
 * whose constructors look up what the sender leaves out. Timers mostly come as a flag and a
 * remaining TimeDelta.
 */
#pragma once

#include <string>

#include "configuration/feature_infos.h"
#include "values/off_timer.h"
#include "values/time_delta.h"

namespace Corvane {

class IProgressTracker;
class Offer;
struct RegionInfo;
// Declared without their definitions, these enums have int as their underlying type. That is
// enough to hold them by value here, and the definitions must not choose another type.
enum class AdTypes;
enum class BoosterName;
enum class BuffName;

// Money

struct Coins_CountChange {
  /// In the region of the current level, unless another one is named.
  Coins_CountChange(int coins, int diff, std::string reason);
  Coins_CountChange(int coins, int diff, int region, std::string reason);
  int Coins;
  int Diff;
  int Region;
  std::string Reason;
};
struct Cryst_CountChange {
  int Cryst;
  int Diff;
  std::string Reason;
};

// Lives, boosters, buffs, incomes

struct Lives_CountChange {
  int Lives;
};
struct Lives_TimerChange {
  bool IsAvailable;
  TimeDelta Timer;
};
struct Booster_CountChange {
  // The member has the same name as its type, so the type must be written with its namespace here.
  Corvane::BoosterName BoosterName;
  int Count;
};
struct Booster_Spent {
  Corvane::BoosterName BoosterName;
};
struct Booster_Activated {
  Corvane::BoosterName BoosterName;
};
struct Buff_HadSet {
  BuffName Name;
  bool IsAvailable;
};
struct Buff_TimerChange {
  BuffName Name;
  bool IsAvailable;
  TimeDelta Timer;
};
struct Income_TimerChange {
  std::string Name;
  OffTimer Timer;
};

// Offers and purchases

struct Offer_TimerChange {
  // A plain pointer does not keep the offer alive; whoever stores the event for later must see to
  // that.
  const Corvane::Offer* Offer;
  bool IsAvailable;
  TimeDelta Timer;
};
// Same shape as Offer_TimerChange, yet a type of its own, so that listeners can tell the kinds of
// offer apart without a further field.
struct SpecialOffer_TimerChange {
  const Corvane::Offer* Offer;
  bool IsAvailable;
  TimeDelta Timer;
};
struct HolidayOffer_TimerChange {
  const Corvane::Offer* Offer;
  bool IsAvailable;
  TimeDelta Timer;
};
struct Offer_HadSet {
  bool IsAvailable;
  TimeDelta Timer;
};
struct SpecialOffer_HadSet {
  bool IsAvailable;
  TimeDelta Timer;
};
struct HolidayOffer_HadSet {
  bool IsAvailable;
  TimeDelta Timer;
};
struct Offer_Offed {
  std::string OfferId;
};
struct SpecialOffer_Offed {
  std::string OfferId;
};
struct Purchase_Complete {
  std::string Id;
};
struct Purchase_Done {};
struct Purchase_Started {};

// Upgrades

struct Upgrades_TimerChange {
  bool IsAvailable;
  std::string Name;
  TimeDelta Timer;
};
struct Upgrades_UpgradeDelivered {
  std::string Name;
};
struct Upgrades_UpgradeTierChange {
  std::string Name;
};
struct Upgrades_DeliveryLaunched {
  std::string Name;
  TimeDelta Timer;
};
struct Upgrades_RecommendationUpdated {
  std::string Name;
};

// Rewarded videos

struct Ads_TVTimerChange {
  bool IsAvailable;
  TimeDelta Timer;
};
struct Ads_RewardedEvent {
  AdTypes Type;
};
struct Ads_FailedToShow {};
struct Ads_Opened {
  AdTypes Type;
};
struct Ads_Closed {
  AdTypes Type;
};
struct Ads_AvailabilityChanged {
  bool IsAvailable;
};

// The player's way

struct ProgressTrackerChanged {
  // Not owned by the event.
  IProgressTracker* Tracker;
};
/// The player's region by its index, and what the configuration says of it.
struct Region_Changed {
  Region_Changed(int oldIndex, int newIndex);
  int OldIndex;
  int NewIndex;
  // Both are null when there is no current ConfsHolder, so check them before use; the indexes are
  // set in any case.
  const RegionInfo* OldRegionInfo;
  const RegionInfo* NewRegionInfo;
};
struct Holiday_Event {
  HolidayEventStruct HolidayEventFlag;
};
struct PlayerReturn_Start {};
struct PlayerReturn_Finish {};

}  // namespace Corvane
