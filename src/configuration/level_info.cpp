/*
 * Fills a level's description from its XML node and works out which score goal applies.
 * LevelInfo::Load reads the attributes first, then hands the score child to IScores::Load and
 * takes the limits itself. Type and Goal store no answer: both search the same table through
 * GoalOf, so the kind and the number they give belong together.
 */
#include "configuration/level_info.h"

#include "engine/base/format.h"
#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::GetAttrValue;
using XmlUtils::GetDirectNode;

namespace {

using Scores = LevelInfo::IScores;

struct ScoreGoal {
  ObjectiveType type;
  int Scores::* value;
};
// The order is the priority: with goldGoal 0, likesGoal 30 and keyGoal 2, Type gives Likes and
// Goal gives 30.
constexpr ScoreGoal Goals[] = {{ObjectiveType::Gold, &Scores::goldGoal},
                               {ObjectiveType::Likes, &Scores::likesGoal},
                               {ObjectiveType::Smile, &Scores::smilesGoal},
                               {ObjectiveType::Key, &Scores::keyGoal},
                               {ObjectiveType::MatchKey, &Scores::matchKeyGoal}};

const ScoreGoal& GoalOf(const Scores& scores) {
  for (const ScoreGoal& goal : Goals)
    if (scores.*goal.value > 0) return goal;
  // With no goal above zero the last row stands in, so Type gives MatchKey and Goal gives
  // matchKeyGoal, which is then zero or less.
  return *std::rbegin(Goals);
}

}  // namespace

ObjectiveType LevelInfo::IScores::Type() const { return GoalOf(*this).type; }
int LevelInfo::IScores::Goal() const { return this->*GoalOf(*this).value; }
std::string LevelInfo::IScores::ToString() const { return engine::Format("Goal: {0};", goldGoal); }

LevelInfo::IScores& LevelInfo::IScores::Load(pugi::xml_node node) {
  goldGoal = GetDirectNode(node, "gold", 0);
  likesGoal = GetDirectNode(node, "likes", 0);
  smilesGoal = GetDirectNode(node, "smiles", 0);
  keyGoal = GetDirectNode(node, "keys", 0);
  matchKeyGoal = GetDirectNode(node, "match_keys", 0);
  return *this;
}

std::string LevelInfo::ICustomObjective::ToString() const {
  return engine::Format("EventName: {0}, Count: {1}", eventName, count);
}

void LevelInfo::DebugSetStoryAndHard(bool story, bool hard) {
  isStory = story;
  isHard = hard;
}

std::string LevelInfo::ToString() const {
  return engine::Format(
      "Scene: {0}\nScores: {1}\nTime: {2}\nGuests: {3}\nCustom: {4}\nNoExpire: {5}, NoTrash: {6}, NoBanished: {7}\n"
      "Director: {8}",
      sceneName, scores.ToString(), timeLimit, guests, custom.ToString(), noExpire, noTrash, noBanished, directorName);
}

LevelInfo& LevelInfo::Load(pugi::xml_node node) {
  // The scene and the director pass their present value as the fallback, whereas the four texts
  // below them pass an empty one.
  sceneName = GetAttrValue(node, "scene_name", sceneName);
  directorName = GetAttrValue(node, "director_name", directorName);
  introScene = GetAttrValue(node, "intro", "");
  outroScene = GetAttrValue(node, "outro", "");
  menuTutor = GetAttrValue(node, "menu_tutor", "");
  menuTutorOnce = GetAttrValue(node, "menu_tutor_once", "");
  isStory = XmlUtils::HasAttrValue(node, "is_story");
  isHard = XmlUtils::HasAttrValue(node, "is_hard");
  isGentle = XmlUtils::HasAttrValue(node, "is_gentle");
  scores.Load(node.child("score"));
  timeLimit = GetDirectNode(node, "time_limit", 0);
  guests = GetDirectNode(node, "guests", 0);
  const pugi::xml_node limits = node.child("limits");
  custom.eventName = GetDirectNode(limits.child("custom"), "event", "");
  custom.count = GetDirectNode(limits.child("custom"), "count", 0);
  // The element's presence alone sets the flag, whatever it contains. pugixml gives an empty node
  // where limits or its child is missing, which leaves the flag false.
  noExpire = !limits.child("no_expire").empty();
  noTrash = !limits.child("no_trash").empty();
  noBanished = !limits.child("no_banished").empty();
  return *this;
}

}  // namespace Corvane
