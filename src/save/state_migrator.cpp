/*
 * Lifts a save document to the current version by walking a table whose index is the version a
 * step starts from. A step may reshape the XML, restore purchases and add a fixed gift, in that
 * order. What the player is owed gathers in one Compensation across the steps and is written into
 * the document once, after the last of them. The steps work on the document in place and build on
 * each other's results, so their order matters. An exception from a step ends the whole run with
 * null.
 */
#include "save/state_migrator.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "configuration/confs_holder.h"
#include "configuration/general_configs.h"
#include "engine/base/log.h"
#include "engine/system/application.h"
#include "menu/prompts/prompt_states.h"
#include "streak/win_streak_state.h"
#include "values/game_answers.h"
#include "values/xml_utils.h"

namespace Corvane {

using engine::Log;
using XmlUtils::AddAttrValue;
using XmlUtils::GetAttrValue;
using Compensation = StateMigrator::Compensation;

namespace {

/// The booster "SuperStaff" was once called so.
constexpr std::string_view OldStaffName = "SuperBellboy";

// Replaces the old name wherever it occurs, also inside a longer one. The loop ends because the
// new name does not contain the old one.
std::string Renamed(std::string name) {
  for (size_t at; (at = name.find(OldStaffName)) != name.npos;) name.replace(at, OldStaffName.size(), "SuperStaff");
  return name;
}

// Sums are made in 64 bits and cut to the range of int here, so 2147483647 plus 10 stays
// 2147483647 instead of overflowing.
int Limited(int64_t amount) {
  return int(std::clamp<int64_t>(amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

void Owe(Compensation& compensation, const std::string& name, int64_t amount) {
  compensation[name] = Limited(compensation[name] + amount);
}

/// The first element of that name, wherever it stands.
pugi::xml_node Anywhere(const pugi::xml_document& document, std::string_view name) {
  // Gives a null node when there is none, which callers test before they go on.
  return document.find_node([&](pugi::xml_node node) { return node.name() == name; });
}

// The locations stand in document order, and Migrator_6_To_7 takes the last one as the furthest
// reached.
std::vector<pugi::xml_node> Locations(const pugi::xml_document& document) {
  std::vector<pugi::xml_node> locations;
  for (pugi::xml_node progress : document.child("root").children("progress"))
    for (pugi::xml_node region : progress.children("region"))
      for (pugi::xml_node location : region.children("location")) locations.push_back(location);
  return locations;
}

// Turns the old progress into coins, crystals and boosters. Three purchases owe 30 crystals; an
// inner level of 30 owes 600 coins, three SuperStaff and five Rocket. The table's fixed gift comes
// on top.
void Migrator_0_To_1(pugi::xml_document& document, Compensation& compensation) {
  pugi::xml_node root = document.child("root");
  const int coins = GetAttrValue(root.child("balance"), "coins", 0);
  // Appended behind an old progress element, so that a lookup by name still finds the old one
  // first, both for the inner level and for the removal at the end.
  pugi::xml_node region = root.append_child("progress").append_child("region");
  AddAttrValue(region, "name", "Italy");
  AddAttrValue(region, "coins", coins);

  const int64_t purchases = GetAttrValue(root.child("purchases"), "count", 0);
  if (purchases > 0) Owe(compensation, "crystals", 10 * purchases);
  const int64_t level = GetAttrValue(root.child("progress"), "inner_level", 0);
  if (level > 0) Owe(compensation, "coins", 20 * level);
  if (level >= 30) {
    // Plain assignment is enough: this is the first step of the table, and nothing has been owed
    // under these two names yet.
    compensation["SuperStaff"] = 3;
    compensation["Rocket"] = 5;
  }
  root.remove_child("progress");
}

// Progress is dropped, but the purchases element stays, because RestorePurchases reads it right
// after this step.
void Migrator_1_To_2(pugi::xml_document& document, Compensation&) { document.child("root").remove_child("progress"); }

void Migrator_2_To_3(pugi::xml_document& document, Compensation&) {
  // The purchases are left out of this list for the same reason as in the step before: the table
  // restores them next.
  for (const char* name : {"progress", "balance", "lives", "chapter_chest"}) document.child("root").remove_child(name);
}

// Copies inner_level into level, for each location and for the progress element itself. An
// existing level is overwritten whatever it held, and a missing inner_level counts as 0.
void Migrator_5_To_6(pugi::xml_document& document, Compensation&) {
  auto progressed = Locations(document);
  if (pugi::xml_node progress = document.child("root").child("progress")) progressed.push_back(progress);
  for (pugi::xml_node node : progressed) {
    const int level = GetAttrValue(node, "inner_level", 0);
    if (!XmlUtils::TryChangeAttr<std::string>(node, "level", [&](auto) { return ValueToText(level); }))
      AddAttrValue(node, "level", level);
  }
}

/// Boosters for the way already made.
void Migrator_6_To_7(pugi::xml_document& document, Compensation& compensation) {
  const auto locations = Locations(document);
  LevelId reached;
  if (!locations.empty()) {
    // Only location and level are read; the region keeps the default of LevelId.
    reached.location = GetAttrValue(locations.back(), "location", 0);
    reached.level = GetAttrValue(locations.back(), "level", 0);
  }
  Log::Info("{}", reached.String());

  // The thresholds add up: LevelId(0, 0, 28) gets three SuperStaff and also three SuperStation.
  // The ten crystals go only to those who have not reached the first threshold.
  if (reached >= LevelId(0, 0, 6)) Owe(compensation, "SuperStaff", 3);
  if (reached >= LevelId(0, 0, 28)) Owe(compensation, "SuperStation", 3);
  if (reached >= LevelId(0, 1, 6)) Owe(compensation, "DoubleIncome", 3);
  if (reached < LevelId(0, 0, 6)) Owe(compensation, "crystals", 10);

  pugi::xml_node root = document.child("root");
  // Entries already in the save take the new name too. GetCompensation matches by name, so an old
  // entry would otherwise stand beside a new SuperStaff entry instead of being added to.
  for (const auto& [list, entry] : {std::pair("boosters", "booster"), std::pair("compensations", "compensation")})
    for (pugi::xml_node node : root.child(list).children(entry))
      XmlUtils::TryChangeAttr<std::string>(
          node, "name", [](const auto& name) { return name == OldStaffName ? Renamed(name) : name; });
}

// The name is about to become an XML element name, so only plain Latin letters pass. One with a
// digit or a space leaves its booster as it was.
bool IsElementName(std::string_view name) {
  return !name.empty() && std::ranges::all_of(name, [](char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
  });
}

/// A reward's boosters become elements of their own name.
void Migrator_8_To_9(pugi::xml_document& document, Compensation&) {
  // Gathered in full before the loop below inserts and removes elements.
  std::vector<pugi::xml_node> boosters;
  for (const pugi::xpath_node& found : document.select_nodes("//booster")) boosters.push_back(found.node());
  for (pugi::xml_node booster : boosters) {
    const std::string name = Renamed(GetAttrValue(booster, "name", ""));
    const bool ofReward = std::string_view(booster.parent().name()).find("reward") != std::string_view::npos;
    const auto attributes = std::distance(booster.attributes_begin(), booster.attributes_end());
    // Exactly two attributes, one of them a value and the other a usable name, means that no
    // further attribute is lost in the change. A booster named Rocket with value 2 becomes an
    // element Rocket with the text 2.
    if (!ofReward || attributes != 2 || !XmlUtils::HasAttrValue(booster, "value") || !IsElementName(name)) continue;
    // Inserted before the booster, which is then removed, so the order among the reward's children
    // stays the same.
    pugi::xml_node element = booster.parent().insert_child_before(name.c_str(), booster);
    element.text().set(GetAttrValue(booster, "value", 0));
    booster.parent().remove_child(booster);
  }
}

// The element is read and written back through RateUsState, with two of its flags set anew. A save
// without it is left alone.
void Migrator_9_To_10(pugi::xml_document& document, Compensation&) {
  pugi::xml_node node = Anywhere(document, "rate_us");
  if (!node) return;
  RateUsState state;
  state.Load(node);
  state.isUpdated = true;
  state.isOfferedOnLevel = false;
  state.Save(node);
}

// Each pair holds the level where a streak began and the number which stands for it now, here one
// higher in each case.
constexpr std::pair<LevelId, LevelId> Renumbered[] = {{{0, 0, 25}, {0, 0, 26}},
                                                      {{0, 1, 16}, {0, 1, 17}},
                                                      {{0, 1, 53}, {0, 1, 54}},
                                                      {{0, 2, 12}, {0, 2, 13}},
                                                      {{0, 3, 21}, {0, 3, 22}}};

/// The streak's configuration now, by the level where it began; null when it cannot go on.
std::shared_ptr<WinStreakConfig> StreakNow(LevelId& start, const LevelId& current) {
  auto renumbered = std::ranges::find(Renumbered, start, &std::pair<LevelId, LevelId>::first);
  if (renumbered != std::end(Renumbered)) {
    // A streak from {0, 0, 25} now begins at {0, 0, 26}. A player still at 25 would stand before
    // its beginning, so it ends; one at 30 keeps it with the new start.
    if (current < renumbered->second) return nullptr;
    start = renumbered->second;
  }
  // The new start must also be found in the configuration. Without a loaded configuration, a known
  // location or a streak that begins at exactly this level, the answer is null. A start that is
  // not in the table is checked in the same way.
  const ConfsHolder* confs = ConfsHolder::Current();
  const LocationInfo* location = confs ? confs->FindLocationInfo(start) : nullptr;
  if (!location) return nullptr;
  auto config = std::ranges::find(location->winStreakConfigs, start.level, &WinStreakConfig::startLevel);
  // A copy of its own, so the state does not point into the location's list.
  return config == location->winStreakConfigs.end() ? nullptr : std::make_shared<WinStreakConfig>(*config);
}

/// The win streak follows the levels' new numbers.
void Migrator_10_To_11(pugi::xml_document& document, Compensation&) {
  pugi::xml_node node = Anywhere(document, "win_streak"), progress = Anywhere(document, "progress");
  if (!node || !progress) return;
  WinStreakState state;
  state.Load(node);
  // With no known start there is no streak to move, and the element stays untouched.
  if (state.streakStartLevel.IsUnknown()) return;
  // StreakNow may change the start through its reference, so a streak that goes on is saved with
  // the new number.
  if (auto config = StreakNow(state.streakStartLevel, LevelId::LoadStatic(progress))) {
    state.activeStreakConfig = config;
  } else {
    // Start, date and progress are cleared together with the state, so nothing of the ended streak
    // is left to be taken up again.
    state.currentStreakState = StreakState::Inactive;
    state.streakStartLevel = LevelId::Unknown;
    state.streakStartDate = engine::EarliestDate<engine::UtcTime>;
    state.levelInProgress = false;
  }
  // Emptied first, so that no old attribute or child stays beside what Save writes.
  node.remove_attributes();
  node.remove_children();
  state.Save(node);
}

/// The switch for push messages moves from the analytics to the notifications.
void Migrator_12_To_13(pugi::xml_document& document, Compensation&) {
  pugi::xml_node analytics = Anywhere(document, "analytics"), notification = Anywhere(document, "notification");
  // Checked before the notification element is made, so a save without the switch does not get an
  // empty one.
  if (!XmlUtils::HasAttrValue(analytics, "enable_push")) return;
  if (!notification) notification = document.child("root").append_child("notification");
  AddAttrValue(notification, "enable_push", GetAttrValue(analytics, "enable_push", true));
  // Removed only after it has been copied, so the setting is neither lost nor kept in two places.
  analytics.remove_attribute("enable_push");
}

/// The request to vote gets a state of its own.
void Migrator_15_To_16(pugi::xml_document& document, Compensation&) {
  pugi::xml_node node = Anywhere(document, "rate_us");
  if (!node) return;
  VoteUsState vote;
  // The last version is taken over from rate_us, which itself stays as it is. When it is empty and
  // the application's version starts with 1.8.4, a text that is no version number takes its place.
  vote.lastVersion = RateUsState().Load(node).lastVersion;
  if (vote.lastVersion.empty() && engine::Application::Get().Version().starts_with("1.8.4"))
    vote.lastVersion = "some old version";
  XmlUtils::SaveToNewChild(document.child("root"), "vote_us", vote);
}

// One row of the table. Each part may be absent, and an empty row merely holds the place of a
// version that needs no change, since the index of a row is its version.
struct Migration {
  void (*migrator)(pugi::xml_document&, Compensation&) = nullptr;
  Compensation compensation{};
  bool restorePurchases = false;
};

/// The first one leads from version 0 to 1, and so on.
const Migration Migrators[] = {{Migrator_0_To_1, {{"coins", 1000}, {"crystals", 10}}},
                               {Migrator_1_To_2, {{"crystals", 50}, {"SuperStaff", 2}}, true},
                               {Migrator_2_To_3, {{"crystals", 20}}, true},
                               {nullptr, {{"coins", 20000}, {"crystals", 50}}},
                               {nullptr, {{"crystals", 5}, {"Rocket", 1}, {"immortal", 30}}},
                               {Migrator_5_To_6, {{"crystals", 5}, {"Rocket", 2}, {"immortal", 30}}},
                               {Migrator_6_To_7},
                               {nullptr, {{"immortal", 30}}},
                               {Migrator_8_To_9},
                               {Migrator_9_To_10},
                               {Migrator_10_To_11},
                               {},
                               {Migrator_12_To_13},
                               {},
                               {nullptr, {{"immortal", 30}, {"crystals", 5}}},
                               {Migrator_15_To_16},
                               {}};
// The 17 rows lead to version 17. Whoever raises StateVersion must add a row at the end, even an
// empty one; removing or inserting a row elsewhere would shift the versions of those behind it.
static_assert(std::size(Migrators) == GeneralConfigs::StateVersion);

}  // namespace

XmlDocument StateMigrator::Migrate(XmlDocument document) {
  if (!document) return nullptr;
  try {
    pugi::xml_node root = document->child("root");
    if (!root) throw std::invalid_argument("the document has no root");
    Compensation compensation;
    // A save of version 14 runs rows 14, 15 and 16: it is owed 30 minutes of immortality and 5
    // crystals, gets its vote_us state and ends at 17.
    for (size_t version = size_t(GetStateVersion(document)); version < std::size(Migrators); ++version) {
      const Migration& migration = Migrators[version];
      if (migration.migrator) migration.migrator(*document, compensation);
      // After the migrator, so that purchases are restored into a document whose old balance is
      // already gone.
      if (migration.restorePurchases) RestorePurchases(*document, compensation);
      for (const auto& [name, amount] : migration.compensation) Owe(compensation, name, amount);
    }
    // Written only now, when all the steps have added their share, and before the caller gets the
    // document.
    GetCompensation(*document, compensation);
    XmlUtils::TryChangeAttr<std::string>(root, "version", [](auto) { return ValueToText(std::size(Migrators)); });
    return document;
  } catch (const std::exception& exception) {
    Log::Error("StateMigrator.SafeMigrate() mirgation error: {0}", exception.what());
    Log::Exception(exception);
    return nullptr;
  }
}

int StateMigrator::GetStateVersion(const XmlDocument& document) {
  if (!document || !document->child("root")) return std::numeric_limits<int>::max();
  // With a damaged version the loop in Migrate starts at the table's end, so no step runs and no
  // gift is added on a guess.
  return XmlUtils::VersionOf(*document).value_or(GeneralConfigs::StateVersion);
}

// Compares how often a product was bought with how often it was compensated. A count of 5 with 2
// compensated leaves 3, so a payout of 1.5 hours of immortality is rounded up to 2, becomes 120
// minutes and owes 360.
void StateMigrator::RestorePurchases(pugi::xml_document& document, Compensation& compensation) {
  const std::vector<Product> products = GameAnswers::Get().products();
  for (pugi::xml_node purchase : document.child("root").child("purchases").children("purchase")) {
    const auto product = std::ranges::find(products, GetAttrValue(purchase, "name", ""), &Product::id);
    const int64_t count = GetAttrValue(purchase, "count", 0);
    const int64_t missing = count - GetAttrValue(purchase, "compensated", 0);
    // A product that is no longer known is skipped without being marked, so its purchases remain
    // open for a later restore.
    if (product == products.end() || missing < 1) continue;
    for (const ProductPayout& payout : product->payouts) {
      // The store counts immortality in hours.
      const int64_t amount = int64_t(std::ceil(payout.quantity)) * (payout.data == "immortal" ? 60 : 1);
      Owe(compensation, Renamed(payout.data), amount * missing);
    }
    // This mark is what keeps a save of version 1 from being paid twice, since two rows in
    // succession restore purchases.
    AddAttrValue(purchase, "compensated", int(count));
  }
}

void StateMigrator::GetCompensation(pugi::xml_document& document, const Compensation& compensation) {
  // With nothing owed, no list is made and an existing one is not set active.
  if (compensation.Empty()) return;
  pugi::xml_node root = document.child("root"), list = root.child("compensations");
  if (!list) list = root.append_child("compensations");
  AddAttrValue(list, "active", true);
  for (const auto& [name, amount] : compensation) {
    pugi::xml_node entry = list.find_child([&, &key = name](pugi::xml_node child) {
      return std::string_view(child.name()) == "compensation" && key == child.attribute("name").value();
    });
    if (!entry) entry = list.append_child("compensation");
    // An entry just made has no value yet and starts from 0. One with 10 that is owed 5 more ends
    // at 15, so earlier debts are kept.
    const int64_t owed = GetAttrValue(entry, "value", 0);
    AddAttrValue(entry, "name", name);
    AddAttrValue(entry, "value", Limited(owed + amount));
  }
}

}  // namespace Corvane
