/*
 * Tells from the loaded hotel's catalogue which tier of an upgrade is in effect, what comes next
 * and what to recommend, and makes the pictures for the journal. An item holds a weak pointer to
 * the player's record, looked up when first needed and again once it has expired; NextTier(), and
 * through it IsLocked() and RecommendLevel(), start from Tier(). OnLoaded() has to run before
 * Reset() or a merge, as it gives the items their keys and fills the list that those walk through.
 */
#include "upgrades/upgrade_shop.h"

#include <algorithm>

#include "configuration/data_sets.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "hotel/hotel_config.h"
#include "player/progress/progress_controller.h"
#include "upgrades/upgradeable_objects.h"
#include "upgrades/upgradeable_values.h"
#include "upgrades/upgrades_controller.h"
#include "values/game_answers.h"

namespace Corvane {

void UpgradeShop::TierData::Describe(engine::Type<TierData>& type) {
  type.Field("PriceCoins", &TierData::PriceCoins)
      .Field("PriceCryst", &TierData::PriceCryst)
      .Field("DeliveryTime", &TierData::DeliveryTime)
      .Field("RecommendLevel", &TierData::RecommendLevel)
      .Field("UnlocksAtLevel", &TierData::UnlocksAtLevel)
      .Field("AutoUnlockAtLevel", &TierData::AutoUnlockAtLevel);
}

void UpgradeShop::Item::Describe(engine::Type<Item>& type) {
  type.Field("ShopOrder", &Item::ShopOrder)
      .Field("shopPreview", &Item::shopPreview)
      .Field("hidden", &Item::hidden)
      .Field("tiers", &Item::tiers)
      .Field("upgrades", &Item::upgrades);
}

// Starts at the record's tier and steps down past those that wait for their level. With record
// tier 2, level 5 and automatic tiers 1 and 2 at levels 4 and 8, it gives 1. The record stays as
// it is, so tier 2 takes effect once level 8 is reached.
int UpgradeShop::Item::Tier() {
  if (upData.expired()) Reset();
  const std::shared_ptr<Progress::Upgrade> record = upData.lock();
  if (!record) return -1;
  int tier = record->Tier();
  const int level = PlayerLevel();
  // Indexes without a check, so the loop has to test the range before it calls this.
  const auto waits = [&] {
    const TierData& data = tiers[size_t(tier)];
    return data.AutoUnlockAtLevel && level < data.UnlocksAtLevel;
  };
  while (tier >= 0 && tier < int(tiers.size()) && waits()) --tier;
  return tier;
}

// At the last tier this gives that tier again. An empty list would put the upper bound below the
// lower one, which std::clamp does not allow.
int UpgradeShop::Item::NextTier() { return std::clamp(Tier() + 1, 0, int(tiers.size()) - 1); }

bool UpgradeShop::Item::IsLocked() { return Next().AutoUnlockAtLevel && Next().UnlocksAtLevel > PlayerLevel(); }

// Without the override the first tier alone decides, and reaching its level is not enough: with
// UnlocksAtLevel 3 the journal opens at level 4, though Tier() stops holding that tier back at 3.
bool UpgradeShop::Item::IsJournalLocked() {
  if (OverrideJournalLock) return IsLocked();
  const TierData& first = tiers[0];
  return first.AutoUnlockAtLevel && first.UnlocksAtLevel >= 1 && first.UnlocksAtLevel >= PlayerLevel();
}

int UpgradeShop::Item::RecommendLevel() {
  // The last tier is never recommended by level.
  return IsLocked() || Tier() >= int(tiers.size()) - 2 ? 0 : Next().RecommendLevel;
}

bool UpgradeShop::Item::IsRecommended() { return RecommendLevel() != 0 && PlayerLevel() >= RecommendLevel(); }

// The old pointer goes first, so without a progress controller the item has no record and Tier()
// gives -1. The lookup by item makes a record when there is none.
void UpgradeShop::Item::Reset() {
  upData.reset();
  if (ProgressController* progress = ProgressController::Instance())
    upData = progress->Upgrades()->GetUpgradeData(*this);
}

void UpgradeShop::Recommendations::Describe(engine::Type<Recommendations>& type) {
  type.Field("values", &Recommendations::values);
}

// Counts how often the key came before this step: for the values a, b, a the steps give 1, 1 and
// 2. Tiers count from 0, so the first mention asks for the one after tier 0.
int UpgradeShop::Recommendations::GetTier(int stepNum) const {
  if (stepNum < 0 || stepNum >= int(values.size())) return -1;
  const auto step = values.begin() + stepNum;
  return 1 + int(std::count(values.begin(), step, *step));
}

std::string UpgradeShop::Recommendations::RecommendedUpgrade() const {
  UpgradeShop* shop = OfPlayersHotel();
  // Nobody buys for a hotel that is about to be left.
  if (!shop || ProgressController::Instance()->NewLocation()) return {};
  const auto upgrades = ProgressController::Instance()->Upgrades();
  for (int step = 0; step < int(values.size()); ++step) {
    const std::string& key = values[size_t(step)];
    Item* item = shop->GetItem(key);
    if (!item || item->IsJournalLocked()) continue;
    // The record is asked and not Item::Tier(), so a tier that waits for its level counts as had.
    // Packed ones count too: with tier 0, one packed and a step for tier 1, the test 1 < 1 fails
    // and the search goes on.
    const auto record = upgrades->GetUpgradeData(*item);
    const int tier = GetTier(step);
    if (!record->Timer.isActive && record->Tier() + record->Packed < tier && tier < int(item->tiers.size())) return key;
  }
  return {};
}

void UpgradeShop::Describe(engine::Type<UpgradeShop>& type) {
  type.Field("items", &UpgradeShop::items).Field("recommendations", &UpgradeShop::recommendations);
}

UpgradeShop* UpgradeShop::OfPlayersHotel() {
  const HotelConfig* hotel = HotelConfig::Instance();
  const ProgressController* progress = ProgressController::Instance();
  if (!hotel || !hotel->upgradeShop || !progress) return nullptr;
  const LocationInfo* location = progress->CurrentLocation();
  return !location || location->name == hotel->upgradeShop->Name() ? hotel->upgradeShop : nullptr;
}

UpgradeShop::Item* UpgradeShop::FindItem(const std::string& key) {
  const HotelConfig* hotel = HotelConfig::Instance();
  return hotel && hotel->upgradeShop ? hotel->upgradeShop->GetItem(key) : nullptr;
}

int UpgradeShop::TierNow(const std::string& key) {
  Item* item = FindItem(key);
  return item ? item->Tier() : -1;
}

int UpgradeShop::PlayerLevel() { return GameAnswers::Get().currentLevel().level; }

int UpgradeShop::GetTier(const std::string& key) {
  Item* item = GetItem(key);
  return item ? item->Tier() : -1;
}

std::string UpgradeShop::Name() const {
  const std::string folder = Folder();
  // Without a slash rfind() gives npos, and npos + 1 is 0, so the whole folder is the name.
  return folder.substr(folder.rfind('/') + 1);
}

void UpgradeShop::OnLoaded() {
  for (auto& [key, item] : items) {
    item.Name = key;
    list.push_back(&item);
  }
}

void UpgradeShop::Reset() {
  for (Item* item : list) item->Reset();
}

/// For an upgrade that has no picture: an empty one of a fitting size.
static engine::SceneObject& MakePlaceholder(engine::SceneObject& parent) {
  engine::SceneObject& object = engine::SceneObject::Make("", &parent);
  const float width = object.Add<engine::Rectangle>().Size().x;
  object.Add<engine::Image>().color.a = 0;
  if (const engine::Rectangle* around = parent.InterfaceRectangle()) {
    // In a room 100 wide, a width of 200 is scaled by 0.45 to fill 90, one of 10 is doubled to 20,
    // and one of 50 stays.
    const float room = around->Size().x;
    if (width > 0.9f * room) object.SetLocalScale(0.9f * room / width);
    if (width < 0.2f * room) object.SetLocalScale(2);
  }
  return object;
}

void UpgradeShop::ShowNext(engine::SceneObject& place, const std::string& key) {
  for (const auto& other : place.Children()) other->SetActive(false);
  FindOrCreateShopPreview(place, key, GetItem(key)->NextTier()).SetActive(true);
}

engine::SceneObject& UpgradeShop::FindOrCreateShopPreview(engine::SceneObject& parent, const std::string& key,
                                                          int previewTier) {
  const engine::Template* preview = GetItem(key)->shopPreview;
  engine::SceneObject* shown = parent.Find(key);
  if (!shown) {
    shown = preview ? &preview->Copy(&parent) : &MakePlaceholder(parent);
    shown->SetName(key);
  }
  // Inactive ones are included because ShowNext() has just switched off a picture that was there
  // already.
  shown->Each<UpgradeableObjectBase>(engine::Inactive::Include,
                                     [&](UpgradeableObjectBase& one) { one.SetPreviewTier(previewTier); });
  return *shown;
}

void UpgradesConfigsMerger::Merge(UpgradeShop& upgradeShop, const UpgradesDataSet& data) {
  const UpgradesCityData* city = data.Find(upgradeShop.Name());
  if (!city) return;
  for (UpgradeShop::Item* item : upgradeShop.Items()) {
    const UpgradeItemData* newer = city->Find(item->Name);
    if (!newer) continue;
    item->hidden = newer->hidden;
    item->ShopOrder = newer->shopOrder;
    // Goes as far as the shorter list: with three tiers here and two in the data, the third keeps
    // its values.
    for (size_t i = 0; i < std::min(item->tiers.size(), newer->tiers.size()); ++i) {
      const UpgradeTierData& tier = newer->tiers[i];
      // Filled by position, so the order has to stay that of the fields in TierData.
      item->tiers[i] = {tier.priceCoins,     tier.priceCryst,     tier.deliveryTime,
                        tier.recommendLevel, tier.unlocksAtLevel, tier.autoUnlockAtLevel};
    }
  }
}

}  // namespace Corvane
