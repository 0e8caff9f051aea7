/*
 * Builds regions, locations and chapters from XML, with LoadNodeList making the children at each
 * step down. A location also joins the levels of its chapters into one list and notes where the
 * first cycled chapter begins in it. A region hands its own index and the location's to each
 * location it constructs.
 */
#include "configuration/location_info.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::GetAttrValue;
using XmlUtils::LoadNodeList;

ChapterInfo& ChapterInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  isCycled = GetAttrValue(node, "cycled", false);
  levels = LoadNodeList(node.child("levels"), "level", [](int) { return std::make_shared<LevelInfo>(); });
  rewards = LoadNodeList<ProgressRewardInfo>(node.child("rewards"), "reward");
  return *this;
}

LocationInfo& LocationInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  exchangeRate = GetAttrValue(node, "exchange_rate", exchangeRate);
  wip = GetAttrValue(node, "wip", false);
  coinsIncome = GetAttrValue(node, "coins_income", coinsIncome);

  chapters = LoadNodeList<ChapterInfo>(node.child("chapters"), "chapter");
  bool cycled = false;
  for (const ChapterInfo& chapter : chapters) {
    // Must run before this chapter's levels are appended: after chapters of 10 and 5 levels, a
    // cycled third one gives 15, the index of its first level.
    if (chapter.isCycled && !cycled) lastProgressLevel.level = int(levels.size());
    cycled = cycled || chapter.isCycled;
    // Copies shared pointers, so the chapter and the location refer to the same LevelInfo objects.
    levels.insert(levels.end(), chapter.levels.begin(), chapter.levels.end());
  }
  if (!cycled) {
    // One past the last index, since no level starts a cycle.
    lastProgressLevel.level = int(levels.size());
    engine::Log::Error("{} location has no cycled chapters. Fix it!", name);
  }

  winStreakConfigs = LoadNodeList<WinStreakConfig>(node.child("win_streak"), "streak_config");
  int level = 0;
  for (std::string_view text : engine::Split(node.attribute("rate_us_levels").value(), ','))
    if (PlainTextToInt(text, level)) rateUsLevels.push_back(level);
  return *this;
}

RegionInfo& RegionInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  locations = LoadNodeList(node, "location", [this](int location) { return LocationInfo(region, location); });
  return *this;
}

}  // namespace Corvane
