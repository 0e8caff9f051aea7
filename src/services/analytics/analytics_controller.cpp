#include "services/analytics/analytics_controller.h"

#include "core/values/game_answers.h"
#include "platform/analytics.h"

namespace Corvane {

void AnalyticsController::SendCustomEvent(const std::string& name, Parameters parameters) {
  if (!engine::Services::Get().Has<Analytics>()) return;
  const LevelId level = GameAnswers::Get().currentLevel();
  parameters["region"] = level.region;
  parameters["level"] = level.String();
  Analytics::Parameters texts;
  for (const auto& [key, value] : parameters) texts.emplace_back(key, value.Text());
  Analytics::Get().Send(name, texts);
}

}  // namespace Corvane
