/*
 * Moves the player through regions, locations and levels, and keeps the records of what is open
 * there. SetLevel is the way to a new position: it has AddRegion create missing records, stores
 * the position and tells of a change of region. The state is shared with the incomes controller,
 * which works on the same timers. After Load, PostLoad decides whether the player stays, returns
 * for a waiting chest or goes on to a new location. Methods that only move the player don't save;
 * completing, losing and opening do.
 */
#include "player/progress/progress_controller.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "engine/base/log.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/objectives/objectives_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/money/stock.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "shop/offers/offers_controller.h"
#include "upgrades/upgrades_controller.h"
#include "values/game_answers.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;

// `incomes` keeps a reference to `state`, so `state` has to stay declared before it and live as
// long. The answers below also work without an instance, giving a default level and false.
ProgressController::ProgressController(GameState& owner) : StateController(owner), incomes(state) {
  // These ask for the controller of the moment, since the registry may replace it.
  GameAnswers& answers = GameAnswers::Get();
  answers.currentLevel = [] { return Instance() ? Instance()->LevelId() : Corvane::LevelId(); };
  answers.isLevelReached = [](const Corvane::LevelId& level, bool ignoreFreshProgress) {
    return Instance() && Instance()->IsLevelReached(level, ignoreFreshProgress);
  };
}

const LocationInfo* ProgressController::CurrentLocation() const {
  return ConfsController::Instance()->FindLocationInfo(state.levelId);
}

int ProgressController::FailCount() const {
  const Progress::Location* location = state.CurrentLocation();
  return location ? location->failCount : 0;
}

// The chest is checked with the level just won, so that has to come before SetLevel moves on. From
// {0, 2, 4} the position becomes {0, 2, 5}, and the location's record follows. The game is saved
// before the event, so listeners hear of progress that is already handed over for saving.
void ProgressController::CompleteLevel() {
  ChapterChestController::Instance()->CheckReward(state.levelId);
  SetLevel({state.levelId.region, state.levelId.location, state.levelId.level + 1});
  // SetLevel changes only the current position; the level reached in the location is kept
  // separately and has to be updated here.
  if (Progress::Location* location = state.CurrentLocation()) {
    location->levelId = state.levelId;
    location->failCount = 0;
  }
  LivesController::Instance()->RestoreDroppedLive();
  Owner.Save();
  EventManager::Fire(Level_Complete{});
}

void ProgressController::LoseLevel() {
  if (Progress::Location* location = state.CurrentLocation()) ++location->failCount;
  Owner.Save();
}

// Without a current location each call makes a new controller, so changes made to one are lost
// with its last pointer.
std::shared_ptr<UpgradesController> ProgressController::Upgrades() {
  const Progress::Location* location = state.CurrentLocation();
  return location ? location->upgrades : std::make_shared<UpgradesController>();
}

// Appends what is missing up to the level's region and location and leaves existing records as
// they are. With one region open, {2, 1, 0} adds regions 1 and 2 and then locations 0 and 1 of
// region 2; region 1 stays without locations. It stops at the first index that the configuration
// lacks, since skipping one would break the rule that a record's position is its index.
void ProgressController::AddRegion(const Corvane::LevelId& level) {
  const ConfsController& confs = *ConfsController::Instance();
  for (int index = int(state.regions.size()); index <= level.region; ++index) {
    const RegionInfo* info = confs.TryGetRegionByIndex(index);
    if (!info) return;
    Progress::Region& region = state.regions.emplace_back();
    region.name = info->name;
    region.coins = BalanceController::InitialCoins(index);
  }
  Progress::Region* region = state.FindRegion(level.region);
  if (!region) return;
  for (int index = int(region->locations.size()); index <= level.location; ++index) {
    const LocationInfo* info = confs.TryGetLocationInfo(level.region, index);
    if (!info) return;
    Progress::Location& location = region->locations.emplace_back();
    location.name = info->name;
    location.levelId = {level.region, index, 0};
    // The first hotel of all has its first income ready.
    if (location.levelId != Corvane::LevelId())
      location.incomeTimer.Start(TimeDelta::FromSec(IncomesController::HotelsIncomeCooldown));
  }
}

// Records come first, so listeners of Region_Changed find the new region's coins and locations.
// std::exchange hands back the old position, whose region decides whether the event is fired.
void ProgressController::SetLevel(const Corvane::LevelId& level) {
  AddRegion(level);
  const int oldRegion = std::exchange(state.levelId, level).region;
  if (oldRegion != level.region) EventManager::Fire(Region_Changed(oldRegion, level.region));
}

void ProgressController::SetCurrentLocation(int region, int location, bool force) {
  if (!force && !IsLocationReady(region, location)) {
    engine::Log::Error("Can't set location, it's not ready! Region: {0}, location: {1}", region, location);
    return;
  }
  // Returns to the level reached there. A forced move to a location without a record gets -1 from
  // GetLocationLevel, which max turns into level 0.
  SetLevel({region, location, std::max(0, GetLocationLevel(region, location))});
}

// Leaves the player's position alone.
void ProgressController::OpenLocation(int region, int location) {
  AddRegion({region, location, 0});
  Owner.Save();
}

// Regions before the last count as visited whatever the location; in the last one, a location
// needs a record. With two regions and three locations in the second, (1, 2) is visited and (1, 3)
// is not.
bool ProgressController::IsLocationVisited(int region, int location) const {
  const int last = MaxRegionIndex();
  return region < last || (region == last && location < int(state.regions.back().locations.size()));
}

// The very first location is ready even without records, which lets Init place a new player.
// Otherwise the previous location must have reached its last progress level: if that is 40, level
// 39 isn't enough and 40 is. The order of the conditions matters, because TryGetPrevLocationNum
// fills in the numbers that the later ones use.
bool ProgressController::IsLocationReady(int region, int location) const {
  if ((region == 0 && location == 0) || IsLocationVisited(region, location)) return true;
  const ConfsController& confs = *ConfsController::Instance();
  int previousRegion = 0, previousLocation = 0;
  return confs.CheckLocationExists(region, location) &&
         confs.TryGetPrevLocationNum(region, location, previousRegion, previousLocation) &&
         IsLocationVisited(previousRegion, previousLocation) &&
         GetLocationLevel(previousRegion, previousLocation) >=
             confs.TryGetLocationInfo(previousRegion, previousLocation)->lastProgressLevel.level;
}

// Empty when no location follows, when the next one is already visited, or when it isn't ready.
std::optional<Corvane::LevelId> ProgressController::NewLocation() const {
  int region = 0, location = 0;
  if (!ConfsController::Instance()->TryGetNextLocationNum(state.levelId.region, state.levelId.location, region,
                                                          location) ||
      IsLocationVisited(region, location) || !IsLocationReady(region, location))
    return {};
  return Corvane::LevelId{region, location, 0};
}

// Goes upwards and overwrites earlier finds, so the last match remains.
const LocationInfo* ProgressController::GetLastNonWIPLocation() const {
  const LocationInfo* last = nullptr;
  for (int region = 0; region <= std::min(state.levelId.region, MaxRegionIndex()); ++region)
    for (int location = 0; location <= state.levelId.location; ++location)
      if (state.FindLocation(region, location) && ConfsController::Instance()->CheckLocationExists(region, location))
        last = ConfsController::Instance()->TryGetLocationInfo(region, location);
  return last;
}

// Compares with the last open location, not the one being played. If that stands at level 5 after
// a fresh win, level 5 isn't reached yet but level 4 is; with `ignoreFreshProgress`, level 5 is
// reached too.
bool ProgressController::IsLevelReached(const Corvane::LevelId& level, bool ignoreFreshProgress) const {
  const Progress::Location* last = LastLocation();
  if (!last) return false;
  return ignoreFreshProgress || !levelJustCompleted.Unlocks ? last->levelId >= level : last->levelId > level;
}

int ProgressController::GetLocationLevel(int region, int location) const {
  const Progress::Location* found = state.FindLocation(region, location);
  return found ? found->levelId.level : -1;
}
// Save fills in currentLevel, so a move made since the last save doesn't show here.
Corvane::LevelId ProgressController::GetCurrentLevelId(int region) const {
  const Progress::Region* found = state.FindRegion(region);
  return found ? found->currentLevel : Corvane::LevelId();
}
// Gives -1 both for a closed region and for one without locations, so a loop up to this index
// doesn't run.
int ProgressController::GetMaxLocationIndex(int region) const {
  const Progress::Region* found = state.FindRegion(region);
  return found ? int(found->locations.size()) - 1 : -1;
}
int ProgressController::GetCoinsFrom(int region) const {
  const Progress::Region* found = state.FindRegion(region);
  return found ? found->coins : 0;
}

// The position found is the region's index, because AddRegion appends regions in order.
int ProgressController::RegionIndex(const std::string& regionName) const {
  if (regionName.empty()) return state.levelId.region;
  auto found = std::ranges::find(state.regions, regionName, &Progress::Region::name);
  return found == state.regions.end() ? -1 : int(found - state.regions.begin());
}

// Null when the last region has no locations yet, even if earlier regions have some.
const Progress::Location* ProgressController::LastLocation() const {
  return state.regions.empty() || state.regions.back().locations.empty() ? nullptr
                                                                         : &state.regions.back().locations.back();
}
int ProgressController::OpenHotelsCount() const {
  int count = 0;
  for (const Progress::Region& region : state.regions) count += int(region.locations.size());
  return count;
}
int ProgressController::LastRegionCoinsCount() const { return state.regions.empty() ? 0 : state.regions.back().coins; }
// Levels count from 0 and a win adds 1, so the level reached equals the number won: 5 means that 0
// to 4 are done.
int ProgressController::LastHotelLevelCompletedCount() const {
  return LastLocation() ? LastLocation()->levelId.level : 0;
}
std::string ProgressController::LastLocationName() const { return LastLocation() ? LastLocation()->name : ""; }
bool ProgressController::IsLocationFromLastRegionReached(const std::string& locationName) const {
  return !state.regions.empty() &&
         std::ranges::count(state.regions.back().locations, locationName, &Progress::Location::name);
}

void ProgressController::AddCoinsTo(int coins, const BalanceFlowMessage& message, const std::string& regionName) {
  AddCoinsTo(coins, message, RegionIndex(regionName));
}

// Changes the stored coins before telling anyone. With 30 coins, a change of -50 leaves 0, while
// the event and the analytics still carry -50, the amount asked for.
void ProgressController::AddCoinsTo(int coins, const BalanceFlowMessage& message, int region) {
  Progress::Region* found = state.FindRegion(region);
  if (!found) return;
  found->coins = Changed(found->coins, coins);
  TellOfStock(Coins_CountChange{found->coins, coins, region, message.Source});
  AnalyticsController::GoldFlow({{Parameter::ResourcesAmount, coins},
                                 {Parameter::ResourcesSource, message.Source},
                                 {Parameter::ResourcesPurchaseSource, message.PurchaseSource}});
}

// For {1, 2, 5}, region 0 gets its configured locations, regions after 1 are dropped, and region 1
// keeps locations 0 to 2. Dropped records take their coins and timers with them.
void ProgressController::DebugSetLevel(const Corvane::LevelId& level) {
  engine::Log::Info("ProgressController.DebugSetLevel: {}", level.String());
  // All before the level is open, and nothing behind it.
  if (level.region < int(state.regions.size())) state.regions.resize(size_t(level.region) + 1);
  // Location records are made up to the last configured index. A region without locations gives -1
  // and so adds none.
  for (const RegionInfo& region : ConfsController::Instance()->regions)
    if (region.region < level.region) AddRegion({region.region, int(region.locations.size()) - 1, 0});
  SetLevel(level);
  if (Progress::Location* location = state.CurrentLocation()) {
    location->levelId = level;
    location->failCount = 0;
    // Later regions were cut above, so the last region is the one that the level lies in.
    state.regions.back().locations.resize(size_t(level.location) + 1);
  }
  if (OffersController* offers = OffersController::Instance()) offers->ResetSpecial();
  Owner.Save();
  ObjectivesController::Reload();
}

// Upgrades move on in the current location only, incomes in each open one.
void ProgressController::PlusTime(float hours) {
  if (!GeneralConfigs::IsCheater()) return;
  Upgrades()->PlusTime(hours);
  incomes.PlusTime(hours);
}

void ProgressController::Init() { SetCurrentLocation(0, 0); }

// The state has to be read first, since the rest works on its records. AddRegion then gives the
// last region a first location if it has none and the configuration knows one.
void ProgressController::Load(pugi::xml_node node) {
  state.Load(node);
  leftAt.Load(node);
  AddRegion({MaxRegionIndex(), 0, 0});
  // The player begins in the furthest location. One that the configuration no longer has is passed over.
  const ConfsController& confs = *ConfsController::Instance();
  // If no open location is configured any more, these stay 0 and 0, which IsLocationReady accepts.
  int region = 0, location = 0;
  for (int i = 0; i <= MaxRegionIndex(); ++i)
    for (int j = 0; j <= GetMaxLocationIndex(i); ++j)
      if (confs.TryGetLocationInfo(i, j)) region = i, location = j;
  SetCurrentLocation(region, location);
}

// Relies on Load having read `leftAt` and placed the player. A waiting chest ends the method
// early, so the move to a new location is left out then.
void ProgressController::PostLoad() {
  if (leftAt.IsUnknown()) return;  // Somebody new.
  // A chest that waits pays into the region that the player is in, so it is taken where it was earned.
  if (ChapterChestController::Instance()->IsRewardTime()) {
    if (state.FindLocation(leftAt.region, leftAt.location)) SetCurrentLocation(leftAt.region, leftAt.location);
    return;
  }
  if (const auto next = NewLocation()) SetCurrentLocation(next->region, next->location);
}

void ProgressController::Save(pugi::xml_node element) {
  // Copied before the state is written, or the file would hold the region's level from an earlier
  // save.
  if (Progress::Region* region = state.FindRegion(state.levelId.region)) region->currentLevel = state.levelId;
  state.Save(element);
}

void ProgressController::Update() {
  Upgrades()->Update();
  incomes.Update();
}

}  // namespace Corvane
