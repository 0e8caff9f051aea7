/*
 * Keeps the player's stock of boosters, lets them be switched on for a level and takes them from
 * the stock when they are used. ActivateBooster only puts a name into activeBoosters;
 * SpendActiveBoosters later takes the cost through TrySpendBooster, and the end of the level
 * empties the list of what the player chose. Changes of stock work on the state from
 * FindBoosterState, are told by OnBoosterCountHadChanged and then saved. While a matching buff
 * runs, the booster counts as active and costs nothing.
 */
#include "boosters/boosters_controller.h"

#include <algorithm>

#include "boosters/booster_asset_base.h"
#include "boosters/buffs/buff_controller.h"
#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "player/money/stock.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;
using Source = AnalyticsUtils::Source;

static constexpr auto& AllBoosters = engine::EnumNames<BoosterName>::names;

/// Buffs that make a booster work by itself.
static constexpr std::pair<BuffName, BoosterName> AutoBoosters[] = {
    {BuffName::AutoSuperStaff, BoosterName::SuperStaff},
    {BuffName::AutoSuperStation, BoosterName::SuperStation},
    {BuffName::AutoDoubleIncome, BoosterName::DoubleIncome}};

namespace Boosters {

// Negative numbers in a save are raised to 0. The free flag is written only when it is set, so a
// missing one reads back as false.
BoosterState& BoosterState::Load(pugi::xml_node node) {
  count = std::max(0, XmlUtils::GetAttrValue(node, "count", 0));
  freeBooster = XmlUtils::GetAttrValue(node, "free", false);
  tokens = std::max(0, XmlUtils::GetAttrValue(node, "tokens", 0));
  isFirstTokenReceived = XmlUtils::GetAttrValue(node, "first_token_received", false);
  return *this;
}

void BoosterState::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "count", count);
  XmlUtils::AddAttrValue(element, "tokens", tokens);
  XmlUtils::AddAttrValue(element, "first_token_received", isFirstTokenReceived);
  if (freeBooster) XmlUtils::AddAttrValue(element, "free", true);
}

}  // namespace Boosters

// A booster without an entry gets one with the initial quantity, which is 0. The reference leads
// to the stored state itself, so what a caller changes there is what Save writes.
Boosters::BoosterState& BoostersController::FindBoosterState(BoosterName name) {
  const std::string key = engine::EnumName(name);
  boosterStates.Add(key, {.count = BoosterInitialQuantity(name)});
  return boosterStates[key];
}

int BoostersController::GetBoosterCount(BoosterName name) {
  const Boosters::BoosterState& state = FindBoosterState(name);
  return Changed(state.count, state.freeBooster);
}

bool BoostersController::IsBoosterAvailable(BoosterName name) {
  return name != BoosterName::None && !ConfsController::Instance()->IsLocked(engine::EnumName(name));
}

bool BoostersController::IsBoosterInstant(BoosterName name) {
  return name == BoosterName::DjinnTonic || name == BoosterName::Rocket;
}

// Finds the buff in AutoBoosters and asks BuffController anew on each call, so the answer turns
// false when the buff's time is up. A booster outside that table, such as Rocket, is never
// infinitive.
bool BoostersController::IsBoosterInfinitive(BoosterName name) {
  auto found = std::ranges::find(AutoBoosters, name, &std::pair<BuffName, BoosterName>::second);
  return found != std::end(AutoBoosters) && BuffController::Instance()->IsBuffActive(found->first);
}

BoosterName BoostersController::BoosterOf(BuffName buff) {
  auto found = std::ranges::find(AutoBoosters, buff, &std::pair<BuffName, BoosterName>::first);
  return found == std::end(AutoBoosters) ? BoosterName::None : found->second;
}

// The buff is asked as well as the list, so a booster whose buff runs is active even if its name
// is not in activeBoosters.
bool BoostersController::IsBoosterActive(BoosterName name) const {
  return std::ranges::count(activeBoosters, name) || IsBoosterInfinitive(name);
}

// The amount carries a sign: tokens that are turned into boosters are reported as a negative flow.
static AnalyticsController::Parameters FlowOf(BoosterName name, int amount, const std::string& source,
                                              const std::string& purchaseSource) {
  return {{Parameter::ResourcesAmount, amount},
          {Parameter::ResourcesSource, source},
          {Parameter::ResourcesPurchaseSource, purchaseSource},
          {Parameter::ResourcesType, engine::LowerCase(engine::EnumName(name))}};
}

void BoostersController::AddBooster(BoosterName name, int count, const BoosterFlowMessage& message) {
  AnalyticsController::BoostersFlow(FlowOf(name, count, message.Source, message.PurchaseSource));
  Boosters::BoosterState& state = FindBoosterState(name);
  state.count = Changed(state.count, count);
  OnBoosterCountHadChanged(name);
  Owner.Save();
}

// With 7 tokens in hand, 15 more make 22: two sets of 10 become 2 boosters and 2 tokens stay. The
// flow then shows 15 tokens in, 20 out and 2 boosters in.
void BoostersController::AddTokens(BoosterName name, int count, const BoosterFlowMessage& message) {
  Boosters::BoosterState& state = FindBoosterState(name);
  state.tokens = Changed(state.tokens, count);
  state.isFirstTokenReceived = true;
  AnalyticsController::TokensFlow(FlowOf(name, count, message.Source, message.PurchaseSource));
  const int set = TokensToBooster(name), full = state.tokens / set;
  if (full > 0) {
    // The used tokens go before AddBooster is called, because AddBooster saves; that save must not
    // hold both the new boosters and the tokens they were made of.
    state.tokens %= set;
    AnalyticsController::TokensFlow(FlowOf(name, -full * set, Source::Tokens, message.PurchaseSource));
    AddBooster(name, full, {Source::Tokens});
  }
  Owner.Save();
}

void BoostersController::AddFreeBooster(BoosterName name) {
  // This is a flag and not a number, so a second gift before the first is used adds nothing.
  FindBoosterState(name).freeBooster = true;
  OnBoosterCountHadChanged(name);
  Owner.Save();
}

void BoostersController::SetBooster(BoosterName name, int count) {
  if (!GeneralConfigs::IsCheater()) return;
  // The free use is left alone: after setting 0, a player who has one still sees a count of 1.
  FindBoosterState(name).count = std::max(0, count);
  OnBoosterCountHadChanged(name);
  Owner.Save();
}

// Takes nothing from the stock, it only checks that there is something to take later. Instant
// boosters are refused because they go straight through TrySpendBooster. With a running buff
// neither stock nor list is touched, but Booster_Activated is still fired.
bool BoostersController::ActivateBooster(BoosterName name) {
  if (IsBoosterInstant(name)) return false;
  if (!IsBoosterInfinitive(name)) {
    const Boosters::BoosterState& state = FindBoosterState(name);
    if (!state.freeBooster && state.count <= 0) return false;
    activeBoosters.push_back(name);
    OnBoosterCountHadChanged(name);
  }
  EventManager::Fire(Booster_Activated{name});
  return true;
}

void BoostersController::DeactivateBooster(BoosterName name) {
  // A booster cannot be switched off while its buff runs. Otherwise the count is told again only
  // if the name really was in the list.
  if (!IsBoosterInfinitive(name) && std::erase(activeBoosters, name)) OnBoosterCountHadChanged(name);
}

void BoostersController::DeactivateAllBoosters() {
  // The tally of the level is lost here, so GetActivatedBoostersPerLevel has to be read before
  // this call.
  spendedBoosters.Clear();
  for (const auto& [text, name] : AllBoosters) DeactivateBooster(name);
}

// Under a running buff nothing is taken and spendedBoosters does not grow, yet Booster_Spent is
// fired, since the effects of boosters such as the rocket start from that event.
bool BoostersController::TrySpendBooster(BoosterName name) {
  if (!IsBoosterInfinitive(name)) {
    Boosters::BoosterState& state = FindBoosterState(name);
    if (!state.freeBooster && state.count <= 0) return false;
    // The free use goes first: with 3 in stock and a free one, the first spending leaves 3 and the
    // second leaves 2.
    if (!std::exchange(state.freeBooster, false)) --state.count;
    ++spendedBoosters[engine::EnumName(name)];
    OnBoosterCountHadChanged(name);
    Owner.Save();
  }
  EventManager::Fire(Booster_Spent{name});
  return true;
}

// Spending does not take a name off activeBoosters, so a spent booster goes on counting as active
// during the level, until it is switched off.
void BoostersController::SpendActiveBoosters() {
  // Whoever hears of it may switch one off.
  const std::vector<BoosterName> active = activeBoosters;
  for (BoosterName name : active) TrySpendBooster(name);
}

void BoostersController::TokensTutorWatched() {
  tokensTutorPassed = true;
  Owner.Save();
}

std::shared_ptr<const engine::Sprite> BoostersController::GetSprite(BoosterName name, std::string_view type) {
  const auto* settings = engine::Assets::Get().Load<BoosterAssetBase>("UserInterface/Configs/BoostersBase");
  const BoosterAssetBase::Item* item = settings ? settings->Get(name) : nullptr;
  if (!item) return nullptr;
  return type == "big" ? item->big : type == "icon" ? item->icon : nullptr;
}

// Sends the count with the free use included. It is also called when a booster is switched on or
// off and the number stays the same, so that listeners can redraw.
void BoostersController::OnBoosterCountHadChanged(BoosterName name) {
  TellOfStock(Booster_CountChange{name, GetBoosterCount(name)});
}

// Keeps activeBoosters in step with the buffs, so that SpendActiveBoosters also reaches boosters
// that work by themselves. Immortality has no booster and is passed over.
void BoostersController::OnBuffHasSet(const Buff_HadSet& event) {
  const BoosterName booster = BoosterOf(event.Name);
  if (booster == BoosterName::None) return;
  if (event.IsAvailable)
    activeBoosters.push_back(booster);
  else
    std::erase(activeBoosters, booster);
}

void BoostersController::Init() {
  for (const auto& [text, name] : AllBoosters) OnBoosterCountHadChanged(name);
  EventManager::Subscribe(this, &BoostersController::OnGameEnd);
  EventManager::Subscribe(this, &BoostersController::OnBuffHasSet);
}

void BoostersController::Load(pugi::xml_node node) {
  tokensTutorPassed = XmlUtils::GetAttrValue(node, "tokens_tutor_passed", false);
  boosterStates = XmlUtils::LoadNodeDict(node, "booster", [](const std::string&) { return Boosters::BoosterState(); });
}

void BoostersController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "tokens_tutor_passed", tokensTutorPassed);
  XmlUtils::SaveNodeDict(element, "booster", boosterStates);
}

}  // namespace Corvane
