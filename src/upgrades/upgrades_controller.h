#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "platform/analytics.h"
#include "upgrades/upgrade.h"
#include "upgrades/upgrade_shop.h"

namespace Corvane {

/// The player's upgrades in one location: buys them, runs their deliveries on the wall clock, and keeps what was
/// delivered until the player unpacks it.
class UpgradesController {
 public:
  using Record = std::shared_ptr<Progress::Upgrade>;

  /// While set, finishing a delivery at once costs nothing; the tutorial that teaches it does so.
  static inline bool FreePayoff = false;
  /// Crystals to finish a delivery at once that has so long to go.
  static int UpgradePayoffPrice(double minutes);

  bool CheckExistance(const std::string& key) const { return Upgs.Contains(key); }
  bool CheckUpgradeReceived(const std::string& key) const;
  /// Null for an upgrade that nobody has asked for yet.
  Record GetUpgradeData(const std::string& key) const;
  /// Makes the record if need be.
  Record GetUpgradeData(const UpgradeShop::Item& item);
  /// Those that somebody has asked for, by their keys.
  const engine::OrderedMap<std::string, Record>& All() const { return Upgs; }
  /// What was delivered and not unpacked yet. One that was delivered twice stands there twice.
  const std::vector<Record>& FinishedUpgrades() const { return finished; }

  /// Brings the tiers that come by themselves at a level. With `forceDown` those that the player has not reached yet
  /// are taken away; with `overwritePreview` the hotel shows the change at once instead of revealing it.
  void PushAutoUnlocks(bool forceDown, bool overwritePreview);

  /// Buys the tier. What cannot be paid changes nothing.
  void RaiseTier(const std::string& key, const UpgradeShop::TierData& tier);
  /// The same for other amounts, when crystals make up for coins that are missing.
  void RaiseTierForHard(const std::string& key, const UpgradeShop::TierData& tier, int coins, int cryst);
  void InstantUpgrade(const std::string& key);
  /// Ends a delivery at once, for crystals.
  void PayoffTimer(const std::string& key);
  /// Unpacks what was delivered.
  void CleanFinishedUpgrades();

  /// Brings a delivery so much nearer to its end.
  void PlusTimeById(const std::string& key, float hours);

  // For testers
  void PlusTime(float hours);
  void DebugDeliver();

  /// The records stand among the location's other children.
  void Load(pugi::xml_node location);
  void Save(pugi::xml_node location) const;
  void Update();

 private:
  Record CreateUpgradeState(const UpgradeShop::Item& item);
  /// `told` is what analytics hear besides the upgrade and its tier.
  void Buy(const std::string& key, const UpgradeShop::TierData& tier, int coins, int cryst, const std::string& source,
           Analytics::Parameters told = {});
  /// What has arrived waits in its box.
  void Pack(const Record& upgrade);
  void Deliver(const Record& upgrade);
  /// Raises the tier, but not beyond what the shop has.
  static void Raise(Progress::Upgrade& upgrade, int by);

  engine::OrderedMap<std::string, Record> Upgs;
  std::vector<Record> finished;
};

}  // namespace Corvane
