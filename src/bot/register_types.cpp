/*
 * Makes the bot's components, and the decisions that its hints depend on, known to the engine's
 * type registry in a single call. Each type has a line of its own, in alphabetical order, and a
 * new one needs its header included above as well as its line in the list.
 */
#include "bot/register_types.h"

#include "bot/auto_bot.h"
#include "bot/bot_panel.h"
#include "bot/hints/bot_hint.h"
#include "bot/hints/level_decisions.h"
#include "bot/hustle.h"
#include "bot/reminder.h"
#include "bot/taps/click_view.h"

namespace Corvane {

void RegisterBotTypes(engine::Types& types) {
  types.Add<AlpsFrozenGuestsCountDecision>();
  types.Add<AutoBotPanel>();
  types.Add<ClickChildColliderBotHint>();
  types.Add<ClickView>();
  types.Add<CompanyBotHint>();
  types.Add<DecisionAnd>();
  types.Add<DecisionFireplaceEnabled>();
  types.Add<DecisionInteractableCanStart>();
  types.Add<DecisionLevelTimeLeft>();
  types.Add<DecisionOr>();
  types.Add<DecisionServantHasEmptySlot>();
  types.Add<DecisionServantIsBusy>();
  types.Add<DecisionUpgradeTierMatches>();
  types.Add<FuelCountDecision>();
  types.Add<Hustle>();
  types.Add<ItemHeapCountDecision>();
  types.Add<OrderCountDecision>();
  types.Add<Reminder>();
  types.Add<ServantHasItemDecision>();
}

}  // namespace Corvane
