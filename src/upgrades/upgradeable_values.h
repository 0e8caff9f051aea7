#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/draw/sprite_content.h"
#include "level/guests/patience.h"
#include "level/orders/order.h"
#include "upgrades/upgrade_shop.h"
#include "values/inplaceable.h"

namespace Corvane {

// Values that follow an upgrade of the loaded hotel. They are looked up whenever they are read, so nobody has to be
// told when a tier takes effect.

/// The entry for a tier. One that was not received, or that the hotel does not have, counts as the first, one beyond
/// the list as the last; an empty list has nothing.
template <class T>
T AtTier(const std::vector<T>& tiers, int tier) {
  return tiers.empty() ? T() : tiers[size_t(std::clamp(tier, 0, int(tiers.size()) - 1))];
}

/// Several upgrades as one number: the tier of each is a digit, that of the first key the lowest.
int CombinedTier(const std::vector<std::string>& keys);

/// Such a value within another record.
template <class T>
struct Upgradeable {
  static void Describe(engine::Type<Upgradeable>& type) {
    type.Field("key", &Upgradeable::key).Field("tiers", &Upgradeable::tiers);
  }
  T Value() const { return AtTier(tiers, UpgradeShop::TierNow(key)); }
  operator T() const { return Value(); }

  std::string key;
  std::vector<T> tiers;
};

/// Base of the assets that provide such values to the settings of the game.
class UpgradeableAsset : public engine::Asset {
 public:
  /// How the journal measures a tier.
  virtual float GetShopItemValue(int /*tier*/) const { return 0; }
};

template <class T>
class UpgradeableStructAsset : public UpgradeableAsset, public IValueProvider<T> {
 public:
  static void Describe(engine::Type<UpgradeableStructAsset>& type) { type.Part(&UpgradeableStructAsset::values); }
  T Value() const override { return values.Value(); }

 protected:
  T At(int tier) const { return AtTier(values.tiers, tier); }

  Upgradeable<T> values;
};

/// Has a value of its own as long as the upgrade was not received.
template <class T>
class UpgradeableLockableStructAsset : public UpgradeableStructAsset<T> {
 public:
  static void Describe(engine::Type<UpgradeableLockableStructAsset>& type) {
    type.template Base<UpgradeableStructAsset<T>>().Field("unavailable", &UpgradeableLockableStructAsset::unavailable);
  }
  T Value() const override {
    return UpgradeShop::TierNow(this->values.key) < 0 ? unavailable : UpgradeableStructAsset<T>::Value();
  }

 private:
  T unavailable{};
};

/// Is nothing as long as the upgrade was not received.
template <class T>
class UpgradeableClassAsset : public UpgradeableStructAsset<T> {
 public:
  T Value() const override {
    return UpgradeShop::TierNow(this->values.key) < 0 ? nullptr : UpgradeableStructAsset<T>::Value();
  }
};

class UpgradeableFloat : public UpgradeableStructAsset<float> {
 public:
  float GetShopItemValue(int tier) const override { return At(tier); }
};

class UpgradeableModifier : public UpgradeableStructAsset<Modifier> {
 public:
  float GetShopItemValue(int tier) const override { return At(tier).Calculate(); }
};

class UpgradeableOrderRewardConfig : public UpgradeableStructAsset<Order::RewardConfig> {
 public:
  float GetShopItemValue(int tier) const override { return float(At(tier).fast); }
};

class UpgradeableOrderTimeConfig : public UpgradeableStructAsset<Order::TimeConfig> {
 public:
  /// What is added to the first tier.
  float GetShopItemValue(int tier) const override { return At(tier).Total() - At(0).Total(); }
};

class UpgradeablePatience : public UpgradeableStructAsset<Patience::PatienceMod> {
 public:
  float GetShopItemValue(int tier) const override {
    const Patience::PatienceMod patience = At(tier);
    return patience.fast.Calculate() + patience.medium.Calculate() + patience.slow.Calculate();
  }
};

class UpgradeableBounds : public UpgradeableLockableStructAsset<engine::Box> {
 public:
  float GetShopItemValue(int tier) const override {
    const engine::Vec3 size = At(tier).Size();
    return size.x * size.y * size.z;
  }
};

class UpgradeableIcon : public UpgradeableClassAsset<const engine::Sprite*> {};

/// The sum of what several upgrades give.
template <class TAsset, class TValue>
class MultiplyUpgradableAsset : public engine::Asset, public IValueProvider<TValue> {
 public:
  static void Describe(engine::Type<MultiplyUpgradableAsset>& type) {
    type.Field("Parameters", &MultiplyUpgradableAsset::Parameters);
  }
  TValue Value() const override {
    TValue sum{};
    for (const TAsset* parameter : Parameters) sum = sum + parameter->Value();
    return sum;
  }

 private:
  std::vector<TAsset*> Parameters;
};

class MultiplyUpgradableFloat : public MultiplyUpgradableAsset<UpgradeableFloat, float> {};
class MultiplyUpgradableRewardConfigOrder
    : public MultiplyUpgradableAsset<UpgradeableOrderRewardConfig, Order::RewardConfig> {};

/// A picture for each combination of several upgrades.
class MultiplyUpgradableIcon : public engine::Asset, public IValueProvider<const engine::Sprite*> {
 public:
  static void Describe(engine::Type<MultiplyUpgradableIcon>& type) {
    type.Field("keys", &MultiplyUpgradableIcon::keys).Field("tiers", &MultiplyUpgradableIcon::tiers);
  }
  const engine::Sprite* Value() const override;

 private:
  std::vector<std::string> keys;
  std::vector<const engine::Sprite*> tiers;
};

}  // namespace Corvane
