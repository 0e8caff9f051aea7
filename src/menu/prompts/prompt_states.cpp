/*
 * Keeps the state of both prompts as XML attributes, with a default for each value that is not
 * found. Load and Save must use the same name for a value, or it is lost between sessions. The two
 * states share no attribute name.
 */
#include "menu/prompts/prompt_states.h"

#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::AddAttrValue;
using XmlUtils::GetAttrValue;

RateUsState& RateUsState::Load(pugi::xml_node node) {
  isRater = GetAttrValue(node, "rater", false);
  isUpdated = GetAttrValue(node, "version_updated", false);
  isOfferedOnLevel = GetAttrValue(node, "offered", false);
  lastVersion = GetAttrValue(node, "version", "");
  return *this;
}

void RateUsState::Save(pugi::xml_node element) const {
  AddAttrValue(element, "rater", isRater);
  AddAttrValue(element, "version_updated", isUpdated);
  AddAttrValue(element, "offered", isOfferedOnLevel);
  AddAttrValue(element, "version", lastVersion);
}

VoteUsState& VoteUsState::Load(pugi::xml_node node) {
  isVoter = GetAttrValue(node, "voter", false);
  isUpdated = GetAttrValue(node, "vote_version_updated", false);
  isOfferedOnLevel = GetAttrValue(node, "vote_offered_on_level", false);
  // Despite the attribute's name this counts levels won since the last offer. The default of 15
  // just meets the minimum in VoteUsController, so a new player need not win 15 levels first.
  levelsPlayedSinceVoteOffered = GetAttrValue(node, "level_vote_was_offered", 15);
  lastVersion = GetAttrValue(node, "vote_version", "");
  return *this;
}

void VoteUsState::Save(pugi::xml_node element) const {
  AddAttrValue(element, "voter", isVoter);
  AddAttrValue(element, "vote_version_updated", isUpdated);
  AddAttrValue(element, "vote_offered_on_level", isOfferedOnLevel);
  AddAttrValue(element, "level_vote_was_offered", levelsPlayedSinceVoteOffered);
  AddAttrValue(element, "vote_version", lastVersion);
}

}  // namespace Corvane
