/*
 * Names the fields of the offers and of their list for loading, and answers questions about the
 * loaded list. GetById hands out pointers into that list, which the controller and the views keep
 * and compare by address.
 */
#include "shop/offers/offers_config.h"

#include <algorithm>
#include <ranges>

namespace Corvane {

void Offer::Describe(engine::Type<Offer>& type) {
  type.Field("id", &Offer::id)
      .Field("sprite", &Offer::sprite)
      .Field("existingTime", &Offer::existingTime)
      .Field("yesCooldown", &Offer::yesCooldown)
      .Field("noCooldown", &Offer::noCooldown)
      .Field("isBank", &Offer::isBank)
      .Field("view", &Offer::view)
      .Field("widView", &Offer::widView)
      .Field("isDefault", &Offer::isDefault)
      .Field("saleValue", &Offer::saleValue)
      .Field("yesIapId", &Offer::yesIapId)
      .Field("noIapId", &Offer::noIapId)
      .Field("type", &Offer::type)
      .Field("reason", &Offer::reason)
      .Property("specLevel", &Offer::LevelText, &Offer::SetLevelText)
      .Field("failCount", &Offer::failCount)
      .Field("stickers", &Offer::stickers);
}

void Offer::InitSticks() {
  for (const auto& [name, sticker] : engine::EnumNames<OfferSticker>::names) stickers.Add(sticker, false);
}

Offer Offer::Clone() const {
  Offer clone = *this;
  // Copying takes the product along, so it is cleared here, and SetProduct has to be called for
  // the clone.
  clone.product = nullptr;
  return clone;
}

void OffersConfig::Describe(engine::Type<OffersConfig>& type) {
  type.Field("EntryLevel", &OffersConfig::EntryLevel)
      .Field("QuietLevels", &OffersConfig::QuietLevels)
      .Field("OffersConfigs", &OffersConfig::OffersConfigs);
}

void OffersConfig::OnLoaded() {
  for (Offer& offer : OffersConfigs) offer.InitSticks();
}

bool OffersConfig::IsQuiet(int level) const {
  // An empty list makes all levels quiet. With 5 and 9 listed, 5, 9 and everything from 10 on are
  // quiet, but 6 is not. The last entry is taken for the highest, so keep the list ascending.
  return QuietLevels.empty() || level > QuietLevels.back() || std::ranges::count(QuietLevels, level) > 0;
}

OffersConfig* OffersConfig::Load() { return engine::Assets::Get().Load<OffersConfig>(FileName); }

Offer* OffersConfig::GetById(const std::string& id) {
  OffersConfig* config = Load();
  if (!config) return nullptr;
  // The reversed view refers to the same elements, so the address returned is that of the loaded
  // offer, not of a copy.
  auto reversed = config->OffersConfigs | std::views::reverse;
  auto found = std::ranges::find(reversed, id, &Offer::id);
  return found == reversed.end() ? nullptr : &*found;
}

}  // namespace Corvane
