/*
 * Fills one hotel card and keeps its income part current. Its owner calls one of the two Init
 * overloads: one draws the player's progress in a configured hotel, the other makes a card that
 * cannot be tapped. Income timer events then switch between the coins button and the countdown. A
 * tap on the card ends in EnterHotel or just closes the window, while a tap on the income is
 * passed to onIncomeClick with the region and location that Init stored.
 */
#include "menu/chooser/chooser_view_script.h"

#include "configuration/location_info.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "menu/chooser/enter_hotel.h"
#include "player/money/coins_resources.h"
#include "player/progress/progress_controller.h"
#include "values/locale_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

void ChooserViewScript::Describe(engine::Type<ChooserViewScript>& type) {
  type.Field("btn", &ChooserViewScript::btn)
      .Field("locImg", &ChooserViewScript::locImg)
      .Field("hotelProgress", &ChooserViewScript::hotelProgress)
      .Field("completeCheck", &ChooserViewScript::completeCheck)
      .Field("lockedTint", &ChooserViewScript::lockedTint)
      .Field("incomeReadyCoinImage", &ChooserViewScript::incomeReadyCoinImage)
      .Field("incomeNotReadyCoinImage", &ChooserViewScript::incomeNotReadyCoinImage)
      .Field("coinAssetProvider", &ChooserViewScript::coinAssetProvider)
      .Field("headers", &ChooserViewScript::headers)
      .Field("backs", &ChooserViewScript::backs)
      .Field("frames", &ChooserViewScript::frames)
      .Field("Titles", &ChooserViewScript::Titles)
      .Field("note", &ChooserViewScript::note)
      .Field("timer", &ChooserViewScript::timer)
      .Field("timerBack", &ChooserViewScript::timerBack)
      .Field("incomeButton", &ChooserViewScript::incomeButton)
      .Field("incomeButtonFlyResourcePoint", &ChooserViewScript::incomeButtonFlyResourcePoint)
      .Field("incomeFrameGlow", &ChooserViewScript::incomeFrameGlow)
      .Call("OnClick", &ChooserViewScript::OnClick)
      .Call("GetIncome", &ChooserViewScript::GetIncome);
  Hears(type, &ChooserViewScript::OnTimer);
}

template <class Key>
static void ShowOnly(const engine::OrderedMap<Key, engine::Ref<engine::SceneObject>>& objects, Key shown) {
  // Objects under other keys go off, so a type without an entry leaves none of them shown.
  for (const auto& [key, object] : objects) object->SetActive(key == shown);
}

void ChooserViewScript::SetHeader(HeaderType type) { ShowOnly(headers, type); }
void ChooserViewScript::SetFrame(FrameType type) { ShowOnly(frames, type); }

void ChooserViewScript::Init(int region, int location, const LocationInfo& info, const engine::Sprite* picture) {
  // Set before ShowCoins runs, because that looks up the coin sprites by regionNumber.
  regionNumber = region;
  hotelNumber = location;
  LocationName = info.name;
  locImg->SetSprite(picture);
  ShowCoins();
  incomeButton->InChildren<engine::Text>(engine::Inactive::Include)->SetText("+" + std::to_string(info.coinsIncome));
  for (const auto& title : Titles) LocaleUtils::SetLocale(title.Get(), "Hotels/" + info.name + "/Name");

  const ProgressController& progress = *ProgressController::Instance();
  const int level = progress.GetLocationLevel(region, location), last = info.lastProgressLevel.level;
  const bool ready = progress.IsLocationReady(region, location);
  // A ready hotel at level 12 of 30 is open: green back, green frame and the counter 12/30. At 30
  // of 30 it is complete: the check, a blue back, a white frame and no counter.
  const bool complete = level >= last, open = ready && !complete;
  btn->interactable = ready;
  lockedTint->SetActive(!ready);
  // Which of the two says the timer.
  timerBack->SetActive(false);
  incomeButton->Object().SetActive(false);
  incomeFrameGlow->SetActive(false);
  completeCheck->SetActive(complete);
  Get<engine::Image>()->SetSprite(backs.At(open ? BackType::Green : BackType::Blue));
  hotelProgress->Object().Parent()->SetActive(open);
  // A negative level is shown as zero, so -1 of 30 reads 0/30.
  hotelProgress->SetText(fmt::format("{}/{}", std::max(0, level), last));
  SetHeader(ready ? HeaderType::Orange : HeaderType::Violet);
  SetFrame(open ? FrameType::Green : FrameType::White);
  note->Object().SetActive(!ready);
  // The text gets this card's object for its parameters; the window has set PREV HOTEL NAME there
  // before calling Init.
  LocaleUtils::SetLocale(note.Get(), "Hotels/CompletePrev", &Object());
}

void ChooserViewScript::Init(const engine::Sprite* picture) {
  locImg->SetSprite(picture);
  btn->interactable = false;
  for (const auto& hidden : {completeCheck, timerBack, incomeFrameGlow, lockedTint}) hidden->SetActive(false);
  // Kept hidden because the window sets no onIncomeClick on these cards, and calling an empty
  // std::function throws.
  incomeButton->Object().SetActive(false);
  hotelProgress->Object().Parent()->SetActive(false);
  Get<engine::Image>()->SetSprite(backs.At(BackType::Blue));
  SetHeader(HeaderType::None);
  SetFrame(FrameType::Gray);
  note->Object().SetActive(true);
  LocaleUtils::SetLocale(note.Get(), "Hotels/Soon");
}

void ChooserViewScript::ShowCoins() {
  CoinsResourcesAsset* coins = nullptr;
  // If the region has no asset, or the asset lacks one of the sprites, the image keeps the sprite
  // it had.
  if (!coinAssetProvider->TryGetAsset(regionNumber, coins)) return;
  const engine::Sprite* sprite = nullptr;
  if (coins->TryGetSprite(CoinSpriteResource::HotelChooserIncomeReady, sprite)) incomeReadyCoinImage->SetSprite(sprite);
  if (coins->TryGetSprite(CoinSpriteResource::HotelChooserIncomeNotReady, sprite))
    incomeNotReadyCoinImage->SetSprite(sprite);
}

void ChooserViewScript::OnTimer(const Income_TimerChange& event) {
  if (event.Name != LocationName) return;
  // Waiting takes a timer that is both active and ticking; in every other state the button and its
  // glow are shown instead of the countdown.
  const bool waits = event.Timer.isActive && event.Timer.IsTicking();
  incomeButton->Object().SetActive(!waits);
  incomeFrameGlow->SetActive(!waits);
  timerBack->SetActive(waits);
  if (waits) timer->Set(event.Timer.NextTickDelta());
}

void ChooserViewScript::OnClick() {
  const LevelId& here = ProgressController::Instance()->LevelId();
  // The player is already in this hotel, so the window only closes. EnterHotel would pause the
  // menu's activities and then return without loading a scene.
  if (here.region == regionNumber && here.location == hotelNumber)
    InParents<WindowController>()->HideWhenShown();
  else
    EnterHotel(regionNumber, hotelNumber);
}

void ChooserViewScript::GetIncome() { onIncomeClick(*incomeButtonFlyResourcePoint, regionNumber, hotelNumber); }

}  // namespace Corvane
