#include "level/light/party_lights.h"

#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void PartyLights::Describe(engine::Type<PartyLights>& type) {
  Hears(type, &PartyLights::OnPrepare, &PartyLights::OnClosing);
}

void PartyLights::OnPrepare(const Level_Prepare&) {
  StopRoutines();
  for (const auto& one : Object().Children()) one->SetActive(false);
}

void PartyLights::OnClosing(const Level_Closing& event) {
  if (event.Won) Start(Light());
}

engine::Routine PartyLights::Light() {
  constexpr float signIsRead = 0.8f, oneByOne = 0.3f;
  co_await engine::Seconds(signIsRead);
  for (size_t i = 0; i < Object().Children().size(); ++i) {
    co_await engine::Seconds(oneByOne);
    Object().Children()[i]->SetActive(true);
  }
}

}  // namespace Corvane
