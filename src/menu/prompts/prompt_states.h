#pragma once

#include <pugixml.hpp>
#include <string>

namespace Corvane {

/// What is saved of the request to rate the game.
struct RateUsState {
  bool isRater = false;
  bool isUpdated = false;
  bool isOfferedOnLevel = false;
  std::string lastVersion;

  RateUsState& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

/// What is saved of the request to vote for the game.
struct VoteUsState {
  bool isVoter = false;
  bool isUpdated = false;
  bool isOfferedOnLevel = false;
  int levelsPlayedSinceVoteOffered = 15;
  std::string lastVersion;

  VoteUsState& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Corvane
