/*
 * Computes the prices, rewards and icon counts that depend on a region, an objective or an amount,
 * mostly from small tables. It also tells whether the device is a tester's by looking for its term
 * in a freshly fetched list.
 */
#include "core/configuration/general_configs.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/values/game_answers.h"
#include "engine/system/application.h"

namespace Corvane {

namespace {

constexpr int CoinsOfRegions[] = {100, 500};

constexpr struct {
  ObjectiveType type;
  int coins;
} CoinsOfObjectives[] = {{ObjectiveType::Likes, 2},      {ObjectiveType::MatchKey, 4}, {ObjectiveType::Key, 0},
                         {ObjectiveType::Smile, 4},      {ObjectiveType::NoTrash, 25}, {ObjectiveType::NoExpire, 25},
                         {ObjectiveType::NoBanished, 25}};

/// Up to `amount`, one icon stands for so many.
struct IconWorth {
  FlyingResourceType type;
  int amount, worth;
};
constexpr int Any = std::numeric_limits<int>::max();
// Rows of one kind must rise by amount, because the first that fits is taken. Gold 120 falls under
// the 500 row at 50 an icon, which makes 2 full icons and 1 for the rest, so 3.
constexpr IconWorth IconWorths[] = {{FlyingResourceType::Crystals, 10, 1},   {FlyingResourceType::Crystals, 20, 2},
                                    {FlyingResourceType::Crystals, Any, 50}, {FlyingResourceType::Gold, 100, 10},
                                    {FlyingResourceType::Gold, 500, 50},     {FlyingResourceType::Gold, 1000, 100},
                                    {FlyingResourceType::Gold, Any, 500}};

}  // namespace

int GeneralConfigs::InitialCoins(int region) {
  // Clamping gives region 5 the last entry, 500, and a negative region the first, 100.
  return CoinsOfRegions[std::clamp(region, 0, int(std::size(CoinsOfRegions)) - 1)];
}

int GeneralConfigs::ObjectivesCoins(ObjectiveType type) {
  for (const auto& entry : CoinsOfObjectives)
    if (entry.type == type) return entry.coins;
  return 0;
}

int GeneralConfigs::UpgradePayoffPrice(double minutes) {
  // Two crystals for each started or exactly reached half hour: 10 minutes cost 2, 30 cost 4 and
  // 45 also 4. A negative time can't push the price below zero.
  return FreePayoff ? 0 : std::max(0, int(std::floor(minutes / 30) * 2 + 2));
}

int GeneralConfigs::AmountOfFlyingResources(FlyingResourceType type, int amount) {
  if (amount <= 0) return 0;
  for (const auto& [kind, most, worth] : IconWorths)
    if (kind == type && amount <= most) return amount / worth + (amount % worth > 0);
  // Kinds without a row, such as Immortal, get no icons.
  return 0;
}

bool GeneralConfigs::IsCheater() {
  Cheaters = GameAnswers::Get().termsOfCategory("Cheaters");  // They may be others by now.
  return std::ranges::count(Cheaters, "Cheaters/" + engine::Application::Get().DeviceId()) > 0;
}

}  // namespace Corvane
