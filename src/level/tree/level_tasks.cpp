/*
 * Connects behaviour trees with the running level: they wait for its end, send events to guests,
 * read the director's variables and start a person's routine. Tasks that can't do without their
 * target throw in OnStart.
 */
#include "level/tree/level_tasks.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/tree/tree_asset.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/character_rig_state.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/rooms/suite.h"

namespace Corvane {

using engine::TaskStatus;

TaskStatus WaitForLevelEnd::OnTick() { return LevelController::Playing() ? TaskStatus::Running : TaskStatus::Success; }

void Routine::Describe(engine::Type<Routine>& type) { type.Field("behaviorAsset", &Routine::behaviorAsset); }

void Routine::OnStart() {
  const auto* character = Get<Character>();
  behavior = character ? character->RoutineBehavior() : nullptr;
  if (!behavior) throw std::runtime_error("there is no \"Routine\" tree");
  WarnIfRunning();
  behavior->SetTree(behaviorAsset);
  // The variables are shared once the new tree is set and before the base goes on with it. A
  // person without a "Logic" tree runs the routine on its own variables.
  if (character->LogicBehavior()) behavior->Variables().ShareAllOf(character->LogicBehavior()->Variables());
  TargetedBehavior::OnStart();
}

void PlayTrainerEmote::Describe(engine::Type<PlayTrainerEmote>& type) {
  type.Base<PlayEmote>().Field("animationSource", &PlayTrainerEmote::animationSource);
}

void PlayTrainerEmote::OnStart() {
  PlayEmote::OnStart();
  const auto source = animationSource.Get();
  const auto* suite = source ? source->Get<Suite>() : nullptr;
  // The state to change is found by the name of the emote, used as a tag. If the suite or that
  // state is missing, the clip stays as it was and the emote plays as usual.
  auto* moves = animator ? animator->Tagged<RigAnimation>(engine::EnumName(emote)) : nullptr;
  if (suite && moves) moves->animationClip = suite->GuestAnimation();
}

void SendEventToAllGuests::Describe(engine::Type<SendEventToAllGuests>& type) {
  type.Field("eventName", &SendEventToAllGuests::eventName)
      .Field("argument1", &SendEventToAllGuests::argument1)
      .Field("argument2", &SendEventToAllGuests::argument2)
      .Field("argument3", &SendEventToAllGuests::argument3);
}

TaskStatus SendEventToAllGuests::OnTick() {
  // All three arguments are passed each time, whether or not the event needs them.
  LevelDirector::SendEventToAllGuests(eventName, {argument1.Get(), argument2.Get(), argument3.Get()});
  return TaskStatus::Success;
}

void GetDirectorValue::Describe(engine::Type<GetDirectorValue>& type) {
  type.Field("targetValue", &GetDirectorValue::targetValue).Field("storeValue", &GetDirectorValue::storeValue);
}

void GetDirectorValue::OnStart() {
  const LevelDirector* director = LevelDirector::Instance();
  engine::BehaviorTree* tree = director ? director->Behavior() : nullptr;
  const auto variable = tree ? tree->Variables().Find(targetValue.Get()) : nullptr;
  // A missing director, a director without a tree and an unknown name all end here. Otherwise the
  // value is read once, at the start; later changes need another run of the task.
  if (!variable) throw std::runtime_error("the level's director has no variable \"" + targetValue.Get() + '"');
  storeValue.Set(variable->Get());
}

TaskStatus AnalyticCustomEventAction::OnTick() {
  EventManager::Fire(Game_GuestLeaveFromReception{boolParam});
  return TaskStatus::Success;
}

}  // namespace Corvane
