/*
 * Draws the rows that compare what an upgrade gives now with what its next tier will give. Setup
 * switches off the old rows, then takes one from the pool for each attribute of the item and hands
 * it the value, two tier indices and its sprites. Set turns these into two fills on one common
 * scale and into numbers that reach the translated labels as term parameters. The term keys
 * contain the attribute's enum name, so renaming an attribute also means renaming its terms.
 */
#include "upgrades/journal/journal_specs.h"

#include <algorithm>
#include <cmath>

#include "engine/collections/object_pool.h"
#include "hotel/hotel_config.h"
#include "player/money/coins_resources.h"
#include "upgrades/upgradeable_values.h"
#include "values/locale_utils.h"

namespace Corvane {

using Attribute = UpgradeShop::Attribute;

void JournalUpgradeBar::Describe(engine::Type<JournalUpgradeBar>& type) {
  type.Field("leftValLabel", &JournalUpgradeBar::leftValLabel)
      .Field("rightValLabel", &JournalUpgradeBar::rightValLabel)
      .Field("descriptionLabel", &JournalUpgradeBar::descriptionLabel)
      .Field("bar", &JournalUpgradeBar::bar)
      .Field("nextBar", &JournalUpgradeBar::nextBar)
      .Field("icon", &JournalUpgradeBar::icon)
      .Field("arrow", &JournalUpgradeBar::arrow);
}

/// As the player's language writes numbers.
static std::string Written(float value) {
  // Without a locale flag fmt writes a point in every language, so replacing that one character is
  // enough: 2.5 becomes "2,5" where the term holds a comma. A missing term leaves the point.
  std::string text = fmt::format("{}", value);
  if (const size_t point = text.find('.'); point != std::string::npos)
    text.replace(point, 1, engine::Localization::Get().Translate("Windows/Journal/Specs/DecimalPoint").value_or("."));
  return text;
}

void JournalUpgradeBar::Set(const UpgradeableAsset& value, int tier, int nextTier, int tierCount,
                            const std::string& type, const engine::Sprite* iconSprite,
                            const engine::Sprite* barSprite) {
  Object().SetName(type);
  icon->SetSprite(iconSprite);
  bar->SetSprite(barSprite);
  const std::string terms = "Windows/Journal/Specs/" + type;
  LocaleUtils::SetLocale(descriptionLabel.Get(), terms + "/Desc");

  const float now = value.GetShopItemValue(tier), next = value.GetShopItemValue(nextTier);
  const float first = value.GetShopItemValue(0), last = value.GetShopItemValue(tierCount - 1);
  // Places a value between the first and the last tier. From 10 to 50, a value of 20 fills 0.25 of
  // the bar. Values that fall work too: from 60 to 20, a value of 50 also gives 0.25. Equal ends
  // would divide by zero, so they give a full bar.
  const auto part = [&](float one) { return first == last ? 1 : std::abs((one - first) / (last - first)); };
  // True for any difference, also when the number gets smaller. At the last tier both indices are
  // the same, so the right number, the second fill and the arrow disappear.
  const bool rises = now != next;
  bar->SetFillAmount(part(now));
  nextBar->SetFillAmount(part(next));
  for (engine::SceneObject* one : {&rightValLabel->Object(), &nextBar->Object(), arrow.Get()}) one->SetActive(rises);
  leftValLabel->Object().SetActive(now != 0 || !rises);  // Nothing so far needs no number.

  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("LEFT VALUE", Written(now));
  parameters.Set("RIGHT VALUE", Written(next));
  LocaleUtils::SetLocale(leftValLabel.Get(), terms + "/Val/Left", &Object());
  // Without a difference the right label keeps its old term, which does no harm as it was hidden
  // above.
  if (rises) LocaleUtils::SetLocale(rightValLabel.Get(), terms + "/Val/Right", &Object());
}

void JournalSpecsLayout::Describe(engine::Type<JournalSpecsLayout>& type) {
  type.Field("barIcons", &JournalSpecsLayout::barIcons).Field("barBars", &JournalSpecsLayout::barBars);
}

void JournalSpecsLayout::Setup(UpgradeShop::Item& item, int currentTier) {
  // An item with fewer attributes than the one before must not leave old rows standing.
  for (const auto& bar : Object().Children()) bar->SetActive(false);
  const int last = int(item.tiers.size()) - 1;
  // With four tiers last is 3: tier 1 is compared with 2, while tier 3 or more is compared as 3
  // with 3.
  const int tier = std::min(currentTier, last), next = std::min(tier + 1, last);
  for (const auto& [attribute, value] : item.upgrades) {
    if (attribute == Attribute::None) continue;
    engine::SceneObject& bar = Needed(Get<engine::ObjectPool>()).Get();
    Needed(bar.Get<JournalUpgradeBar>())
        .Set(Needed(value), tier, next, last + 1, engine::EnumName(attribute), GetBarIcon(attribute),
             barBars[attribute]);
    bar.SetActive(true);
  }
}

const engine::Sprite* JournalSpecsLayout::GetBarIcon(Attribute attribute) const {
  static constexpr std::pair<Attribute, CoinSpriteResource> ofCoins[] = {
      {Attribute::CoinsIncome, CoinSpriteResource::JournalIncome},
      {Attribute::CoinsIncomeIn, CoinSpriteResource::JournalIncomeIn},
      {Attribute::CoinsIncomeOut, CoinSpriteResource::JournalIncomeOut}};
  // The hotel's own coin sprite comes first. Without a hotel, its coin resources or a fitting
  // sprite, the lookup falls through to the icons set on this component, and then to null.
  const HotelConfig* hotel = HotelConfig::Instance();
  const auto coins = std::ranges::find(ofCoins, attribute, &std::pair<Attribute, CoinSpriteResource>::first);
  const engine::Sprite* sprite = nullptr;
  if (coins != std::end(ofCoins) && hotel && hotel->coinsResources &&
      hotel->coinsResources->TryGetSprite(coins->second, sprite))
    return sprite;
  const engine::Sprite* const* own = barIcons.Find(attribute);
  return own ? *own : nullptr;
}

}  // namespace Corvane
