/*
 * Turns a reward into a row of slots and animates them. Fill builds the slots and remembers those
 * of coins, crystals and hearts, Unpack pops them up in turn, and FlyAway sends them to where they
 * belong. The order matters, as the later two work on what Fill left. Nothing is paid here; the
 * caller does that.
 */
#include "rewards/reward_slots.h"

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "engine/time/moves.h"
#include "player/money/balance_widget.h"
#include "player/money/coins_resources.h"
#include "player/progress/progress_controller.h"
#include "rewards/buff_duration.h"
#include "rewards/flying/flying_resource.h"
#include "rewards/flying/resource_flying_controller.h"
#include "rewards/reward_content.h"
#include "sound/sound_manager.h"

namespace Corvane {

using engine::EnumName;

void RewardSlots::Describe(engine::Type<RewardSlots>& type) {
  type.Field("rewardSample", &RewardSlots::rewardSample)
      .Field("buffSample", &RewardSlots::buffSample)
      .Field("crystalsSprite", &RewardSlots::crystalsSprite)
      .Field("coinAssetProvider", &RewardSlots::coinAssetProvider);
}

// Null when there is no provider or no asset for the player's region. The returned pointer owns
// nothing, so letting go of it does not delete the sprite.
std::shared_ptr<const engine::Sprite> RewardSlots::CoinsPicture() const {
  CoinsResourcesAsset* coins = nullptr;
  const engine::Sprite* picture = nullptr;
  if (coinAssetProvider && coinAssetProvider->TryGetAsset(ProgressController::Instance()->LevelId().region, coins))
    coins->TryGetSprite(CoinSpriteResource::ChestWindowReward, picture);
  return {std::shared_ptr<void>(), picture};  // It belongs to the sheets.
}

ChestRewardPlaceHolder& RewardSlots::Add(const engine::Template& sample, std::shared_ptr<const engine::Sprite> icon,
                                         const std::string& key, const std::string& tooltip) {
  auto& slot = *sample.Copy(&Object()).Get<ChestRewardPlaceHolder>();
  slot.HideToken();
  slot.SetIcon(std::move(icon));
  slot.TryActivateAlterGraphic(key);
  slot.SetTooltip(tooltip, Object().GetOrAdd<engine::TermParameters>());
  slots.emplace_back(slot);
  return slot;
}

void RewardSlots::Fill(const RewardContent& reward) {
  // Every child of this object is destroyed, so a refill starts from nothing and other content
  // should not be placed under it.
  slots.clear();
  Object().DestroyChildrenNow();
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();

  for (const auto& [booster, amount] : reward.Boosters())
    if (amount > 0)
      Add(*rewardSample, BoostersController::GetSprite(booster, "big"),
          fmt::format("[{}, {}]", EnumName(booster), amount), std::string("Tooltips/") + EnumName(booster))
          .SetCount(std::to_string(amount));
  for (const auto& [booster, amount] : reward.Tokens()) {
    if (amount <= 0) continue;
    // Expects that the reward has not been paid yet. With 3 tokens held, 2 in the reward and 5
    // needed, the tooltip says full; counting after payment would add the 2 twice.
    const bool full = BoostersController::Instance()->GetTokensCount(booster) + amount >=
                      BoostersController::TokensToBooster(booster);
    ChestRewardPlaceHolder& slot = Add(*rewardSample, nullptr, std::string("Token") + EnumName(booster),
                                       full ? "Tokens/Tooltip/Full" : "Tokens/Tooltip/Incomplete");
    slot.SetToken(booster, amount);
    slot.SetCount(std::to_string(amount));
  }
  for (const auto& [buff, seconds] : reward.Buffs())
    if (seconds > 0) {
      ChestRewardPlaceHolder& slot =
          Add(*buffSample, BuffController::GetSprite(buff), EnumName(buff),
              buff == BuffName::Immortality ? "Tooltips/Immortality"
                                            : std::string("AB and PR/Autoboosters/Tooltip/") + EnumName(buff));
      slot.SetCount(BuffDuration(seconds, parameters), parameters);
      // Remembered so that FlyAway sends this slot to the hearts instead of the level target.
      if (buff == BuffName::Immortality) heartsSlot = slot;
    }
  if (const int coins = reward.Coins(); coins > 0) {
    coinsSlot = Add(*rewardSample, CoinsPicture(), "Coins", "Tooltips/Coins");
    coinsSlot->SetCount(std::to_string(coins));
  }
  if (const int crystals = reward.Crystals(); crystals > 0) {
    crystalsSlot = Add(*rewardSample, crystalsSprite, "Crystals", "Tooltips/Crystals");
    crystalsSlot->SetCount(std::to_string(crystals));
  }
}

void RewardSlots::Unpack() {
  engine::Sequence unpacking;
  float delay = 0.7f;
  for (const auto& slot : slots) {
    slot->FLY->SetLocalScale(0);
    unpacking.Insert(delay, engine::ScaleTo(*slot->FLY, 1, 0.35f).Ease(engine::Easing::OutBack))
        .InsertCallback(delay, this, [] { Sound::Play(AudioEvent::ChestlootFly); });
    delay += 0.2f;
  }
  unpacking.Play();
}

// Starts all animations at once and returns how long the caller should wait: half a second if only
// slots move, or FlightTime once coins or crystals fly. The two flights run side by side, so their
// times are not added.
float RewardSlots::FlyAway(const RewardContent& reward, BalanceCoinsWidget& coins, BalanceCrystalWidget& crystals,
                           const engine::SceneObject& hearts, const engine::SceneObject& level) const {
  float seconds = 0.5f;
  for (const auto& slot : slots) {
    engine::ScaleTo(*slot->FLY, 0, 0.5f).Ease(engine::Easing::InQuad).Play();
    // These slots only shrink in place, while the flight controller sends separate icons from them
    // to the balance.
    if (slot == coinsSlot || slot == crystalsSlot) continue;  // Theirs fly one by one.
    const engine::Vec3 place = (slot == heartsSlot ? hearts : level).Position();
    engine::MoveTo(*slot->FLY, place, 0.5f).Ease(engine::Easing::InQuad).Play();
  }
  const auto fly = [&](const auto& slot, IFlyingResourceTarget& target, FlyingResourceType type, int amount) {
    if (amount <= 0) return;
    // Retaining lets the balance show the amount only as the icons arrive, which suits a caller
    // that has already paid. If there is no slot, they start from this object; if there is no
    // flight controller, the wait stays the same.
    if (ResourceFlyingController* flights = ResourceFlyingController::Instance())
      flights->Launch(slot ? *slot->FLY : Object(), target, type, amount, true);
    seconds = FlyingResource::FlightTime;
  };
  fly(crystalsSlot, crystals, FlyingResourceType::Crystals, reward.Crystals());
  fly(coinsSlot, coins, FlyingResourceType::Gold, reward.Coins());
  return seconds;
}

}  // namespace Corvane
