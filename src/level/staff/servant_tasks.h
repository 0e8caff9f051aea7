#pragma once

#include <string>

#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "hotel/places/scene_position.h"
#include "level/staff/servant_role.h"
#include "values/inplaceable.h"

namespace engine {
class Animator;
}

/// What the behaviours of servants are made of.
namespace Corvane {

class Interactable;
class Servant;
class TaskQueue;
class Timer;

/// Waits for the next task of the servant's role, and makes it the servant's own.
class WaitForNextTask : public engine::Task {
 public:
  static void Describe(engine::Type<WaitForNextTask>& type) { type.Field("result", &WaitForNextTask::result); }
  engine::TaskStatus OnTick() override;

 private:
  static void RememberIdlePosition(const Servant& servant, const engine::SceneObject& station);

  engine::Shared<engine::Ref<engine::SceneObject>> result;
};

/// At a reception of several desks: waits until something else is to be done.
class WaitForTask : public engine::Task {
 public:
  engine::TaskStatus OnTick() override;
};

class GetServantTaskQueue : public engine::Task {
 public:
  static void Describe(engine::Type<GetServantTaskQueue>& type);
  engine::TaskStatus OnTick() override;

 private:
  ServantRole servantRole = ServantRole::Bellboy;
  engine::Shared<engine::Ref<engine::SceneObject>> result;
};

/// Does the servant's task, now that it stands there.
class Interact : public engine::Task {
 public:
  /// Told to everyone when it begins and when it ends.
  struct StateChange {
    engine::Ref<Servant> servant;
    engine::Ref<Corvane::Interactable> interactable;
    bool end;
    bool success;  ///< Means something only at the end.
  };

  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 protected:
  virtual Servant* FindServant() const { return Get<Servant>(); }

 private:
  /// Begins, or refuses; a task that only came a moment too early is asked again.
  void Begin();
  void BeginWork();
  engine::Animator* StationAnimator() const;

  engine::Ref<Servant> servant;
  engine::Ref<Interactable> interactable;
  engine::Ref<engine::SceneObject> station;
  engine::TaskStatus status = engine::TaskStatus::Inactive;
  bool failStart = false;
  bool isEarly = false;
  double patience = 0;  ///< The time until which it may still become possible.
};

/// Has a certain servant do a certain thing.
class DirectedInteract : public Interact {
 public:
  static void Describe(engine::Type<DirectedInteract>& type);
  void OnStart() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> character, target;
};

/// Waits until a servant begins or ends something.
class WaitForServant : public engine::Task {
 public:
  enum class EventType { StartInteraction, CompleteInteraction, FailInteraction, EndInteraction };

  static void Describe(engine::Type<WaitForServant>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;

 private:
  void OnStateChange(const Interact::StateChange& event);

  ServantRole servant = ServantRole::Bellboy;
  EventType state = EventType::StartInteraction;
  SceneObject interactable;  ///< Any when there is none.
  bool success = false;
};

/// The servant works for a while, under a little clock.
class ServantPerformOperation : public engine::Task {
 public:
  static void Describe(engine::Type<ServantPerformOperation>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  Inplaceable<float> operationTime{1};
  bool ignoreBooster = false;
  std::string triggerOnName = "Operating", triggerOffName = "OperatingOff", toggleName, intName;
  int intInValue = 0, intOutValue = 0;
  engine::Ref<Timer> timer;
  float remainingTime = 0;
};

}  // namespace Corvane
