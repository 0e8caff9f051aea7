/*
 * Lights its object's children one by one on applause and puts them out before a level.
 */
#include "level/light/party_lights.h"

#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void PartyLights::Describe(engine::Type<PartyLights>& type) {
  Hears(type, &PartyLights::OnPrepare, &PartyLights::OnApplause);
}

void PartyLights::OnPrepare(const Level_Prepare&) {
  // Comes first, since a routine still running would light more children afterwards.
  StopRoutines();
  for (const auto& one : Object().Children()) one->SetActive(false);
}

engine::Routine PartyLights::Light() {
  constexpr float oneByOne = 0.2f;
  for (size_t i = 0; i < Object().Children().size(); ++i) {
    co_await engine::Seconds(oneByOne);
    Object().Children()[i]->SetActive(true);
  }
}

}  // namespace Corvane
