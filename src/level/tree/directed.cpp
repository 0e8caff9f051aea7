/*
 * Binds a task to another person's tree and object. Directed calls this before the action's own
 * OnStart, so that already finds the right person; without a Character it throws.
 */
#include "level/tree/directed.h"

#include <stdexcept>

#include "hotel/people/character.h"

namespace Corvane {

void ActForCharacter(engine::Task& task, engine::Ref<engine::SceneObject> who) {
  const auto* character = who ? who->Get<Character>() : nullptr;
  if (!character) throw std::runtime_error("there is no such person");
  engine::BehaviorTree* routine = character->RoutineBehavior();
  task.ActFor(routine ? routine : character->LogicBehavior(), &character->Object());
}

}  // namespace Corvane
