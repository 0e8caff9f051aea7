/*
 * Shows a balance on the screen, less the amount that is still flying there. UpdateBalance adds
 * the negative `retainedBalance` to what the derived widget reports as ActualBalance. Retain and
 * Release move that amount, and change events and activation refresh the number. The coin widget
 * also picks a picture for its region.
 */
#include "player/money/balance_widget.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

void BalanceWidget::Describe(engine::Type<BalanceWidget>& type) {
  type.Field("balanceText", &BalanceWidget::balanceText).Field("landingPlace", &BalanceWidget::landingPlace);
}

// With a balance of 150 and 50 retained, 100 is shown; Release(50) brings the display to 150.
void BalanceWidget::Retain(int amount) {
  retainedBalance -= amount;
  UpdateBalance();
}

void BalanceWidget::Release(int amount) {
  retainedBalance += amount;
  UpdateBalance();
  // Only a positive amount lands visibly, and only if OnCreate found an animator.
  if (amount > 0 && landing) landing->SetTrigger("Land");
}

void BalanceWidget::ClearRetained() {
  retainedBalance = 0;
  UpdateBalance();
}

engine::Vec3 BalanceWidget::Position() const { return (landingPlace ? *landingPlace : Object()).Position(); }

void BalanceWidget::UpdateBalance() {
  // Spending may leave less than is still in flight: 30 with 50 retained shows 0 and not -20.
  const int shown = std::max(0, ActualBalance() + retainedBalance);
  // `prevValue` starts at -1, which is never shown, so the first call writes the text even for 0.
  if (std::exchange(prevValue, shown) != shown) balanceText->SetText(std::to_string(shown));
}

void BalanceCoinsWidget::Describe(engine::Type<BalanceCoinsWidget>& type) {
  type.Base<BalanceWidget>()
      .Field("overrideRegion", &BalanceCoinsWidget::overrideRegion)
      .Field("overrideRegionNum", &BalanceCoinsWidget::overrideRegionNum)
      .Field("coinImage", &BalanceCoinsWidget::coinImage)
      .Field("optionalCoinAssetProvider", &BalanceCoinsWidget::optionalCoinAssetProvider);
  Hears(type, &BalanceCoinsWidget::OnCoinsChange);
}

int BalanceCoinsWidget::ActualRegion() const {
  return overrideRegion ? overrideRegionNum : ProgressController::Instance()->LevelId().region;
}
int BalanceCoinsWidget::ActualBalance() const { return ProgressController::Instance()->GetCoinsFrom(ActualRegion()); }

void BalanceCoinsWidget::SetOverrideRegion(bool value) {
  overrideRegion = value;
  UpdateBalanceAndImage();
}
void BalanceCoinsWidget::SetOverrideRegionNum(int value) {
  overrideRegionNum = value;
  UpdateBalanceAndImage();
}

// Both depend on the region, so the setters that change it refresh them together.
void BalanceCoinsWidget::UpdateBalanceAndImage() {
  UpdateBalance();
  UpdateCoinImage();
}

void BalanceCoinsWidget::UpdateCoinImage() {
  if (!coinImage) return;
  CurrentHotelCoinsProvider ofHotel;
  ICoinResourceAssetProvider& provider =
      optionalCoinAssetProvider ? static_cast<ICoinResourceAssetProvider&>(*optionalCoinAssetProvider) : ofHotel;
  CoinsResourcesAsset* coins = nullptr;
  const engine::Sprite* picture = nullptr;
  // If the provider has no asset or sprite for the region, the image keeps its present picture.
  if (provider.TryGetAsset(ActualRegion(), coins) &&
      coins->TryGetSprite(CoinSpriteResource::BalanceCoinsWidget, picture))
    coinImage->SetSprite(picture);
}

void BalanceCoinsWidget::OnCreate() {
  // The base looks up the landing animator; without this call Release would play nothing.
  BalanceWidget::OnCreate();
  UpdateCoinImage();
}

// Only the number is read afresh; the picture is left to OnCreate and UpdateBalanceAndImage.
void BalanceCoinsWidget::OnActivate() { UpdateBalance(); }

void BalanceCrystalWidget::Describe(engine::Type<BalanceCrystalWidget>& type) {
  type.Base<BalanceWidget>();
  Hears(type, &BalanceCrystalWidget::OnCrystalsChange);
}

// Crystals belong to no region, so one number serves everywhere.
int BalanceCrystalWidget::ActualBalance() const { return BalanceController::Instance()->Cryst(); }

void BalanceCrystalWidget::OnActivate() { UpdateBalance(); }

}  // namespace Corvane
