/*
 * Plays the visit of the djinn when his tonic is spent. The event switches his object on,
 * DjinnState then picks the targets in random order and hands them one by one to DjinnIt, which
 * sets off a spark and the target's own signal. The list of affected targets also serves as a
 * lock: CanPlay stays false until HideSparks has emptied it.
 */
#include "boosters/djinn_controller.h"

#include <algorithm>

#include "boosters/booster_name.h"
#include "engine/animation/animator.h"
#include "engine/base/random.h"
#include "engine/collections/object_pool.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/interactables/interactable.h"

namespace Corvane {

// Adds one spark to the pool for each target, so that a visit finds enough of them ready. A scene
// without a djinn needs none.
void Djinnable::OnCreate() {
  if (DjinnController* djinn = DjinnController::Instance())
    Needed(djinn->Get<engine::ObjectPool>()).InstantiateSample(1);
}

void DjinnController::Describe(engine::Type<DjinnController>& type) {
  type.Field("booster", &DjinnController::booster).Field("fxTime", &DjinnController::fxTime);
  Hears(type, &DjinnController::HandleBoosterSpentEvent, &DjinnController::OnLevelReset);
}

void DjinnController::HandleBoosterSpentEvent(const Booster_Spent& event) {
  if (event.BoosterName == BoosterName::DjinnTonic && CanPlay()) Play();
}

void DjinnController::DjinnIt(Djinnable& target) {
  // A target touched again during the same visit gets no second spark, but its onDjinn is still
  // invoked.
  if (!std::ranges::count(affected, engine::Ref(target))) {
    const auto* station = target.Get<Interactable>();
    const engine::SceneObject& place = station ? station->MarkerPoint() : target.Object();
    engine::SceneObject& fx = Needed(Get<engine::ObjectPool>()).Get();
    fx.SetPosition({place.Position().x, place.Position().y, booster->Position().z - 0.1f});
    fx.SetActive(true);
    target.fx = fx;
    affected.emplace_back(target);
    // One wait serves all sparks and begins with the first, so later ones shine for less time.
    // With touches 0.2 seconds apart and fxTime at 2, the sixth spark has about 1 second.
    if (affected.size() == 1) sparks = Start(WaitForSparks());
  }
  target.onDjinn.Invoke(target.Object());
}

engine::Routine DjinnController::WaitForSparks() {
  co_await engine::RealSeconds(fxTime);
  HideSparks();
}

// Targets may have gone in the meantime, hence the check of each reference. The objects are only
// switched off, which leaves them for the pool to use again.
void DjinnController::HideSparks() {
  for (const auto& target : affected)
    if (target && target->fx) target->fx->SetActive(false);
  affected.clear();
}

/// He does not stay when the player leaves.
void DjinnController::OnLevelReset(const Level_Reset&) {
  booster->SetActive(false);
  // The wait must end here, or it would run on and put out the sparks of a later visit too early.
  sparks.Stop();
  HideSparks();
}

void DjinnState::OnEnter(engine::Animator&, const engine::AnimatorState&) {
  targets.clear();
  for (Djinnable* target : engine::Scenes::Get().All<Djinnable>()) targets.emplace_back(target);
  // Each changes places with a later one, so that nobody keeps its own.
  for (int i = 0, last = int(targets.size()) - 1; i < last; ++i)
    std::swap(targets[size_t(i)], targets[size_t(engine::Random::Get().Range(i + 1, last + 1))]);
  // The counters are set back on each entry, since the values of the last visit would otherwise
  // end the new one at once.
  launched = 0;
  t = 0;
}

void DjinnState::OnUpdate(engine::Animator& animator, const engine::AnimatorState&) {
  t += engine::Clock::Get().Delta();
  // A loop lets a long frame catch up: with time at 0.2 and t at 0.5, the targets 0, 1 and 2 have
  // all been touched. A target that has gone is skipped but still counted, so launched reaches the
  // end.
  for (; launched < targets.size() && t > time * float(launched); ++launched)
    if (targets[launched]) DjinnController::Instance()->DjinnIt(*targets[launched]);
  // With no targets at all this happens on the first update.
  if (launched == targets.size()) animator.SetTrigger("Hide");
}

}  // namespace Corvane
