/*
 * Shows one region of hotels at a time as a row of cards in a scroll view. Activation and the
 * arrows both lead to FillForRegion, which throws away the old cards, builds new ones from the
 * configuration and the region's sprites, then sets the arrows and the scroll position. The sky
 * colours are left to the callers, since a switch blends them over time. The switching flag keeps
 * a second switch from starting while one runs.
 */
#include "menu/chooser/hotel_chooser_window.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "engine/scene/template.h"
#include "engine/time/moves.h"
#include "player/progress/progress_controller.h"
#include "rewards/flying/resource_flying_controller.h"
#include "values/locale_utils.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

using engine::Inactive;

void HotelChooserWindow::Describe(engine::Type<HotelChooserWindow>& type) {
  type.Field("parallaxCoef", &HotelChooserWindow::parallaxCoef)
      .Field("view", &HotelChooserWindow::view)
      .Field("scroll", &HotelChooserWindow::scroll)
      .Field("configs", &HotelChooserWindow::configs)
      .Field("parallaxImage", &HotelChooserWindow::parallaxImage)
      .Field("backImage", &HotelChooserWindow::backImage)
      .Field("balance", &HotelChooserWindow::balance)
      .Field("switchToNextButton", &HotelChooserWindow::switchToNextButton)
      .Field("switchToPrevButton", &HotelChooserWindow::switchToPrevButton)
      .Field("regionNameLabel", &HotelChooserWindow::regionNameLabel);
}

void HotelChooserWindow::OnCreate() {
  scroll->moved.Add(this, &HotelChooserWindow::OnScroll);
  for (SwitchRegionButton* arrow : {switchToNextButton.Get(), switchToPrevButton.Get()})
    arrow->OnClick = [this](SwitchRegionButton& button) { OnSwitchRegionButtonClick(button); };
}

void HotelChooserWindow::OnActivate() {
  FillForRegion(ProgressController::Instance()->LevelId().region);
  const HotelChooserSprites& sprites = *configs.at(size_t(currentRegion));
  SetBackColor(sprites.backColorTop, sprites.backColorBot);
}

// What a region looks like

static std::string NameOf(const LocationInfo& hotel) {
  return engine::Localization::Get().Translate("Hotels/" + hotel.name + "/Name").value_or("");
}

void HotelChooserWindow::FillForRegion(int region) {
  // Destroyed at once, so that the old cards no longer count when the layout is rebuilt below.
  for (const auto& one : views)
    if (one) one->Object().DestroyNow();
  views.clear();
  if (!ConfsController::Instance()->TryGetRegionByIndex(region)) {
    engine::Log::Error("Region info not found: {0}", region);
    return;
  }
  // Changed only once the region is known to exist; after an unknown one it keeps its former
  // value, though the cards are gone.
  currentRegion = region;
  const HotelChooserSprites& sprites = *configs.at(size_t(region));
  LocaleUtils::SetLocale(regionNameLabel.Get(), fmt::format("Seasons/name{}", region));
  parallaxImage->SetSprite(sprites.parallaxSprite);
  AddHotels(region, sprites);
  balance->SetOverrideRegionNum(region);
  SetUpArrows(region);
  // The new cards must be laid out before SnapTo, as a horizontal position is relative to the
  // content's width.
  engine::Layouts::Get().RebuildNow(scroll->content->Object());
  SnapTo(size_t(std::max(0, ProgressController::Instance()->GetCurrentLevelId(region).location)));
}

ChooserViewScript& HotelChooserWindow::AddView(const std::string& name) {
  engine::SceneObject& made = view->Copy(&scroll->content->Object());
  made.SetName(name);
  return *views.emplace_back(made.Get<ChooserViewScript>());
}

void HotelChooserWindow::AddHotels(int region, const HotelChooserSprites& sprites) {
  // FillForRegion has already checked that the region exists, so the pointer is used directly.
  const std::vector<LocationInfo>& locations = ConfsController::Instance()->TryGetRegionByIndex(region)->locations;
  for (int i = 0; i < int(locations.size()); ++i) {
    const LocationInfo& info = locations[size_t(i)];
    const auto* pictures = sprites.spritesByVariants.Find(info.name);
    // A hotel without pictures gets no card, but i still counts it. The location given to Init is
    // therefore the index in the configuration, not the place in views.
    if (!pictures) continue;
    ChooserViewScript& hotel = AddView(info.name);
    hotel.onIncomeClick = [this](const auto& source, int of, int location) { OnIncomeClick(source, of, location); };
    // Must come before Init, which hands this object to the locale text that names the previous
    // hotel.
    if (i > 0)
      hotel.Object().GetOrAdd<engine::TermParameters>().Set("PREV HOTEL NAME", NameOf(locations[size_t(i) - 1]));
    hotel.Init(region, i, info, HotelChooserSprites::PictureOf(*pictures));
  }
  // Names with pictures but no configuration follow as announced cards: with A and B configured
  // and pictures for A, B and C, the row is A, B, then C.
  for (const auto& [name, pictures] : sprites.spritesByVariants)
    if (!std::ranges::count(locations, name, &LocationInfo::name))
      AddView(name).Init(HotelChooserSprites::PictureOf(pictures));
}

void HotelChooserWindow::SetUpArrows(int region) {
  const ConfsController& confs = *ConfsController::Instance();
  switchToPrevButton->Object().SetActive(region > 0);
  switchToPrevButton->SetAvailable(region > 0);
  switchToPrevButton->TargetRegion = region - 1;
  switchToPrevButton->Object().ToFirst();

  // Unlike the other arrow, this one is not hidden when closed, because a tap on it shows the
  // tooltip prepared below.
  switchToNextButton->SetAvailable(ProgressController::Instance()->IsLocationReady(region + 1, 0));
  switchToNextButton->TargetRegion = region + 1;
  switchToNextButton->Object().ToLast();
  // Why the way there is closed
  auto* why = switchToNextButton->InChildren<TooltipSummoner>(Inactive::Include);
  if (!confs.TryGetRegionByIndex(region + 1)) return why->SetTooltip("Hotels/NextRegionSoon");
  // The tooltip names this region's last hotel and its final level; back() needs the region to
  // have at least one location.
  const LocationInfo& last = confs.TryGetRegionByIndex(region)->locations.back();
  auto& parameters = why->Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("HOTEL", NameOf(last));
  parameters.Set("LEVEL", last.lastProgressLevel.level);
  why->SetTooltip("Hotels/NextRegionClosed", &parameters);
}

void HotelChooserWindow::SnapTo(size_t hotel) {
  scroll->StopMoving();
  // Scroll positions run from 0 to 1: hotel 2 of 5 cards gives 2 / 4 = 0.5. The cap covers an
  // index beyond the last card, possible when hotels without pictures were skipped; a single card
  // avoids dividing by zero.
  scroll->SetHorizontalPosition(views.size() > 1 ? std::min(1.0f, float(hotel) / float(views.size() - 1)) : 0);
}

void HotelChooserWindow::SetBackColor(const engine::Color& top, const engine::Color& bottom) {
  engine::Material& sky = backImage->OwnMaterial();
  sky.Set("_Color", top);
  sky.Set("_Color2", bottom);
}

void HotelChooserWindow::OnScroll(engine::Vec2 value) {
  engine::Rectangle& landscape = *parallaxImage->Object().InterfaceRectangle();
  // With a coefficient of 0.1, a content width of 3000 and a scroll value of 0.5, the landscape
  // sits at -150.
  landscape.SetAnchoredPosition({-parallaxCoef * scroll->content->Size().x * value.x, landscape.AnchoredPosition().y});
}

// What is tapped

void HotelChooserWindow::OnIncomeClick(const engine::SceneObject& source, int region, int location) {
  int coins = 0;
  // Nothing flies unless an income was obtained; on success coins holds the amount to launch.
  if (!ProgressController::Instance()->Incomes().TryGetIncome(region, location, coins)) return;
  if (ResourceFlyingController* flights = ResourceFlyingController::Instance())
    flights->Launch(source, *balance, FlyingResourceType::Gold, coins, true, region);
}

void HotelChooserWindow::OnSwitchRegionButtonClick(SwitchRegionButton& button) {
  if (switching) return;
  // Asked again here, since SetAvailable changes only the arrow's look and does not block taps.
  if (ProgressController::Instance()->IsLocationReady(button.TargetRegion, 0))
    Start(SwitchTo(button.TargetRegion));
  else if (auto* why = button.InChildren<TooltipSummoner>())
    why->ShowTooltip();
}

engine::Routine HotelChooserWindow::SwitchTo(int region) {
  switching = true;
  engine::SceneObject& hotels = scroll->Object();
  // Towards a higher region the hotels leave to the left, at -2200, and the new ones enter from
  // +2200; backwards it is mirrored.
  const float way = region > currentRegion ? -2200.0f : 2200.0f;
  // Both are looked up now, because FillForRegion changes currentRegion halfway through.
  const HotelChooserSprites &from = *configs.at(size_t(currentRegion)), &to = *configs.at(size_t(region));
  engine::Sweep(
      *this, 0.0f, 1.0f,
      [&from, &to](HotelChooserWindow& window, float part) {
        window.SetBackColor(engine::Lerp(from.backColorTop, to.backColorTop, part),
                            engine::Lerp(from.backColorBot, to.backColorBot, part));
      },
      0.4f)
      .Play();
  // Shorter than the 0.3 seconds of the move, so the landscape has faded out before FillForRegion
  // swaps its sprite.
  engine::FadeTo(*parallaxImage, 0, 0.25f).Play();
  co_await engine::MoveAnchoredXTo(hotels, way, 0.3f).Ease(engine::Easing::InQuad).Play();
  FillForRegion(region);
  engine::FadeTo(*parallaxImage, 1, 0.3f).Play();
  hotels.InterfaceRectangle()->SetAnchoredPosition({-way, hotels.InterfaceRectangle()->AnchoredPosition().y});
  co_await engine::MoveAnchoredXTo(hotels, 0, 0.4f).Ease(engine::Easing::OutQuad).Play();
  switching = false;
}

}  // namespace Corvane
