#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "player/money/coins_resources.h"
#include "rewards/flying/flying_resource_target.h"

namespace Corvane {

struct Coins_CountChange;
struct Cryst_CountChange;

/// Shows how much of something the player has, less what still flies there.
class BalanceWidget : public engine::Component, public IFlyingResourceTarget {
 public:
  static void Describe(engine::Type<BalanceWidget>& type);

  void Retain(int amount) override;
  void Release(int amount) override;
  engine::Vec3 Position() const override;
  void ClearRetained();
  void UpdateBalance();
  int Shown() const { return prevValue; }
  /// Something is still on its way here.
  bool IsExpecting() const { return retainedBalance < 0; }
  virtual int ActualBalance() const = 0;

  void OnCreate() override { landing = Get<engine::Animator>(); }

 private:
  engine::Ref<engine::Text> balanceText;
  engine::Ref<engine::SceneObject> landingPlace;  ///< Where what flies here lands; without one, the widget's middle.
  engine::Ref<engine::Animator> landing;
  int prevValue = -1;
  int retainedBalance = 0;  ///< Below 0 while something is held back.
};

/// The coins of the current region, or of another one.
class BalanceCoinsWidget : public BalanceWidget {
 public:
  static void Describe(engine::Type<BalanceCoinsWidget>& type);

  int ActualBalance() const override;
  int ActualRegion() const;
  void SetOverrideRegion(bool value);
  void SetOverrideRegionNum(int value);
  void UpdateBalanceAndImage();

  void OnCreate() override;
  void OnActivate() override;

 private:
  void UpdateCoinImage();
  void OnCoinsChange(const Coins_CountChange&) { UpdateBalance(); }

  bool overrideRegion = false;
  int overrideRegionNum = 0;
  engine::Ref<engine::Image> coinImage;
  ConfigurableCoinAssetProvider* optionalCoinAssetProvider = nullptr;
};

class BalanceCrystalWidget : public BalanceWidget {
 public:
  static void Describe(engine::Type<BalanceCrystalWidget>& type);

  int ActualBalance() const override;

  void OnActivate() override;

 private:
  void OnCrystalsChange(const Cryst_CountChange&) { UpdateBalance(); }
};

}  // namespace Corvane
