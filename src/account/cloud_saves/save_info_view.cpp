/*
 * Fills one side of the choice between two saves with the figures of a SaveInfo. The same view
 * serves the local and the cloud's save; isServer picks the heading, the icon and the label of the
 * time. Names and pictures are looked up by what the save contains, so a lookup may find nothing.
 */
#include "account/cloud_saves/save_info_view.h"

#include "engine/text/localization.h"
#include "engine/time/local_date.h"
#include "player/money/coins_resources.h"
#include "values/locale_utils.h"

namespace Corvane {

void SaveInfoView::Describe(engine::Type<SaveInfoView>& type) {
  type.Field("applyButton", &SaveInfoView::applyButton)
      .Field("sourceText", &SaveInfoView::sourceText)
      .Field("timeLabel", &SaveInfoView::timeLabel)
      .Field("locName", &SaveInfoView::locName)
      .Field("openHotelsCount", &SaveInfoView::openHotelsCount)
      .Field("lastHotelLevelCompletedCount", &SaveInfoView::lastHotelLevelCompletedCount)
      .Field("lastRegionCoinsCount", &SaveInfoView::lastRegionCoinsCount)
      .Field("crystalsCount", &SaveInfoView::crystalsCount)
      .Field("localIcon", &SaveInfoView::localIcon)
      .Field("serverIcon", &SaveInfoView::serverIcon)
      .Field("hotelPreviewImage", &SaveInfoView::hotelPreviewImage)
      .Field("regionCoinsIcon", &SaveInfoView::regionCoinsIcon)
      .Field("hotelsSprites", &SaveInfoView::hotelsSprites)
      .Field("regionCoins", &SaveInfoView::regionCoins);
}

void SaveInfoView::UpdateInfo(const SaveInfo& info, bool isServer) {
  sourceText->SetTerm(isServer ? "Windows/Conflict/OnServer" : "Windows/Conflict/OnDevice");
  ShowTime(info.Time, isServer);
  localIcon->SetActive(!isServer);
  serverIcon->SetActive(isServer);

  locName->SetTerm("Hotels/" + info.LastLocationName + "/Name");
  // One that this version doesn't know yet has no picture.
  const engine::Sprite* const* preview = hotelsSprites.Find(info.LastLocationName);
  // Find gives a pointer to the table's entry, null when there is none; the image is then hidden
  // instead of showing another hotel.
  hotelPreviewImage->Object().SetActive(preview);
  if (preview) hotelPreviewImage->SetSprite(*preview);
  CoinsResourcesAsset* coins = nullptr;
  const engine::Sprite* coin = nullptr;
  // Both lookups have to succeed. Otherwise the icon keeps the sprite it had.
  if (regionCoins->TryGetAsset(info.LastRegion, coins) &&
      coins->TryGetSprite(CoinSpriteResource::ObjectiveIconCoin, coin))
    regionCoinsIcon->SetSprite(coin);

  openHotelsCount->SetText(std::to_string(info.OpenHotelsCount));
  // The saved level counts from zero, so 0 is shown as 1.
  lastHotelLevelCompletedCount->SetText(std::to_string(info.LastHotelLevelCompletedCount + 1));
  lastRegionCoinsCount->SetText(std::to_string(info.LastRegionCoinsCount));
  crystalsCount->SetText(std::to_string(info.CrystalsCount));
}

/// As people write it in the player's language.
static std::string TimeText(int64_t time) {
  // The pieces are cut by position, which relies on a text like YYYY-MM-DD hh:mm: the year at 0,
  // the month at 5, the day at 8 and five characters of clock at 11. A change to DateText's layout
  // would break them.
  const std::string date = engine::DateText(engine::LocalOf(engine::UtcTime(std::chrono::seconds(time))));
  const auto text = engine::Localization::Get().Translate("Windows/Conflict/Time", {{"YEAR", date.substr(0, 4)},
                                                                                    {"MONTH", date.substr(5, 2)},
                                                                                    {"DAY", date.substr(8, 2)},
                                                                                    {"CLOCK", date.substr(11, 5)}});
  // Without a translation the uncut date is shown.
  return text.value_or(date);
}

void SaveInfoView::ShowTime(int64_t time, bool isServer) {
  // The time is set as a parameter on this view's own object, which SetLocale is then given for
  // the label, so two views don't share one TIME.
  Object().GetOrAdd<engine::TermParameters>().Set("TIME", TimeText(time));
  LocaleUtils::SetLocale(timeLabel.Get(),
                         isServer ? "Windows/Conflict/TimeLabelServer" : "Windows/Conflict/TimeLabelLocal", &Object());
}

}  // namespace Corvane
