/*
 * Reads a state machine from XML into parameters and layers of states. Read takes the parameters
 * and shared clips first, then each layer; ReadLayer makes all states of a layer before it
 * connects their ways. Names of states and parameters thus become plain indices, which animators
 * use without a further check, so a wrong name is reported and never leaves an index beyond its
 * list.
 */
#include "engine/animation/animator_machine.h"

#include <algorithm>

#include "engine/base/text.h"

namespace engine {

using Kind = AnimatorMachine::Parameter::Kind;
using Test = AnimatorMachine::Condition::Test;

static constexpr std::pair<std::string_view, Kind> kinds[] = {
    {"bool", Kind::Bool}, {"trigger", Kind::Trigger}, {"int", Kind::Int}, {"float", Kind::Float}};

// The order counts: "Wins is not 3" contains " is " as well, so " is not " must be tried first.
// The spaces keep these words from being found inside a longer one.
static constexpr std::pair<std::string_view, Test> tests[] = {
    {" is not ", Test::IsNot}, {" is ", Test::Is}, {" above ", Test::Above}, {" below ", Test::Below}};

static constexpr std::string_view parts[] = {"state", "any", "clip", "layer"};

/// The place in the list, or its size when nothing there has the name.
template <class List>
static size_t IndexOf(const List& list, std::string_view name) {
  return size_t(std::ranges::find_if(list, [&](const auto& one) { return one.name == name; }) - list.begin());
}

void AnimatorMachine::Transition::Describe(Type<Transition>& type) {
  type.Field("to", &Transition::toName)
      .Field("when", &Transition::when)
      .Field("after", &Transition::after)
      .Field("mix", &Transition::mix)
      .Field("again", &Transition::again);
}

void AnimatorMachine::State::Describe(Type<State>& type) {
  type.Field("name", &State::name)
      .Field("clip", &State::clipName)
      .Field("then", &State::then)
      .Field("speed", &State::speed)
      .Field("length", &State::length)
      .Field("loop", &State::loop);
}

void AnimatorMachine::Read(const ContentPlace& place) {
  // Parameters and clips first: states use them wherever they stand.
  for (pugi::xml_node node : place.node.children()) {
    std::string_view is = node.name();
    const auto* kind = std::ranges::find(kinds, is, &std::pair<std::string_view, Kind>::first);
    if (kind != std::end(kinds)) {
      ReadParameter(kind->second, place.At(node));
    } else if (is == "clip") {
      auto clip = std::make_shared<Clip>();
      clip->Read(place.At(node));
      clips.push_back(std::move(clip));
    } else if (node.type() == pugi::node_element && !std::ranges::count(parts, is)) {
      place.At(node).Error("an animator holds state, any, clip, layer, bool, trigger, int and float");
    }
  }
  // The root itself is the first layer, so its states need no layer element around them.
  ReadLayer(place);
  for (pugi::xml_node node : place.node.children("layer")) ReadLayer(place.At(node));
}

void AnimatorMachine::ReadParameter(Kind kind, const ContentPlace& place) {
  Parameter& parameter = parameters.emplace_back();
  parameter.name = place.node.attribute("name").value();
  parameter.id = parameter.name;
  parameter.kind = kind;
  pugi::xml_attribute start = place.node.attribute("value");
  if (!start) return;
  // Read as a bool but stored as 1 or 0, since parameters of every kind are kept as floats.
  if (bool set = false; kind == Kind::Bool) {
    ReadValue(set, start.value(), place);
    parameter.start = set;
  } else {
    ReadValue(parameter.start, start.value(), place);
  }
}

void AnimatorMachine::ReadLayer(const ContentPlace& place) {
  Layer layer;
  layer.name = place.node.attribute("name").value();
  for (pugi::xml_node node : place.node.children("state")) layer.states.push_back(ReadState(place.At(node)));
  // The layer is dropped, because animators begin in state 0 without asking whether there is one.
  if (layer.states.empty()) return place.Error("there is no state");
  size_t index = 0;
  for (pugi::xml_node node : place.node.children("state")) {
    // These are the same nodes in the same order as above, and each gave one state, so the index
    // fits.
    State& state = layer.states[index++];
    ReadTransitions(state.transitions, layer, place.At(node));
    if (state.then.empty()) continue;
    // `then` becomes a way like the others, open when the clip has been played once: at speed 1
    // and a length of 0.3, after 0.3 seconds. It stands last, so the state's own ways are tried
    // before it.
    Transition& next = state.transitions.emplace_back();
    next.toName = state.then;
    next.after = 1;
    Connect(next, layer, place.At(node));
  }
  for (pugi::xml_node node : place.node.children("any")) ReadTransitions(layer.anywhere, layer, place.At(node));
  layers.push_back(std::move(layer));
}

AnimatorMachine::State AnimatorMachine::ReadState(const ContentPlace& place) {
  State state;
  ReadAttributes(&state, TypeOf<State>(), place);
  if (!state.clipName.empty()) {
    auto shared = std::ranges::find(clips, state.clipName, [](const auto& clip) { return clip->name; });
    if (shared != clips.end())
      state.clip = *shared;
    else
      place.Error("there is no clip \"{}\"", state.clipName);
  }
  for (pugi::xml_node node : place.node.children()) {
    if (node.type() != pugi::node_element || std::string_view(node.name()) == "go") continue;
    if (std::string_view(node.name()) == "clip") {
      auto own = std::make_shared<Clip>();
      own->Read(place.At(node));
      // The name appears in the log when a track does not find its target.
      if (own->name.empty()) own->name = state.name;
      state.clip = std::move(own);
      continue;
    }
    if (auto behaviour = MakeNamed<StateBehaviour>(place.At(node))) state.behaviours.push_back(std::move(behaviour));
  }
  // A clip inside the state has replaced a shared one by now. Its length and loop override what
  // the attributes said.
  if (state.clip) {
    state.length = state.clip->length;
    state.loop = state.clip->loop;
  }
  return state;
}

void AnimatorMachine::ReadTransitions(std::vector<Transition>& list, const Layer& layer, const ContentPlace& place) {
  for (pugi::xml_node node : place.node.children("go")) {
    Transition transition;
    ReadItem(transition, place.At(node));
    Connect(transition, layer, place.At(node));
    list.push_back(std::move(transition));
  }
}

void AnimatorMachine::Connect(Transition& transition, const Layer& layer, const ContentPlace& place) {
  transition.to = IndexOf(layer.states, transition.toName);
  if (transition.to == layer.states.size()) {
    place.Error("there is no state \"{}\"", transition.toName);
    // An index that exists, so that entering the state cannot run past the list.
    transition.to = 0;
  }
  std::string_view rest = transition.when;
  while (!rest.empty()) {
    // "Wins is 3 and not Locked" has its end at 9, so 14 letters go and "not Locked" is left; the
    // last part finds no " and " and takes all the rest.
    size_t end = std::min(rest.find(" and "), rest.size());
    ReadCondition(transition, Trimmed(rest.substr(0, end)), place);
    rest.remove_prefix(std::min(end + 5, rest.size()));
  }
  // Such a way would be open in every frame, whatever happens.
  if (transition.conditions.empty() && transition.after < 0)
    place.Error("a way to another state needs \"when\" or \"after\"");
}

void AnimatorMachine::ReadCondition(Transition& transition, std::string_view text, const ContentPlace& place) {
  Condition condition;
  std::string_view name = text;
  if (text.starts_with("not ")) {
    condition.test = Test::NotSet;
    name.remove_prefix(4);
  }
  // In "Speed above 0.1" the word is found at 5, so the name is "Speed" and the value starts at
  // 12.
  for (const auto& [word, test] : tests) {
    size_t at = text.find(word);
    if (at == std::string_view::npos) continue;
    condition.test = test;
    name = text.substr(0, at);
    ReadValue(condition.value, text.substr(at + word.size()), place);
    break;
  }
  condition.parameter = IndexOf(parameters, name);
  if (condition.parameter == parameters.size()) {
    // No count of plays reaches infinity, so the way stays shut instead of opening without this
    // condition. It also keeps Connect from complaining about a missing "when" on top.
    transition.after = std::numeric_limits<float>::infinity();
    return place.Error("there is no parameter \"{}\"", name);
  }
  transition.conditions.push_back(condition);
}

}  // namespace engine
