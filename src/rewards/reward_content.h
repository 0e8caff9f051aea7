#pragma once

#include <pugixml.hpp>
#include <string>
#include <utility>
#include <vector>

#include "boosters/booster_name.h"
#include "boosters/buffs/buff_name.h"
#include "engine/base/ordered_map.h"
#include "player/money/flow_message.h"

namespace Corvane {

/// A bundle of named counts: coins, crystals, boosters, tokens that make boosters, and seconds of buffs. It keeps the
/// order in which they first came.
class RewardContent {
 public:
  struct ContentName {
    static constexpr const char* Coins = "coins";
    static constexpr const char* Crystals = "crystals";
    static constexpr const char* Tokens = "tokens";
  };

  /// By lower-case name; a booster's tokens are its name followed by "tokens". Others are kept and never paid.
  engine::OrderedMap<std::string, int> content;

  int Coins() const { return Count(ContentName::Coins); }
  int Crystals() const { return Count(ContentName::Crystals); }
  int GetToken(BoosterName name) const;
  void SetToken(BoosterName name, int amount);
  /// Both together.
  void Add(const RewardContent& other);

  /// What the bundle names, in the order of the enumeration.
  std::vector<std::pair<BoosterName, int>> Boosters() const;
  std::vector<std::pair<BoosterName, int>> Tokens() const;
  std::vector<std::pair<BuffName, int>> Buffs() const;

  /// Pays everything to the player. The bundle does not change: paying it once is up to the caller.
  void ApplyReward(const FlowMessage& message) const;

  /// One child element for each count. Attributes of the element belong to whoever owns it.
  RewardContent& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;

 private:
  int Count(const std::string& key) const;
};

/// A bundle with the level at which it is given.
struct ProgressRewardInfo {
  int level = 0;
  bool active = false;
  RewardContent content;

  ProgressRewardInfo& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Corvane
