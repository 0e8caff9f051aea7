#pragma once

#include <string>

#include "engine/tree/shared.h"
#include "hotel/people/emote_tasks.h"
#include "level/tree/targeted_behavior.h"

/// What behaviours have to do with the level that is played.
namespace Corvane {

class WaitForLevelEnd : public engine::Task {
 public:
  engine::TaskStatus OnTick() override;
};

/// Has the person's "Routine" tree do something in particular, with the variables of its "Logic" tree, and ends as that
/// does.
class Routine : public TargetedBehavior {
 public:
  static void Describe(engine::Type<Routine>& type);
  void OnStart() override;

 private:
  engine::TreeAsset* behaviorAsset = nullptr;
};

/// The same emote as ever, but done as the furniture of a suite wants it.
class PlayTrainerEmote : public PlayEmote {
 public:
  static void Describe(engine::Type<PlayTrainerEmote>& type);
  void OnStart() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> animationSource;  ///< The suite.
};

class SendEventToAllGuests : public engine::Task {
 public:
  static void Describe(engine::Type<SendEventToAllGuests>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<std::string> eventName{""};
  engine::Shared<engine::Value> argument1, argument2, argument3;
};

/// Reads a variable of the level's director.
class GetDirectorValue : public engine::Task {
 public:
  static void Describe(engine::Type<GetDirectorValue>& type);
  void OnStart() override;

 private:
  engine::Shared<std::string> targetValue{""};
  engine::Shared<engine::Value> storeValue;
};

/// A guest leaves the reception, having moved in or out.
class AnalyticCustomEventAction : public engine::Task {
 public:
  static void Describe(engine::Type<AnalyticCustomEventAction>& type) {
    type.Field("boolParam", &AnalyticCustomEventAction::boolParam);
  }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<bool> boolParam;
};

}  // namespace Corvane
