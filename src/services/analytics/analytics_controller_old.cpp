#include "services/analytics/analytics_controller_old.h"

#include "platform/analytics.h"

namespace Corvane {

void AnalyticsControllerOld::CustomEvent(const std::string& name, Parameters parameters) {
  if (!engine::Services::Get().Has<Analytics>()) return;
  Analytics::Parameters texts;
  for (const auto& [key, value] : parameters) texts.emplace_back(key, value.Text());
  Analytics::Get().Send(name, texts);
}

}  // namespace Corvane
