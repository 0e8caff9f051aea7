/*
 * Defines a component that shows a coin picture, and the enum names that its settings use. The
 * scene chooses a kind and a moment; the lifecycle hooks each pass their own moment to UpdateWhen,
 * which refreshes the image when it is the chosen one. The lookup itself is done in
 * UpdateResource.
 */
#pragma once

#include "engine/describe/operation.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "player/money/coins_resources.h"

namespace Corvane {

/// Shows the coins of the hotel that is loaded in the image of its object.
class RegionalCoinImage : public engine::Component {
 public:
  // Manual matches none of the hooks, so the picture then changes only when UpdateResource is
  // called.
  enum class UpdateMode { Manual, OnAwake, OnStart, OnEnable };

  static void Describe(engine::Type<RegionalCoinImage>& type);
  void UpdateResource();

  void OnCreate() override { UpdateWhen(UpdateMode::OnAwake); }
  void OnActivate() override { UpdateWhen(UpdateMode::OnEnable); }
  void OnStart() override { UpdateWhen(UpdateMode::OnStart); }

 private:
  // At most one of the three hooks matches, as updateMode holds a single value. OnAwake belongs to
  // OnCreate and OnEnable to OnActivate.
  void UpdateWhen(UpdateMode moment) {
    if (updateMode == moment) UpdateResource();
  }

  UpdateMode updateMode = UpdateMode::Manual;
  CoinSpriteResource type = CoinSpriteResource::BalanceCoinsWidget;
};

}  // namespace Corvane

// Stands outside Corvane because a template of `engine` can't be specialised inside an unrelated
// namespace.
template <>
struct engine::EnumNames<Corvane::RegionalCoinImage::UpdateMode> {
  using enum Corvane::RegionalCoinImage::UpdateMode;
  static constexpr std::pair<const char*, Corvane::RegionalCoinImage::UpdateMode> names[] = {
      {"Manual", Manual}, {"OnAwake", OnAwake}, {"OnStart", OnStart}, {"OnEnable", OnEnable}};
};
template <>
struct engine::EnumNames<Corvane::CoinSpriteResource> {
  using enum Corvane::CoinSpriteResource;
  // The compiler doesn't notice a missing entry, so a new kind has to be added here as well as to
  // the enum and to the rows of Sprites().
  static constexpr std::pair<const char*, Corvane::CoinSpriteResource> names[] = {
      {"BalanceCoinsWidget", BalanceCoinsWidget},
      {"WinWindowCoinsPack", WinWindowCoinsPack},
      {"WinWindowCoin", WinWindowCoin},
      {"ObjectiveIconCoin", ObjectiveIconCoin},
      {"ObjectiveIconCoinSuccess", ObjectiveIconCoinSuccess},
      {"ObjectiveIconCoinFail", ObjectiveIconCoinFail},
      {"JournalButton", JournalButton},
      {"JournalIncome", JournalIncome},
      {"JournalIncomeIn", JournalIncomeIn},
      {"JournalIncomeOut", JournalIncomeOut},
      {"ExchangeWindowCoin", ExchangeWindowCoin},
      {"ExchangeWindowCoinsPack", ExchangeWindowCoinsPack},
      {"DailyBonusIncome", DailyBonusIncome},
      {"DailyBonusDay1", DailyBonusDay1},
      {"DailyBonusDay3", DailyBonusDay3},
      {"DailyBonusDay5", DailyBonusDay5},
      {"HotelChooserIncomeNotReady", HotelChooserIncomeNotReady},
      {"HotelChooserIncomeReady", HotelChooserIncomeReady},
      {"ChestWindowReward", ChestWindowReward},
      {"WinStreakRewardView", WinStreakRewardView}};
};
