#include "bot/journal/bot_event.h"

#include "bot/journal/bot_event_handler.h"
#include "engine/time/local_date.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

static std::string TimeText() { return engine::DateText(engine::LocalNow()); }

BotEvent::BotEvent(BotEventHandler& handler, std::string name, engine::Color background)
    : handler(&handler), name(std::move(name)), background(background) {
  commonParameters[0] = TimeText();
  const BalanceController* balance = BalanceController::Instance();
  const ProgressController* progress = ProgressController::Instance();
  if (!balance || !progress) return;  // The game is over.
  commonParameters = {TimeText(), std::to_string(balance->Coins()), std::to_string(balance->Cryst()),
                      std::to_string(progress->LevelId().location), std::to_string(progress->LevelId().level)};
}

BotEvent& BotEvent::SetParameter(CustomParameter parameter, std::string value,
                                 std::optional<engine::Color> background) {
  customParameters.emplace_back(parameter, FieldData{std::move(value), background});
  return *this;
}

BotEvent& BotEvent::SetParameter(CustomParameter parameter, int value) {
  return SetParameter(parameter, std::to_string(value));
}

BotEvent& BotEvent::SetParameter(CustomParameter parameter, float value) {
  return SetParameter(parameter, fmt::format("{}", value));
}

void BotEvent::Send() { handler->Handle(std::move(*this)); }

}  // namespace Corvane
