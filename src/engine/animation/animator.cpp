/*
 * Runs a state machine with one or more layers for an object. Prepare builds parameters, layers
 * and behaviours from the shared machine, Animate steps the layers, and Step lets time pass, shows
 * the clip, calls its events, tells the behaviours and then takes at most one open way. Clips,
 * events and behaviours may switch the object off in the middle of this, which runs Reset; so
 * `life` is compared after such calls, and a changed count ends the step.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <ranges>

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace engine {

using Condition = AnimatorMachine::Condition;

void Animator::Describe(Type<Animator>& type) {
  type.Field("machine", &Animator::machine)
      .Field("unscaled", &Animator::unscaled)
      .Call("SetTrigger", &Animator::SetTriggerNamed)
      .Call("SetBool", &Animator::SetBoolNamed)
      .Call("SetInt", &Animator::SetIntNamed)
      .Call("Play", &Animator::PlayNamed);
}

// Parameters

static size_t IndexOf(const AnimatorMachine* machine, AnimatorName name) {
  if (!machine) return 0;
  auto found = std::ranges::find(machine->parameters, name, &AnimatorMachine::Parameter::id);
  return size_t(found - machine->parameters.begin());
}

bool Animator::Has(AnimatorName name) const { return machine && IndexOf(machine, name) < machine->parameters.size(); }

float Animator::Get(AnimatorName name) const {
  size_t index = IndexOf(machine, name);
  if (!machine || index == machine->parameters.size()) return 0;
  return parameters.empty() ? machine->parameters[index].start : parameters[index];
}

void Animator::Set(AnimatorName name, float value) {
  // While the object is inactive nothing is stored, or it would last into the next activation, as
  // Reset has already run.
  if (!Object().Active()) return;
  Prepare();
  size_t index = IndexOf(machine, name);
  if (index < parameters.size()) parameters[index] = value;
}

// Life

void Animator::Prepare() {
  if (!machine) return;
  if (parameters.empty())
    for (const auto& parameter : machine->parameters) parameters.push_back(parameter.start);
  // Reset empties only the parameters, so the layers are built once and keep their behaviours and
  // bound clips through later activations. Their plans point into the machine, whose layers must
  // therefore stay where they are.
  if (!layers.empty()) return;
  Copier copier;
  for (const AnimatorMachine::Layer& plan : machine->layers) {
    Layer& layer = layers.emplace_back();
    layer.plan = &plan;
    layer.states.resize(plan.states.size());
    for (size_t i = 0; i < plan.states.size(); ++i)
      for (const auto& behaviour : plan.states[i].behaviours)
        layer.states[i].behaviours.emplace_back(
            static_cast<StateBehaviour*>(CopyDescribed(*behaviour, copier).release()));
  }
}

void Animator::OnActivate() {
  BeginToMove();
  Prepare();
  // Nothing of it is ever drawn as it was before its first clip began.
  for (Layer& layer : layers)
    if (!layer.entered) ShowFirst(layer);
}

void Animator::OnDeactivate() {
  // A disabled component stays on the list of what moves, so that Animate can notice when the
  // object itself goes, and reset then.
  bool frozen = Object().Active() && !Enabled();
  if (frozen) return;
  CeaseToMove();
  Reset();
}

void Animator::Reset() {
  // Counted before anything else, so that a step still under way further up the stack finds
  // another life and stops.
  ++life;
  for (Layer& layer : layers)
    if (layer.entered) Tell(layer, &StateBehaviour::OnExit);
  // Backwards, so that the oldest value is written last: if one clip took a field from 1 to 0.5
  // and the next from 0.5 to 0, this writes 0.5 and then 1.
  for (BoundClip* clip : shown | std::views::reverse) clip->Restore();
  shown.clear();
  parameters.clear();
  for (Layer& layer : layers) {
    layer.entered = false;
    layer.current = 0;
    layer.requested = -1;
    layer.seconds = layer.mix = layer.mixed = 0;
  }
}

// States

AnimatorState Animator::StateOf(const Layer& layer) const {
  const AnimatorMachine::State& state = layer.plan->states[layer.current];
  return {state.name, state.speed, state.loop, layer.seconds, state.length};
}

AnimatorState Animator::Current(size_t layer) const {
  if (layer < layers.size()) return StateOf(layers[layer]);
  if (!machine || layer >= machine->layers.size()) return {};
  const AnimatorMachine::State& first = machine->layers[layer].states.front();
  return {first.name, first.speed, first.loop, 0, first.length};
}

bool Animator::Mixing(size_t layer) const { return layer < layers.size() && layers[layer].mixed < layers[layer].mix; }

void Animator::Play(AnimatorName state) {
  if (!Object().Active()) return;
  Prepare();
  for (Layer& layer : layers)
    for (size_t i = 0; i < layer.states.size(); ++i)
      if (AnimatorName(layer.plan->states[i].name) == state) layer.requested = int(i);
}

void Animator::JumpToEnd() {
  for (Layer& layer : layers) {
    // Moving `called` along with the time skips the events in between, and max keeps a clip that
    // is past its end from going back. The picture follows with the next Step.
    layer.called = layer.seconds = std::max(layer.seconds, StateOf(layer).length);
    layer.mixed = layer.mix;
  }
}

bool Animator::Tell(Layer& layer, void (StateBehaviour::*step)(Animator&, const AnimatorState&)) {
  int now = life;
  AnimatorState state = StateOf(layer);
  for (const auto& behaviour : layer.states[layer.current].behaviours) {
    Guarded([&] { ((*behaviour).*step)(*this, state); },
            [&] { return Object().Path() + " in the state " + std::string(state.name); });
    if (life != now) return false;
  }
  return true;
}

void Animator::Animate() {
  if (!Object().Active()) {
    // It was frozen when its object went.
    CeaseToMove();
    return Reset();
  }
  if (!Enabled()) return;
  const Clock& clock = Clock::Get();
  float delta = unscaled ? clock.RealDelta() : clock.Delta();
  int now = life;
  for (size_t i = 0; i < layers.size() && life == now; ++i) Step(layers[i], delta);
}

void Animator::Step(Layer& layer, float delta) {
  int now = life;
  if (layer.requested >= 0 || !layer.entered) {
    if (layer.entered && !Tell(layer, &StateBehaviour::OnExit)) return;
    // A request, or state 0 at the very start, is entered without mixing. The request is cleared
    // before OnEnter runs, so a Play from there is kept for the next frame.
    return Enter(layer, size_t(std::max(std::exchange(layer.requested, -1), 0)), 0);
  }
  State& state = layer.states[layer.current];
  const AnimatorMachine::State& plan = layer.plan->states[layer.current];
  layer.seconds += delta * plan.speed;
  // Mixing ignores the speed of the state, so it also ends in one that is parked at 0.
  layer.mixed += delta;
  if (state.clip) {
    // With a mix of 0.2 and 0.05 passed, the clip counts for 0.25; without a mix nothing is
    // divided.
    state.clip->Show(layer.seconds, layer.mixed < layer.mix ? layer.mixed / layer.mix : 1);
    if (life != now) return;
    float called = std::exchange(layer.called, layer.seconds);
    state.clip->CallEvents(called, layer.seconds, Object(), [&] { return life != now; });
    if (life != now) return;
  }
  if (!Tell(layer, &StateBehaviour::OnUpdate)) return;
  const AnimatorMachine::Transition* way = OpenWay(layer);
  if (!way) return;
  // Only the triggers of the way that is taken are used up; others stay set. This comes before
  // OnExit, so a trigger set there is not lost.
  for (const Condition& condition : way->conditions)
    if (machine->parameters[condition.parameter].kind == AnimatorMachine::Parameter::Kind::Trigger)
      parameters[condition.parameter] = 0;
  if (Tell(layer, &StateBehaviour::OnExit)) Enter(layer, way->to, way->mix);
}

void Animator::Enter(Layer& layer, size_t state, float mix) {
  layer.entered = true;
  layer.current = state;
  layer.seconds = layer.mixed = 0;
  // Below 0, so that an event at time 0 is still due: CallEvents leaves out what lies at or before
  // its start.
  layer.called = -1;
  layer.mix = mix;
  int now = life;
  ShowFirst(layer);
  if (life == now) Tell(layer, &StateBehaviour::OnEnter);
}

void Animator::ShowFirst(Layer& layer) {
  State& state = layer.states[layer.current];
  const auto& clip = layer.plan->states[layer.current].clip;
  if (!clip) return;
  if (!state.clip) state.clip = std::make_unique<BoundClip>(*clip, Object());
  // Listed before it is shown, because Show may switch the object off, and Reset must then restore
  // this clip too.
  if (!std::ranges::count(shown, state.clip.get())) shown.push_back(state.clip.get());
  state.clip->Begin();
  // Begin has just noted the present values, and a mix starts from them with a share of 0.
  state.clip->Show(0, layer.mix > 0 ? 0 : 1);
}

const AnimatorMachine::Transition* Animator::OpenWay(const Layer& layer) const {
  float played = StateOf(layer).Played();
  auto open = [&](const AnimatorMachine::Transition& way) {
    return played >= way.after && std::ranges::all_of(way.conditions, [&](const Condition& one) { return Holds(one); });
  };
  for (const auto& way : layer.plan->anywhere) {
    // Without `again` the current state is passed over, or a condition that stays true would begin
    // it anew every frame.
    if ((way.to != layer.current || way.again) && open(way)) return &way;
  }
  for (const auto& way : layer.plan->states[layer.current].transitions)
    if (open(way)) return &way;
  return nullptr;
}

bool Animator::Holds(const Condition& condition) const {
  float value = parameters[condition.parameter];
  switch (condition.test) {
    case Condition::Test::Set:
      return value != 0;
    case Condition::Test::NotSet:
      return value == 0;
    case Condition::Test::Is:
      return value == condition.value;
    case Condition::Test::IsNot:
      return value != condition.value;
    case Condition::Test::Above:
      return value > condition.value;
    case Condition::Test::Below:
      return value < condition.value;
  }
  return false;
}

}  // namespace engine
