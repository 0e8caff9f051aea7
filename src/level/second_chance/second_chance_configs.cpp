/*
 * Reads the second chance prices and offers from XML and picks the offer that fits a lost
 * objective. Each child element of an offer becomes an action through the Actions table, and the
 * parsed offers keep those action objects for later use.
 */
#include "level/second_chance/second_chance_configs.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "values/xml_utils.h"

namespace Corvane {

namespace {

using Action = std::shared_ptr<SecondChanceAction>;
using ActionData = SecondChanceConfigs::OfferActionData;

Action UseBooster(const ActionData& data) {
  BoosterName name{};
  if (engine::ReadEnum(data.nameAttribute, name)) return std::make_shared<UseBoosterAction>(name);
  engine::Log::Warning("Failed to parse booster name!");
  return nullptr;
}
Action AddGuests(const ActionData& data) { return std::make_shared<AddGuestsAction>(data.amountAttribute); }
Action AddTime(const ActionData& data) { return std::make_shared<AddTimeAction>(data.amountAttribute); }
Action ForgiveMistakes(const ActionData&) { return std::make_shared<ForgiveMistakesAction>(); }

// The element names must match exactly. A new kind of action needs its entry here, or MakeAction
// logs a warning and returns null.
constexpr struct {
  std::string_view element;
  Action (*make)(const ActionData&);
} Actions[] = {{"use_booster", UseBooster},
               {"add_guest", AddGuests},
               {"add_time", AddTime},
               {"forgive_mistakes", ForgiveMistakes}};

Action MakeAction(const ActionData& data) {
  for (const auto& [element, make] : Actions)
    if (data.actionName == element) return make(data);
  engine::Log::Warning("Failed to parse action type: {}", data.actionName);
  return nullptr;
}

SecondChanceConfigs::Offer ParseOffer(pugi::xml_node node) {
  SecondChanceConfigs::Offer offer;
  ObjectiveType type{};
  // Spaces go first, so that a list with blanks after its commas still splits into plain names.
  // Unknown names are skipped.
  const std::string types = engine::Without(node.attribute("objective_type").value(), ' ');
  for (std::string_view name : engine::Split(types, ','))
    if (engine::ReadEnum(name, type, engine::Letters::AnyCase)) offer.objectiveTypes.push_back(type);
  offer.failNum = XmlUtils::GetAttrValue(node, "fail_num", 0);
  for (pugi::xml_node child : node.children()) {
    ActionData data{nullptr, child.name(), child.attribute("name").value(), XmlUtils::GetAttrValue(child, "amount", 0)};
    data.action = MakeAction(data);
    // An unreadable action is left out while its offer stays, so actionsData never holds a null
    // action.
    if (data.action) offer.actionsData.push_back(std::move(data));
  }
  return offer;
}

}  // namespace

bool SecondChanceConfigs::Offer::IsAvailableCompleteActions() const {
  // The check for emptiness is needed because all_of is true for an empty list.
  return !actionsData.empty() &&
         std::ranges::all_of(actionsData, [](const OfferActionData& data) { return data.action->IsAvailable(); });
}

const SecondChanceConfigs::Offer* SecondChanceConfigs::GetOffer(ObjectiveType type, int usedChances) const {
  const Offer* chosen = nullptr;
  for (const Offer& offer : offers) {
    if (!std::ranges::count(offer.objectiveTypes, type)) continue;
    // The first match is taken whatever its failNum, and a later one replaces it only with a
    // higher failNum that is already due. With 1, 2 and 4 in this order, no used chance gives 1,
    // one or two give 2, and three give 4. The lowest must come first, since a first one that is
    // not due yet is never replaced.
    if (!chosen || (offer.failNum <= usedChances + 1 && offer.failNum > chosen->failNum)) chosen = &offer;
  }
  return chosen;
}

SecondChanceConfigs SecondChanceConfigsParser::Parse(pugi::xml_node node) {
  SecondChanceConfigs configs;
  // If an element is repeated, the last one counts.
  for (pugi::xml_node child : node.children("price_base"))
    configs.priceCrystals = XmlUtils::GetDirectNode(child, "crystals", 0);
  for (pugi::xml_node child : node.children("price_progression_add"))
    configs.priceProgressionCrystals = XmlUtils::GetDirectNode(child, "crystals", 0);
  for (pugi::xml_node child : node.children("offers"))
    configs.offers = XmlUtils::LoadNodeRawList(child, "offer", ParseOffer);
  return configs;
}

}  // namespace Corvane
