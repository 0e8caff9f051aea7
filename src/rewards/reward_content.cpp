/*
 * Keeps a reward as counts under lower-case text keys and translates them to and from the
 * enumerations. Loading accepts any name; only the typed lists and ApplyReward decide what a key
 * means. Paying hands each count to the controller in charge of it.
 */
#include "rewards/reward_content.h"

#include <optional>

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "engine/base/text.h"
#include "player/money/balance_controller.h"
#include "values/xml_utils.h"

namespace Corvane {

namespace {

// Keys come from the enumerator's own name, so Immortality is found under "immortality"; renaming
// an enumerator changes which saved or configured keys match.
template <class E>
std::string KeyOf(E value) {
  return engine::LowerCase(engine::EnumName(value));
}
std::string TokenKeyOf(BoosterName name) { return KeyOf(name) + RewardContent::ContentName::Tokens; }

/// The member that a key stands for.
template <class E, class F>
std::optional<E> Find(const std::string& key, F keyOf) {
  for (const auto& [name, value] : engine::EnumNames<E>::names)
    if (keyOf(value) == key) return value;
  return {};
}

// Walks the enumeration rather than the bundle, which gives a fixed order and leaves out unknown
// keys. Counts of zero are included.
template <class E, class F>
std::vector<std::pair<E, int>> Named(const engine::OrderedMap<std::string, int>& content, F keyOf) {
  std::vector<std::pair<E, int>> found;
  for (const auto& [name, value] : engine::EnumNames<E>::names)
    if (const int* count = content.Find(keyOf(value))) found.emplace_back(value, *count);
  return found;
}

}  // namespace

int RewardContent::Count(const std::string& key) const {
  const int* count = content.Find(key);
  return count ? *count : 0;
}

int RewardContent::GetToken(BoosterName name) const { return Count(TokenKeyOf(name)); }
void RewardContent::SetToken(BoosterName name, int amount) { content[TokenKeyOf(name)] = amount; }
void RewardContent::Add(const RewardContent& other) {
  for (const auto& [key, count] : other.content) content[key] += count;
}

std::vector<std::pair<BoosterName, int>> RewardContent::Boosters() const {
  return Named<BoosterName>(content, KeyOf<BoosterName>);
}
std::vector<std::pair<BoosterName, int>> RewardContent::Tokens() const {
  return Named<BoosterName>(content, TokenKeyOf);
}
std::vector<std::pair<BuffName, int>> RewardContent::Buffs() const { return Named<BuffName>(content, KeyOf<BuffName>); }

void RewardContent::ApplyReward(const FlowMessage& message) const {
  // The loop runs over a copy, so a payment that leads back to this bundle cannot disturb it.
  const auto bundle = content;
  for (const auto& [key, count] : bundle) {
    // Each key is paid by the first branch that matches, and one that matches none is passed over.
    if (key == ContentName::Coins)
      BalanceController::Instance()->AddCoins(count, message);
    else if (key == ContentName::Crystals)
      BalanceController::Instance()->AddCryst(count, message);
    else if (auto booster = Find<BoosterName>(key, KeyOf<BoosterName>))
      BoostersController::Instance()->AddBooster(*booster, count, message);
    else if (auto tokens = Find<BoosterName>(key, TokenKeyOf))
      BoostersController::Instance()->AddTokens(*tokens, count, message);
    else if (auto buff = Find<BuffName>(key, KeyOf<BuffName>))
      BuffController::Instance()->AddBuff(*buff, count);
  }
}

RewardContent& RewardContent::Load(pugi::xml_node node) {
  content.Clear();
  int count = 0;
  // Children whose text is not accepted as a number are skipped, and of two with the same name the
  // later count wins.
  for (pugi::xml_node child : node.children())
    if (PlainTextToInt(child.child_value(), count)) content[engine::LowerCase(child.name())] = count;
  return *this;
}

void RewardContent::Save(pugi::xml_node element) const {
  for (const auto& [key, count] : content) XmlUtils::SaveToNewChild(element, key.c_str(), count);
}

ProgressRewardInfo& ProgressRewardInfo::Load(pugi::xml_node node) {
  level = XmlUtils::GetAttrValue(node, "level", 0);
  // Without the attribute, active keeps the value it had before loading, whereas level falls back
  // to 0.
  active = XmlUtils::GetAttrValue(node, "active", active);
  content.Load(node);
  return *this;
}

void ProgressRewardInfo::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "level", level);
  XmlUtils::AddAttrValue(element, "active", active);
  content.Save(element);
}

}  // namespace Corvane
