#pragma once

#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "hotel/people/character.h"

namespace Corvane {

class RigAnimation;

/// The person shows what it feels. Done at the end of that, or at once when it is `instantAction`.
class PlayEmote : public engine::Task {
 public:
  static void Describe(engine::Type<PlayEmote>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 protected:
  Character::Emote emote = Character::Emote::Happy;
  engine::Ref<engine::Animator> animator;

 private:
  void OnEmoteEnd(Character::Emote ended) { complete = ended == emote; }

  bool instantAction = false;
  bool triggerSet = false, complete = false;
  engine::Ref<engine::BehaviorTree> listeningTo;
};

}  // namespace Corvane
