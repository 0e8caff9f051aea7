#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

class UpgradeBaker;
class UpgradeableObjectBase;
namespace Progress {
class Upgrade;
}

/// Gathers what is revealed together: what several upgrades did to one place of the hotel, or one upgrade to several.
/// On its object stands the pool of bakers.
class MultiKeyUpgrader : public engine::Component {
 public:
  /// Something that one upgrade brings into the hotel, and another one makes better later.
  struct UpgradeableObjects {
    static void Describe(engine::Type<UpgradeableObjects>& type);
    /// The same one for both where there is no other.
    UpgradeableObjectBase& Better() const { return Upgrade ? *Upgrade : *Unlock; }

    engine::Ref<UpgradeableObjectBase> Unlock, Upgrade;
  };

  static void Describe(engine::Type<MultiKeyUpgrader>& type);

  /// Lets everything look as the player last saw it. False when nothing is new.
  bool HoldBack();
  /// False when there is nothing to reveal.
  bool Prepare();
  /// One for each object that has changed.
  const std::vector<engine::Ref<UpgradeBaker>>& Bakers() const { return bakers; }
  bool AllFinished() const;
  /// The player has seen them all.
  void End() const;

 private:
  std::vector<UpgradeableObjects> objects;
  std::vector<engine::Ref<UpgradeBaker>> bakers;
  /// The tiers that the player has seen once it is over.
  std::vector<std::pair<std::shared_ptr<Progress::Upgrade>, int>> revealed;
};

}  // namespace Corvane
