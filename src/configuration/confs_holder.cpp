/*
 * Reads the whole configuration once and then answers lookups in it by index, name or level id.
 * The default constructor loads the document and hands its root to the other constructor, which
 * fills one member from each section and then makes the object the current one. `LevelId` reaches
 * that object through `Current()` to work out chapters, so some lookups here go through `LevelId`
 * and come back to the shared pointer. Lookups return pointers into the lists held here, so these
 * last no longer than the holder and the lists must not be resized meanwhile.
 */
#include "configuration/confs_holder.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "configuration/confs_check.h"
#include "engine/base/log.h"
#include "engine/describe/assets.h"
#include "values/game_answers.h"
#include "values/xml_utils.h"

namespace Corvane {

namespace {

constexpr const char* ResourcePath = "Configs/Confs";

template <class T>
engine::OrderedMap<std::string, T> LoadInfos(pugi::xml_node node, const char* name) {
  return XmlUtils::LoadNodeDict(node, name, [](const std::string&) { return T(); });
}

// The sign is tested first because a negative index would turn into a huge `size_t`. In a list of
// three, 0 to 2 give an element, while -1 and 3 give null.
template <class T>
const T* At(const std::vector<T>& list, int index) {
  return index >= 0 && index < int(list.size()) ? &list[size_t(index)] : nullptr;
}

std::unique_ptr<pugi::xml_document> LoadAssetsDefs() {
  auto* resource = engine::Assets::Get().Load<engine::TextAsset>(ResourcePath);
  if (!resource) engine::Log::Error("there is no {}", ResourcePath);
  auto document = std::make_unique<pugi::xml_document>();
  // The order of the two conditions matters: without a resource its text is not touched, and both
  // failures end in the same exception.
  if (!resource || !ReadConfs(resource->text, ResourcePath, *document))
    throw std::runtime_error("ConfsHolder. Can't load assets defs!");
  return document;
}

}  // namespace

ConfsHolder* ConfsHolder::current = nullptr;

// Nodes are only handles into their document. The temporary document lives until the delegated
// constructor returns, so that constructor must copy what it needs and keep no node.
ConfsHolder::ConfsHolder() : ConfsHolder(LoadAssetsDefs()->child("root")) {}

ConfsHolder::ConfsHolder(pugi::xml_node root) {
  regions = XmlUtils::LoadNodeList(root.child("progress"), "region", [](int region) { return RegionInfo(region); });
  boosters = LoadInfos<BoosterInfo>(root.child("boosters"), "booster");
  siblingOrders = LoadInfos<SiblingOrderInfo>(root.child("sibling_orders"), "sibling_order");
  locks = LoadInfos<LocksInfo>(root.child("locks"), "lock");
  holidays = LoadInfos<HolidayInfo>(root.child("holidays"), "holiday");
  dailyBonus.Load(root.child("daily_bonus"));
  secondChance = SecondChanceConfigsParser::Parse(root.child("second_chance"));
  // Without this section the comments keep their defaults and their loader is not called.
  if (pugi::xml_node comments = root.child("character_comments")) characterComments.Load(comments);
  playerReturn.Load(root.child("player_return"));
  // Set last, so that `Current()` gives the former configuration, or null, while the sections are
  // being read, and an exception on the way leaves it unchanged.
  current = this;
}

ConfsHolder::~ConfsHolder() {
  // A holder made later may have taken the place already, and destroying an older one must not
  // clear it.
  if (current == this) current = nullptr;
}

const RegionInfo* ConfsHolder::TryGetRegionByIndex(int index) const { return At(regions, index); }

const RegionInfo* ConfsHolder::GetRegionByName(const std::string& name) const {
  // Of several regions with one name, the first is found.
  auto found = std::ranges::find(regions, name, &RegionInfo::name);
  return found == regions.end() ? nullptr : &*found;
}

const LocationInfo* ConfsHolder::TryGetLocationInfo(int region, int location) const {
  const RegionInfo* found = TryGetRegionByIndex(region);
  return found ? At(found->locations, location) : nullptr;
}

// Compares addresses, not contents: a copy of a location gives `Unknown`. The location's index is
// its distance from the start of the region's list.
LevelId ConfsHolder::GetLocationFirstLevel(const LocationInfo& location) const {
  for (const RegionInfo& region : regions)
    for (const LocationInfo& one : region.locations)
      if (&one == &location) return {region.region, int(&one - region.locations.data()), 0};
  return LevelId::Unknown;
}

const ChapterInfo* ConfsHolder::FindChapterInfo(const LevelId& id) const {
  // `Chapter()` asks `Current()`, so the chapter fits this object's location only while this
  // object is the current one.
  return FindChapterInfo(FindLocationInfo(id), id.Chapter());
}

const ChapterInfo* ConfsHolder::FindChapterInfo(const LocationInfo* location, int chapter) const {
  return location ? At(location->chapters, chapter) : nullptr;
}

LevelInfo* ConfsHolder::FindLevelInfo(const LevelId& id) const {
  const LocationInfo* location = FindLocationInfo(id);
  if (!location || id.level < 0) return nullptr;
  const auto* level = At(location->levels, id.level);
  // With ten levels in chapters of six and four, level 11 is past the list; its `ChapterLevel()`
  // is (11 - 10) % 4 = 1, the second level of the last chapter. An empty last chapter gives null.
  if (!level && !location->chapters.empty()) level = At(location->chapters.back().levels, id.ChapterLevel());
  return level ? level->get() : nullptr;
}

bool ConfsHolder::CheckLocationExists(int region, int location) const {
  const LocationInfo* found = TryGetLocationInfo(region, location);
  return found && !found->wip;
}

// Both results are written even when the answer is false. If region 0 has three locations, (0, 2)
// tries (0, 3) and then (1, 0). A next location still in work also sends the search on to the next
// region.
bool ConfsHolder::TryGetNextLocationNum(int region, int location, int& nextRegion, int& nextLocation) const {
  nextRegion = region;
  nextLocation = location + 1;
  if (CheckLocationExists(nextRegion, nextLocation)) return true;
  nextRegion = region + 1;
  nextLocation = 0;
  return CheckLocationExists(nextRegion, nextLocation);
}

bool ConfsHolder::TryGetPrevLocationNum(int region, int location, int& previousRegion, int& previousLocation) const {
  previousRegion = region;
  previousLocation = location - 1;
  if (CheckLocationExists(previousRegion, previousLocation)) return true;
  previousRegion = region - 1;
  const RegionInfo* previous = TryGetRegionByIndex(previousRegion);
  // Region 0 ends here, as its predecessor would be -1.
  if (!previous) return false;
  // One at its end that is not yet to be played keeps nobody from going on.
  previousLocation = int(previous->locations.size()) - 1;
  while (previousLocation > 0 && !CheckLocationExists(previousRegion, previousLocation)) --previousLocation;
  // A region without locations leaves -1 here, which gives false.
  return previousLocation >= 0;
}

LevelId ConfsHolder::GetMaxProgress() const {
  // Calling `back()` on an empty vector is undefined, so both lists are checked first.
  if (regions.empty() || regions.back().locations.empty()) return LevelId::Unknown;
  return regions.back().locations.back().lastProgressLevel;
}

const BoosterInfo& ConfsHolder::GetBoosterInfo(BoosterName name) const {
  // Static because a reference to it is returned. A booster that is not listed thus has the
  // default price of 500 and packs of 5.
  static const BoosterInfo usual;
  const BoosterInfo* found = boosters.Find(engine::EnumName(name));
  return found ? *found : usual;
}

bool ConfsHolder::IsLocked(const std::string& lockName, bool ignoreFreshProgress) const {
  const LocksInfo* lock = locks.Find(lockName);
  return lock && !GameAnswers::Get().isLevelReached(lock->level, ignoreFreshProgress);
}

bool ConfsHolder::IsOnRateUsLevel() const {
  const LevelId id = GameAnswers::Get().currentLevel();
  const LocationInfo* location = FindLocationInfo(id);
  // The list holds level numbers within the location, so only `id.level` is compared.
  return location && std::ranges::count(location->rateUsLevels, id.level);
}

}  // namespace Corvane
