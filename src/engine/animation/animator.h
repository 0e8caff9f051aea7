#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/animations.h"
#include "engine/animation/animator_machine.h"
#include "engine/animation/bound_clip.h"
#include "engine/scene/component.h"

namespace engine {

/// The state that a layer of an animator is in.
struct AnimatorState {
  std::string_view name;
  float speed = 1;  ///< 0 when it is parked there.
  bool loops = false;
  float seconds = 0;  ///< Since it was entered, times its speed.
  float length = 0;

  bool Is(std::string_view other) const { return name == other; }
  /// How often the clip has been played, parts included; goes on beyond 1.
  float Played() const { return length > 0 ? seconds / length : seconds > 0 ? 1 : 0; }
};

/// Leads its object through the states of a machine: each plays its clip and runs its behaviours until a way to another
/// state opens. At most one way is gone a frame, so every state is seen for at least one.
///
/// When the object is deactivated the behaviours exit, everything animated gets its old value back, and parameters and
/// states begin anew next time; what is set meanwhile has no effect. Unknown parameters do no harm. When only the
/// component is disabled, everything stays as it is and goes on later.
class Animator : public Component, public Animated {
 public:
  static void Describe(Type<Animator>& type);

  bool Has(AnimatorName parameter) const;
  void SetBool(AnimatorName parameter, bool value) { Set(parameter, value); }
  void SetInt(AnimatorName parameter, int value) { Set(parameter, float(value)); }
  void SetFloat(AnimatorName parameter, float value) { Set(parameter, value); }
  /// Stays set until a way is gone that asks for it, or until it is reset.
  void SetTrigger(AnimatorName parameter) { Set(parameter, 1); }
  void ResetTrigger(AnimatorName parameter) { Set(parameter, 0); }
  bool GetBool(AnimatorName parameter) const { return Get(parameter) != 0; }
  int GetInt(AnimatorName parameter) const { return int(Get(parameter)); }
  float GetFloat(AnimatorName parameter) const { return Get(parameter); }

  /// Goes to the state in this frame's turn of the animators, from wherever it is.
  void Play(AnimatorName state);
  /// Shows the end of the clip in every layer, without the calls on the way there.
  void JumpToEnd();

  AnimatorState Current(size_t layer = 0) const;
  /// While one clip still passes into the next.
  bool Mixing(size_t layer = 0) const;

  /// All behaviours of a type, in all states, also while the object is inactive.
  template <class T>
  std::vector<T*> Behaviours() {
    std::vector<T*> found;
    Prepare();
    for (const Layer& layer : layers)
      for (const State& state : layer.states)
        for (const auto& behaviour : state.behaviours)
          if (auto* one = dynamic_cast<T*>(behaviour.get())) found.push_back(one);
    return found;
  }
  /// The first one whose `tag` is that.
  template <class T>
  T* Tagged(std::string_view tag) {
    for (T* one : Behaviours<T>())
      if (one->tag == tag) return one;
    return nullptr;
  }

  AnimatorMachine* machine = nullptr;
  bool unscaled = false;  ///< Goes on while the game is paused.

  void OnActivate() override;
  void OnDeactivate() override;
  void OnDestroy() override { CeaseToMove(); }
  void Animate() override;

 private:
  struct State {
    std::vector<std::unique_ptr<StateBehaviour>> behaviours;
    std::unique_ptr<BoundClip> clip;  ///< Made when it is first played.
  };
  struct Layer {
    const AnimatorMachine::Layer* plan = nullptr;
    std::vector<State> states;
    size_t current = 0;
    int requested = -1;  ///< The state that `Play` asks for.
    bool entered = false;
    float seconds = 0;
    float called = -1;  ///< Up to where the clip's calls have been made.
    float mix = 0, mixed = 0;
  };

  void Set(AnimatorName parameter, float value);
  float Get(AnimatorName parameter) const;
  /// For content, which names things by texts.
  void SetTriggerNamed(const std::string& name) { SetTrigger(name); }
  void SetBoolNamed(const std::string& name, bool value) { SetBool(name, value); }
  void SetIntNamed(const std::string& name, int value) { SetInt(name, value); }
  void PlayNamed(const std::string& name) { Play(name); }

  void Prepare();
  void Reset();
  void Step(Layer& layer, float delta);
  void Enter(Layer& layer, size_t state, float mix);
  void ShowFirst(Layer& layer);
  const AnimatorMachine::Transition* OpenWay(const Layer& layer) const;
  bool Holds(const AnimatorMachine::Condition& condition) const;
  AnimatorState StateOf(const Layer& layer) const;
  /// Calls one step of all behaviours of the current state; false when one of them ended this life of the animator.
  bool Tell(Layer& layer, void (StateBehaviour::*step)(Animator&, const AnimatorState&));

  std::vector<float> parameters;
  std::vector<Layer> layers;
  std::vector<BoundClip*> shown;  ///< Since the activation, in the order of their first appearance.
  int life = 0;                   ///< Counts resets: after each call out it may be another one.
};

}  // namespace engine
