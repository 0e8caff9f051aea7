/*
 * Moves the material's _ShineLocation from startLocation to endLocation, then waits for a random
 * time. OnFrame calls Advance, where an empty sweep means waiting and curTime counts the wait up
 * to cooldown. In a chain, EndSweep fires Animation_Glint, and OnGlint acts on it where the name
 * matches listeningEvent.
 */
#include "windows/elements/glint_animation.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

void GlintAnimation::Describe(engine::Type<GlintAnimation>& type) {
  type.Field("cdMin", &GlintAnimation::cdMin)
      .Field("cdMax", &GlintAnimation::cdMax)
      .Field("cooldown", &GlintAnimation::cooldown)
      .Field("glintTime", &GlintAnimation::glintTime)
      .Field("startLocation", &GlintAnimation::startLocation)
      .Field("endLocation", &GlintAnimation::endLocation)
      .Field("manualActivation", &GlintAnimation::manualActivation)
      .Field("starter", &GlintAnimation::starter)
      .Field("listeningEvent", &GlintAnimation::listeningEvent)
      .Field("sendingEvent", &GlintAnimation::sendingEvent);
  Hears(type, &GlintAnimation::OnGlint);
}

void GlintAnimation::OnCreate() {
  img = Get<engine::Image>();
  if (!img->SharedMaterial()) img->SetSharedMaterial(std::make_shared<engine::Material>("shine"));
}

void GlintAnimation::ResetGlint() {
  img->OwnMaterial().Set("_ShineLocation", startLocation);
  sweep.reset();
  curTime = 0;
}

void GlintAnimation::OnFrame() { img->OwnMaterial().Set("_ShineLocation", Advance(engine::Clock::Get().RealDelta())); }

float GlintAnimation::Advance(float seconds) {
  // With the default fields the light covers 2.5 in one second, so a frame of 0.1 seconds moves it
  // by 0.25. The last step may pass endLocation; the next call then ends the sweep.
  if (sweep && *sweep <= endLocation) {
    *sweep += (endLocation - startLocation) / std::max(glintTime, 0.01f) * seconds;
    return *sweep;
  }
  if (sweep) {
    EndSweep();
  } else if (curTime > cooldown) {
    sweep = startLocation;
    curTime = 0;
  } else if (!manualActivation || starter) {
    curTime += seconds;
  }
  return startLocation;
}

void GlintAnimation::EndSweep() {
  sweep.reset();
  // The wait is drawn before the event fires, so a cooldown of 0 that OnGlint sets during that
  // call is not overwritten.
  cooldown = engine::Random::Get().Range(cdMin, cdMax);
  if (manualActivation) EventManager::Fire(Animation_Glint{sendingEvent});
}

void GlintAnimation::OnGlint(const Animation_Glint& event) {
  if (!manualActivation || event.Name != listeningEvent) return;
  curTime = 0.01f;
  // Unless a sweep is running, curTime at 0.01 now exceeds the wait and the next Advance begins
  // one; a starter still waits out its cooldown.
  if (!starter) cooldown = 0;
}

}  // namespace Corvane
