#pragma once

#include <vector>

#include "engine/animation/state_behaviour.h"
#include "engine/describe/operation.h"
#include "engine/scene/scene_singleton.h"
#include "engine/time/routine.h"

namespace Corvane {

struct Booster_Spent;
struct Level_Reset;

/// Something that the djinn touches, and what happens then.
class Djinnable : public engine::Component {
 public:
  static void Describe(engine::Type<Djinnable>& type) { type.Field("onDjinn", &Djinnable::onDjinn); }

  void OnCreate() override;

 private:
  friend class DjinnController;

  engine::Signal<> onDjinn;
  engine::Ref<engine::SceneObject> fx;
};

/// Lets the djinn of the magic tonic appear in the hotel. On its object stands the pool of sparks that fly where he
/// touches something.
class DjinnController : public engine::SceneSingleton<DjinnController> {
 public:
  static void Describe(engine::Type<DjinnController>& type);

  /// Neither he nor the sparks of his last visit are there.
  bool CanPlay() const { return !booster->ActiveSelf() && affected.empty(); }
  void Play() { booster->SetActive(true); }
  void DjinnIt(Djinnable& target);

 private:
  void HandleBoosterSpentEvent(const Booster_Spent& event);
  void OnLevelReset(const Level_Reset&);
  engine::Routine WaitForSparks();
  void HideSparks();

  engine::Ref<engine::SceneObject> booster;  ///< The djinn himself.
  float fxTime = 2;                          ///< From the first touch until the sparks go out, in real seconds.
  engine::RoutineHandle sparks;              ///< Waits for that.
  std::vector<engine::Ref<Djinnable>> affected;
};

/// In this state the djinn touches one thing after the other.
class DjinnState : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<DjinnState>& type) { type.Field("time", &DjinnState::time); }

  void OnEnter(engine::Animator&, const engine::AnimatorState&) override;
  void OnUpdate(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  float time = 0.2f;  ///< Seconds from one touch to the next.
  std::vector<engine::Ref<Djinnable>> targets;
  size_t launched = 0;
  float t = 0;
};

}  // namespace Corvane
