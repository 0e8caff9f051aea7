/*
 * Works out where a level stands among its location's chapters, and reads and writes level ids as
 * XML or text. `String`, `Chapter` and `ChapterLevel` share one lookup, which consults
 * `ConfsHolder::Current()` on each call, so their answers follow whichever configuration is
 * current.
 */
#include "configuration/level_id.h"

#include "configuration/confs_holder.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "values/xml_utils.h"

namespace Corvane {

namespace {

/// Where a level stands among its location's chapters.
struct Place {
  int chapter = 0;
  int level = 0;
  /// The level's place in the location's list, once the last chapter's repetitions are folded back.
  int shown = 0;
};

// With chapters of six and four levels, level 7 is {1, 1, 7}. Level 11 is past both: (11 - 10) % 4
// = 1 in the last chapter, shown as 10 - 4 + 1 = 7.
Place Find(const LevelId& id) {
  const ConfsHolder* confs = ConfsHolder::Current();
  const LocationInfo* location = confs ? confs->FindLocationInfo(id) : nullptr;
  // Without a configuration or such a location, or below 0, the number is shown as it is.
  if (!location || id.level < 0) return {0, 0, id.level};
  int first = 0;
  for (const ChapterInfo& chapter : location->chapters) {
    const int count = int(chapter.levels.size());
    if (id.level < first + count) return {int(&chapter - location->chapters.data()), id.level - first, id.level};
    first += count;
  }
  if (location->chapters.empty()) return {0, 0, id.level};
  const int last = int(location->chapters.size()) - 1, count = int(location->chapters.back().levels.size());
  // An empty last chapter would otherwise mean a division by zero.
  const int level = count > 0 ? (id.level - first) % count : 0;
  return {last, level, first - count + level};
}

}  // namespace

std::string LevelId::String() const { return engine::Format("{0}-{1}-{2:D3}", region, location, Find(*this).shown); }
int LevelId::Chapter() const { return Find(*this).chapter; }
int LevelId::ChapterLevel() const { return Find(*this).level; }

int LevelId::RegionLocation() const {
  const ConfsHolder* confs = ConfsHolder::Current();
  if (!confs || !confs->FindRegionInfo(*this)) return location;
  // With three locations in region 0, location 5 of region 1 becomes 5 - 3 = 2. The check above
  // keeps `region` within the list that the loop reads.
  int before = 0;
  for (int i = 0; i < region; ++i) before += int(confs->regions[size_t(i)].locations.size());
  return location - before;
}

std::string LevelId::ToString() const {
  return engine::Format("Region - {0} Location - {1}, Chapter - {2}, level - {3}, ChapterLevel - {4}", region, location,
                        Chapter(), level, ChapterLevel());
}

void LevelId::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "region", region);
  XmlUtils::AddAttrValue(element, "location", location);
  // The level is saved unfolded, so progress through the repetitions is not lost.
  XmlUtils::AddAttrValue(element, "level", level);
}

LevelId LevelId::Load(pugi::xml_node node) {
  region = XmlUtils::GetAttrValue(node, "region", 0);
  location = XmlUtils::GetAttrValue(node, "location", 0);
  level = XmlUtils::GetAttrValue(node, "level", 0);
  return *this;
}

void LevelId::LoadFromString(std::string_view text) {
  std::vector<std::string_view> parts = engine::Split(text, '-');
  if (parts.size() != 3) engine::Log::Error("Load from string failed! Incorrect string format");
  // A text such as "0-1" gets an empty third part, which keeps the index below in range. Parts
  // after the third are ignored.
  parts.resize(std::max<size_t>(parts.size(), 3));
  if (!PlainTextToInt(parts[0], region)) engine::Log::Error("Failed to parse region string!");
  if (!PlainTextToInt(parts[1], location)) engine::Log::Error("Failed to parse location string!");
  if (!PlainTextToInt(parts[2], level)) engine::Log::Error("Failed to parse level string");
}

}  // namespace Corvane
