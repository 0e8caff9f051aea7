/*
 * Looks up a person's behaviour trees, walker and animator once at creation, then passes events,
 * emotes and turns on to them. Each of these parts may be missing, and then its share of a call is
 * skipped.
 */
#include "hotel/people/character.h"

#include "engine/base/log.h"
#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void Character::Describe(engine::Type<Character>& type) {
  type.Field("bubblePin", &Character::bubblePin)
      .Field("speechPin", &Character::speechPin)
      .Call("SendBehaviorEvent", &Character::SendBehaviorEvent)
      .Call("PlayEmote", &Character::PlayEmote)
      .Call("FaceCamera", &Character::FaceCamera);
}

void Character::OnCreate() {
  logicBehavior = engine::BehaviorTree::Find(Object(), "Logic");
  routineBehavior = engine::BehaviorTree::Find(Object(), "Routine");
  personWalker = Get<BaseWalker>();
  animator = InChildren<engine::Animator>(engine::Inactive::Include);
  EventManager::Subscribe(this, &Character::Reset);
}

void Character::OnStart() {
  if (logicBehavior) logicBehavior->Variables().Set("self", Object());
}

void Character::SendBehaviorEvent(const std::string& id) {
  engine::Log::Info("{}", id);
  // Both trees get the event, the routine first, so the logic tree reacts after it.
  if (routineBehavior) routineBehavior->SendEvent(id);
  if (logicBehavior) logicBehavior->SendEvent(id);
}

void Character::PlayEmote(Emote emote) {
  if (animator) animator->SetTrigger(engine::EnumName(emote));
}

void Character::FaceCamera() {
  // A two-dimensional walker flattens S to E, so such a person turns to the right side instead.
  if (personWalker) personWalker->Face(CharacterFacing::S);
}

}  // namespace Corvane
