/*
 * Turns an amount of coins or crystals into a stream of icons flying from a source to a balance.
 * Launch works out how many icons to use, finds their pool, has the target hold the amount back if
 * asked, and gives each icon a share to release on arrival. The shares add up to the amount
 * exactly. Coin pools are made on first use, one for each region, while crystals share a single
 * pool.
 */
#include "rewards/flying/resource_flying_controller.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "engine/animation/animator.h"
#include "engine/base/random.h"
#include "engine/scene/rectangle.h"
#include "player/money/coins_resources.h"
#include "player/progress/progress_controller.h"
#include "rewards/flying/flying_resource.h"

namespace Corvane {

using engine::Log;
using engine::SceneObject;

/// Where the icons point by themselves, in degrees.
static constexpr float OriginalAngleDegree = 47.08f;
/// Between one icon and the next, and at most between the first and the last, in seconds.
static constexpr float launchInterval = 0.06f, longestStream = 0.5f;
/// More would be on their way for longer than anybody watches.
static constexpr int MostIcons = 200;

void ResourceFlyingController::Describe(engine::Type<ResourceFlyingController>& type) {
  type.Field("crystPool", &ResourceFlyingController::crystPool)
      .Field("scaleMin", &ResourceFlyingController::scaleMin)
      .Field("scaleMax", &ResourceFlyingController::scaleMax)
      .Field("coinsResourcesProvider", &ResourceFlyingController::coinsResourcesProvider);
}

engine::ObjectPool* ResourceFlyingController::GetCurrentPool(FlyingResourceType type, int region) {
  if (type == FlyingResourceType::Crystals) return crystPool.Get();
  if (type != FlyingResourceType::Gold || region < 0) return nullptr;
  if (size_t(region) >= coinPools.size()) coinPools.resize(size_t(region) + 1);
  engine::Ref<engine::ObjectPool>& pool = coinPools[size_t(region)];
  if (pool) return pool.Get();
  CoinsResourcesAsset* coins = nullptr;
  engine::Template* icon = nullptr;
  // On failure the entry stays empty, so the next launch for this region tries again.
  if (!coinsResourcesProvider || !coinsResourcesProvider->TryGetAsset(region, coins) ||
      !coins->TryGetTemplate(CoinTemplateResource::FlyingCoinForAnim, icon)) {
    Log::Error("Failed to get valid coin pool!");
    return nullptr;
  }
  SceneObject& holder = SceneObject::Make(fmt::format("CoinsPool[{}]", region), &Object());
  holder.Add<engine::Rectangle>();
  pool = holder.Add<engine::ObjectPool>();
  pool->sample = icon;
  return pool.Get();
}

/// Where an icon points on its way.
static float TurnTowards(engine::Vec2 way) {
  if (way == engine::Vec2{}) return 0;
  // A vertical way has no quotient to take, so it is 90 or -90 by its sign. Straight up gives 90 -
  // 47.08 = 42.92 degrees, and (1, 1) gives -2.08.
  const float angle =
      way.x == 0 ? std::copysign(90.0f, way.y) : std::atan(way.y / way.x) * 180 / std::numbers::pi_v<float>;
  return angle - OriginalAngleDegree;
}

int ResourceFlyingController::AmountOfFlyingResources(FlyingResourceType type, int amount) {
  using enum FlyingResourceType;
  // Up to `most`, one icon stands for so many.
  constexpr int any = std::numeric_limits<int>::max();
  // The first row that fits wins, so the limits of a kind must ascend and end with `any`. 250 gold
  // falls under 300 at 20 each: 12 full icons and one for the rest make 13. A kind without rows
  // gets no icons.
  constexpr struct {
    FlyingResourceType type;
    int most, worth;
  } icons[] = {{Crystals, 10, 1}, {Crystals, 20, 2}, {Crystals, any, 50}, {Gold, 100, 10},
               {Gold, 300, 20},   {Gold, 1000, 50},  {Gold, 3000, 100},   {Gold, any, 500}};
  if (amount <= 0) return 0;
  for (const auto& [kind, most, worth] : icons)
    if (kind == type && amount <= most) return std::min(MostIcons, amount / worth + (amount % worth > 0));
  return 0;
}

void ResourceFlyingController::Launch(const SceneObject& source, IFlyingResourceTarget& target, FlyingResourceType type,
                                      int amount, bool retain, int region, FlyingResourceWay way) {
  if (region < 0) region = ProgressController::Instance()->LevelId().region;
  const int count = AmountOfFlyingResources(type, amount);
  engine::ObjectPool* pool = count > 0 ? GetCurrentPool(type, region) : nullptr;
  if (!pool) {
    // Nothing will fly, so nobody else would release an amount that was held back before the call.
    // With `retain` nothing has been held back yet.
    if (!retain) target.Release(amount);
    return;
  }
  if (retain) target.Retain(amount);

  engine::Random& random = engine::Random::Get();
  const engine::Vec3 start = source.Position();
  const float turn = TurnTowards(target.Position().Flat() - start.Flat());
  // A pool was found, so `count` is at least 1. 250 gold on 13 icons gives 19 each, and the last
  // one takes the remaining 22.
  const int share = amount / count;
  // Up to 8 icons keep the 0.06 s; from 9 on they move closer together, with 200 of them 0.0025 s
  // apart.
  const float interval = std::min(launchInterval, longestStream / float(count));
  for (int i = 0; i < count; ++i) {
    SceneObject& icon = pool->Get();
    FlyingResource& flyer = *icon.Get<FlyingResource>();
    flyer.Play(target, i < count - 1 ? share : amount - share * (count - 1));
    icon.SetParent(&pool->Object());
    icon.SetPosition(start);
    icon.SetActive(true);
    engine::Animator& animator = *icon.Get<engine::Animator>();
    // A single icon goes straight; in a fountain they alternate, with the even ones to the left.
    if (count == 1 || way == FlyingResourceWay::UpAndAcross)
      animator.SetBool("TransDirect", true);
    else
      animator.SetBool("TransLeft", i % 2 == 0);
    animator.SetBool("Add", random.Chance());
    flyer.Fly(float(i) * interval, turn, random.Range(scaleMin, scaleMax), way);
  }
}

}  // namespace Corvane
