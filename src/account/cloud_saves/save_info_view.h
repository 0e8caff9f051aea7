/*
 * Declares the view that describes one save to the player: its origin, time, location and
 * counters. The owner fills it through UpdateInfo and gets at the button for choosing that save
 * through ApplyButton.
 */
#pragma once

#include "account/cloud_saves/save_info.h"
#include "engine/base/ordered_map.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

class ConfigurableCoinAssetProvider;

/// Tells one save from another at a glance.
class SaveInfoView : public engine::Component {
 public:
  static void Describe(engine::Type<SaveInfoView>& type);

  // Returns a reference, so applyButton has to be set before anyone asks for it.
  engine::Button& ApplyButton() const { return *applyButton; }
  void UpdateInfo(const SaveInfo& info, bool isServer);

 private:
  void ShowTime(int64_t time, bool isServer);

  engine::Ref<engine::Button> applyButton;
  engine::Ref<engine::Text> sourceText, timeLabel, locName;
  engine::Ref<engine::Text> openHotelsCount, lastHotelLevelCompletedCount, lastRegionCoinsCount, crystalsCount;
  engine::Ref<engine::SceneObject> localIcon, serverIcon;
  engine::Ref<engine::Image> hotelPreviewImage, regionCoinsIcon;
  engine::OrderedMap<std::string, const engine::Sprite*> hotelsSprites;  ///< By the names of the locations.
  // Null until something assigns it, so it needs a check or an assignment before use.
  ConfigurableCoinAssetProvider* regionCoins = nullptr;
};

}  // namespace Corvane
