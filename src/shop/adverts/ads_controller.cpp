/*
 * Limits, shows and pays for rewarded advertisements. ShowRewardedAd remembers the purpose and the
 * reward's parameters, the video callbacks turn into game events, and the rewarded event comes
 * back to GiveReward, which pays, counts the view and reports it. Each purpose has a saved count
 * and a timer; Update clears the count when the timer completes. Init and Reset must stay mirror
 * images, because the callbacks hang on a video object that is reached globally.
 */
#include "shop/adverts/ads_controller.h"

#include "configuration/build_configs_settings.h"
#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "engine/base/text.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_controller_old.h"
#include "upgrades/upgrades_controller.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;
using Source = AnalyticsUtils::Source;

static std::string NameOf(AdTypes type) { return engine::EnumName(type); }

// How many there are

void AdsController::AdsState::Load(pugi::xml_node node) {
  timer.Load(node);
  // The timer is loaded first because the count only means something while it runs. A full count
  // without a timer would block the purpose, since StartCooldown starts none once the limit is
  // reached.
  count = timer.isActive ? XmlUtils::GetAttrValue(node, "count", 0) : 0;
}

void AdsController::AdsState::Save(pugi::xml_node element) const {
  timer.Save(element);
  XmlUtils::AddAttrValue(element, "count", count);
}

AdInfo AdsController::InfoOf(AdTypes type) const {
  const AdInfoDataSet* infos = adConfigs->DataSet();
  // Without a data set the purpose still gets an entry with its name, and the other fields keep
  // their defaults.
  return infos ? infos->GetAdInfo(type) : AdInfo{NameOf(type)};
}

bool AdsController::IsSomeAdLoaded() const { return RewardedVideos::Get().IsAvailable(); }

// Not const, because asking about a purpose for the first time creates its state with a count of
// 0. The limit itself is excluded: with an amount of 3, counts 0 to 2 pass and 3 does not.
bool AdsController::IsAdAvailable(AdTypes type) {
  const AdInfo info = InfoOf(type);
  return states[NameOf(type)].count < info.amount && !ConfsController::Instance()->IsLocked(info.type);
}

void AdsController::StartCooldown(AdTypes type) {
  if (!IsAdAvailable(type)) return;
  AdsState& state = states[NameOf(type)];
  ++state.count;
  // Only the first view starts the timer, and later ones do not prolong it. With 3 views in 4
  // hours, views at hours 0, 1 and 2 are all given back at hour 4.
  if (!state.timer.isActive) state.timer.Start(TimeDelta::FromHours(InfoOf(type).cooldownHours));
  Owner.Save();
}

void AdsController::Update() {
  // Sent on every update once the television has a state, running or not, since its widget
  // refreshes its button and tooltip from this event.
  if (const AdsState* tv = states.Find(NameOf(AdTypes::Televisor)))
    EventManager::Fire(Ads_TVTimerChange{tv->timer.IsTicking(), tv->timer.NextTickDelta()});
  bool refilled = false;
  for (auto& [name, state] : states) {
    state.timer.CorrectStart();
    if (!state.timer.TryComplete()) continue;
    state.count = 0;
    refilled = true;
  }
  // However many timers completed, there is one save and one event. The event makes the buttons
  // check again, as a purpose may have views left now although the loaded video has not changed.
  if (!refilled) return;
  Owner.Save();
  OnAvailability(IsSomeAdLoaded());
}

void AdsController::PlusTime(float hours) {
  if (!GeneralConfigs::IsCheater()) return;
  for (auto& [name, state] : states) state.timer.PlusTime(hours);
}

// Uses the same element name as Save, and the purposes' names as keys.
void AdsController::Load(pugi::xml_node node) {
  states = XmlUtils::LoadNodeDict(node, "adtype", [](const std::string&) { return AdsState(); });
}
void AdsController::Save(pugi::xml_node element) { XmlUtils::SaveNodeDict(element, "adtype", states); }

// Watching

void AdsController::Init() {
  RewardedVideos& videos = RewardedVideos::Get();
  // Without build settings there is no key to initialize with, but the handlers are still added.
  if (const BuildConfigsSettings* build = BuildConfigsSettings::Instance())
    videos.Initialize(build->settingsData.IronSourceAppKey);
  videos.AvailabilityChanged.Add(this, &AdsController::OnAvailability);
  videos.Opened.Add(this, &AdsController::OnOpened);
  videos.Started.Add(this, &AdsController::OnStarted);
  videos.Ended.Add(this, &AdsController::OnEnded);
  videos.Rewarded.Add(this, &AdsController::OnRewarded);
  videos.Closed.Add(this, &AdsController::OnClosed);
  videos.ShowFailed.Add(this, &AdsController::OnShowFailed);
  EventManager::Subscribe(this, &AdsController::GiveReward);
}

/// The next state may be one that has watched nothing yet.
void AdsController::Reset() {
  RewardedVideos& videos = RewardedVideos::Get();
  videos.AvailabilityChanged.Remove(this, &AdsController::OnAvailability);
  videos.Opened.Remove(this, &AdsController::OnOpened);
  videos.Started.Remove(this, &AdsController::OnStarted);
  videos.Ended.Remove(this, &AdsController::OnEnded);
  videos.Rewarded.Remove(this, &AdsController::OnRewarded);
  videos.Closed.Remove(this, &AdsController::OnClosed);
  videos.ShowFailed.Remove(this, &AdsController::OnShowFailed);
  EventManager::Unsubscribe(this, &AdsController::GiveReward);
  states.Clear();
  rewardParams.Clear();
}

void AdsController::OnAppPause(bool paused) { RewardedVideos::Get().OnApplicationPause(paused); }

// The purpose and parameters are stored before showing, because SkipAd runs through all the
// callbacks within this very call, and those read them.
void AdsController::ShowRewardedAd(AdTypes type, Parameters parameters) {
  AnalyticsController::AdTryShow({{Parameter::AdType, engine::LowerCase(NameOf(type))}});
  curType = type;
  rewardParams = std::move(parameters);
  mode == ShowAdMode::SkipAdCheat ? SkipAd() : RewardedVideos::Get().Show();
}

// Plays the callbacks in the order of a watched video. The closing availability event matters: it
// is what lets an AdvertisingButton be tapped again.
void AdsController::SkipAd() {
  if (!GeneralConfigs::IsCheater()) return engine::Log::Error("Only cheaters can use this handler!");
  OnAvailability(false);
  OnOpened();
  OnStarted();
  OnEnded();
  OnRewarded({"DummyCheaterSkipAd", "DummyCheaterSkipAdReward"});
  OnClosed();
  OnAvailability(true);
}

void AdsController::OnAvailability(bool isAvailable) { EventManager::Fire(Ads_AvailabilityChanged{isAvailable}); }

void AdsController::OnOpened() {
  AnalyticsController::AdVideoOpen();
  EventManager::Fire(Ads_Opened{curType});
}

void AdsController::OnStarted() { AnalyticsController::AdStarted(); }
void AdsController::OnEnded() { AnalyticsController::AdEnded(); }

// The placement is ignored; what is paid depends on the purpose given to ShowRewardedAd. Payment
// goes through the event, so DummyAd can cause it too.
void AdsController::OnRewarded(const RewardedVideos::Placement&) {
  AnalyticsController::AdRewardedEvent();
  EventManager::Fire(Ads_RewardedEvent{curType});
}

void AdsController::OnClosed() {
  AnalyticsController::AdVideoClose();
  EventManager::Fire(Ads_Closed{curType});
}

void AdsController::OnShowFailed(const std::string&) {
  AnalyticsController::AdShowFailed();
  EventManager::Fire(Ads_FailedToShow{});
}

// Paying

float AdsController::DeliverySpeedup(const std::string& upgrade) const {
  ProgressController& progress = *ProgressController::Instance();
  const UpgradesController::Record record = progress.Upgrades()->GetUpgradeData(upgrade);
  const LocationInfo* location = progress.CurrentLocation();
  const UpgradesDataSet* upgrades = upgradesConfigs->DataSet();
  const UpgradesCityData* city = location && upgrades ? upgrades->Find(location->name) : nullptr;
  const UpgradeItemData* item = city ? city->Find(upgrade) : nullptr;
  if (!item || !record || !record->Timer.isActive) return 0;
  return item->GetDeliverySpeedupTimeHours(record->Tier() + 1, record->Timer.TimeLeft());
}

bool AdsController::Pay(AdTypes type, const Parameters& given) {
  switch (type) {
    case AdTypes::RestoreLive:
      LivesController::Instance()->AddLive();
      return true;
    case AdTypes::DeliveryBoost: {
      const engine::Value* item = given.Find("CurItem");
      const std::string upgrade = item ? item->As<std::string>() : "";
      // Worked out anew at payment, because the time left has shrunk during the film.
      const float hours = DeliverySpeedup(upgrade);
      if (hours <= 0) return false;  // It arrived meanwhile.
      ProgressController::Instance()->Upgrades()->PlusTimeById(upgrade, hours);
      return true;
    }
    case AdTypes::DoublingPoints: {
      const engine::Value* coins = given.Find("EarnedCoins");
      // The coins earned are added once more: 250 in the parameters add another 250. Without the
      // parameter nothing is paid, and the pointer returned counts as false.
      if (coins) BalanceController::Instance()->AddCoins(coins->As<int>(), {Source::WinDoubledAd});
      return coins;
    }
    case AdTypes::Televisor:
      BalanceController::Instance()->AddCryst(1, {Source::TV});
      return true;
  }
  return false;
}

void AdsController::GiveReward(const Ads_RewardedEvent& event) {
  // Taking the parameters out leaves none behind, so a second event cannot pay the same coins
  // again.
  const Parameters given = std::exchange(rewardParams, {});
  // A reward that could not be paid neither uses up a view nor reaches the analytics below.
  if (!Pay(event.Type, given)) return;
  StartCooldown(event.Type);

  Analytics::Parameters gained{{Parameter::AdType, engine::LowerCase(NameOf(event.Type))}};
  Analytics::Parameters showed{{"type", NameOf(event.Type)},
                               {"level", ProgressController::Instance()->LevelId().String()}};
  Analytics::Parameters hastened;
  if (event.Type == AdTypes::DeliveryBoost) {
    const auto upgrade = given.At("CurItem").As<std::string>();
    // Read after Pay has already moved the delivery forward.
    const int tier = ProgressController::Instance()->Upgrades()->GetUpgradeData(upgrade)->Tier();
    hastened = {{Parameter::AdUpgradeItem, upgrade}, {Parameter::AdUpgradeTier, tier}};
    for (const auto& [name, value] : hastened) gained[name] = value;
    showed["upg"] = upgrade;
    showed["tier"] = tier;
  }
  AnalyticsController::AdGainReward(gained);
  // Filled only for a delivery boost. Which of the two events is sent tells whether the upgrades
  // came from the default configuration.
  if (!hastened.Empty())
    upgradesConfigs->IsDefaultConfig() ? AnalyticsController::UpgradeAdSpeedup(hastened)
                                       : AnalyticsController::UpgradeAdSpeedupB(hastened);
  AnalyticsControllerOld::CustomEvent("AdShowed", showed);
}

}  // namespace Corvane
