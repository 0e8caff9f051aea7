#pragma once

#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "menu/chooser/chooser_view_script.h"
#include "menu/chooser/hotel_chooser_sprites.h"
#include "menu/chooser/switch_region_button.h"
#include "player/money/balance_widget.h"

namespace Corvane {

/// The player's hotels, one region at a time: leads to them, and hands out what they have earned.
class HotelChooserWindow : public engine::Component {
 public:
  static void Describe(engine::Type<HotelChooserWindow>& type);

  int CurrentRegion() const { return currentRegion; }
  bool IsSwitching() const { return switching; }
  // What the lesson points at
  SwitchRegionButton& NextButton() const { return *switchToNextButton; }
  BalanceCoinsWidget& Balance() const { return *balance; }
  /// Null for a region without any.
  ChooserViewScript* FirstHotel() const { return views.empty() ? nullptr : views.front().Get(); }

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override { switching = false; }

 private:
  void FillForRegion(int region);
  ChooserViewScript& AddView(const std::string& name);
  void AddHotels(int region, const HotelChooserSprites& sprites);
  void SetUpArrows(int region);
  void SnapTo(size_t view);
  void SetBackColor(const engine::Color& top, const engine::Color& bottom);
  void OnScroll(engine::Vec2 value);
  void OnIncomeClick(const engine::SceneObject& source, int region, int location);
  void OnSwitchRegionButtonClick(SwitchRegionButton& button);
  engine::Routine SwitchTo(int region);

  float parallaxCoef = 0.1f;         ///< How far the landscape moves with the hotels.
  engine::Template* view = nullptr;  ///< A `ChooserViewScript`.
  engine::Ref<engine::ScrollView> scroll;
  std::vector<HotelChooserSprites*> configs;  ///< By region.
  engine::Ref<engine::Image> parallaxImage, backImage;
  engine::Ref<BalanceCoinsWidget> balance;
  engine::Ref<SwitchRegionButton> switchToNextButton, switchToPrevButton;
  engine::Ref<engine::Text> regionNameLabel;

  int currentRegion = 0;
  bool switching = false;
  std::vector<engine::Ref<ChooserViewScript>> views;
};

}  // namespace Corvane
