#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/clip.h"
#include "engine/animation/state_behaviour.h"
#include "engine/describe/assets.h"

namespace engine {

/// The name of an animator's parameter or state, or its hash.
class AnimatorName {
 public:
  constexpr AnimatorName(int hash) : hash(hash) {}
  constexpr AnimatorName(std::string_view name) : hash(Hash(name)) {}
  constexpr AnimatorName(const char* name) : AnimatorName(std::string_view(name)) {}
  AnimatorName(const std::string& name) : AnimatorName(std::string_view(name)) {}

  /// Never 0 for a name, so that 0 may stand for none.
  static constexpr int Hash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ uint8_t(letter)) * 16777619u;
    return hash ? int(hash) : 1;
  }

  int hash;
  bool operator==(const AnimatorName&) const = default;
};

/// What a state machine of an animator looks like; animators share it.
///
///     <animator>
///       <trigger name="Hide"/> <int name="ActiveHoles"/>
///       <state name="Appear" then="Idle">
///         <clip length="0.3"> <track of="scale" keys="0: 0; 0.3 out-back: 1"/> </clip>
///       </state>
///       <state name="Idle"/>
///       <state name="Hide" clip="fade"> <DisableSelf onExit="true"/> <go to="Gone" after="1"/> </state>
///       <any> <go to="Hide" when="Hide"/> </any>
///     </animator>
///
/// It begins in the first state. `then` names the state that follows when the clip has been played. `when` joins
/// conditions with "and": `Hide`, `not Locked`, `Wins is 3`, `Wins is not 3`, `Speed above 0.1`, `Speed below 0.1`.
/// Further layers stand in `<layer name="…">` elements; what they change wins over what the layers before them do.
class AnimatorMachine : public Asset, public ReadsItself {
 public:
  struct Parameter {
    enum class Kind { Bool, Trigger, Int, Float };
    std::string name;
    AnimatorName id = 0;
    Kind kind = Kind::Bool;
    float start = 0;
  };
  struct Condition {
    enum class Test { Set, NotSet, Is, IsNot, Above, Below };
    size_t parameter = 0;
    Test test = Test::Set;
    float value = 0;
  };
  struct Transition {
    static void Describe(Type<Transition>& type);
    std::string toName, when;
    float after = -1;    ///< How often the clip must have been played; below 0 it does not matter.
    float mix = 0;       ///< Seconds in which one clip passes into the other.
    bool again = false;  ///< A way of `any` that also begins its own state anew.

    size_t to = 0;
    std::vector<Condition> conditions;
  };
  struct State {
    static void Describe(Type<State>& type);
    std::string name, clipName, then;
    float speed = 1;   ///< 0 is a state to be parked in.
    float length = 0;  ///< That of its clip; only states without one may have a length of their own.
    bool loop = false;

    std::shared_ptr<const Clip> clip;
    std::vector<Transition> transitions;
    std::vector<std::unique_ptr<StateBehaviour>> behaviours;
  };
  struct Layer {
    std::string name;
    std::vector<State> states;         ///< Never empty.
    std::vector<Transition> anywhere;  ///< Open in every state, and looked at first.
  };

  void Read(const ContentPlace& place) override;

  std::vector<Parameter> parameters;
  std::vector<Layer> layers;

 private:
  void ReadParameter(Parameter::Kind kind, const ContentPlace& place);
  void ReadLayer(const ContentPlace& place);
  State ReadState(const ContentPlace& place);
  void ReadTransitions(std::vector<Transition>& list, const Layer& layer, const ContentPlace& place);
  void Connect(Transition& transition, const Layer& layer, const ContentPlace& place);
  void ReadCondition(Transition& transition, std::string_view text, const ContentPlace& place);

  std::vector<std::shared_ptr<const Clip>> clips;  ///< Those that states may share.
};

}  // namespace engine
