/*
 * Fills a card with the picture and name of the location that ProgressController reports as new,
 * each time the component is activated.
 */
#include "menu/chooser/next_hotel.h"

#include "configuration/confs_controller.h"
#include "menu/chooser/hotel_chooser_sprites.h"
#include "player/progress/progress_controller.h"
#include "values/locale_utils.h"

namespace Corvane {

void NextHotel::Describe(engine::Type<NextHotel>& type) {
  type.Field("card", &NextHotel::card)
      .Field("picture", &NextHotel::picture)
      .Field("name", &NextHotel::name)
      .Field("regions", &NextHotel::regions);
}

void NextHotel::OnActivate() {
  // Hidden first, so that both early returns, for no new location and for a hotel without
  // pictures, leave no card from an earlier activation.
  card->SetActive(false);
  const auto next = ProgressController::Instance()->NewLocation();
  if (!next) return;
  const std::string& hotel = ConfsController::Instance()->TryGetLocationInfo(next->region, next->location)->name;
  const auto* pictures = regions.at(size_t(next->region))->spritesByVariants.Find(hotel);
  if (!pictures) return;
  picture->SetSprite(HotelChooserSprites::PictureOf(*pictures));
  LocaleUtils::SetLocale(name.Get(), "Hotels/" + hotel + "/Name");
  card->SetActive(true);
}

}  // namespace Corvane
