#pragma once

#include "engine/tree/shared.h"
#include "engine/tree/task.h"

namespace Corvane {

/// Makes the task act for another person, as if that person's own "Routine" tree, or else its "Logic" tree, did it.
void ActForCharacter(engine::Task& task, engine::Ref<engine::SceneObject> who);

/// What a behaviour has another person do.
template <class Action>
class Directed : public Action {
 public:
  static void Describe(engine::Type<Directed>& type) {
    type.template Base<Action>().Field("character", &Directed::character);
  }

  void OnStart() override {
    ActForCharacter(*this, character);
    Action::OnStart();
  }

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> character;
};

}  // namespace Corvane
