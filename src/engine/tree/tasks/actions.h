#pragma once

#include <string>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/tree/shared.h"
#include "engine/tree/task.h"

namespace engine::tasks {

/// Waits so many `seconds`, or a chance time from there up to `most`. It waits in game time, which stands still while
/// the game is paused, unless it is told to wait in `real` time.
class Wait : public Task {
 public:
  static void Describe(Type<Wait>& type);
  void OnStart() override;
  TaskStatus OnTick() override;
  void OnPause(bool paused) override;

 private:
  double Now() const;

  Shared<float> seconds{1}, most;
  bool real = false;
  double until = 0;  ///< While its tree is paused: what is left.
};

/// Waits until its tree is sent an event, whose arguments it can store. Events from before its start do not count.
class WaitForEvent : public Task {
 public:
  static void Describe(Type<WaitForEvent>& type);
  void OnStart() override;
  TaskStatus OnTick() override;
  void OnEnd() override;

 protected:
  void Hear(std::span<const Value> arguments);

  Shared<std::string> eventName{""};
  Shared<Value> storedValue1, storedValue2, storedValue3;
  bool eventReceived = false;

 private:
  Ref<BehaviorTree> listeningTo;
  std::string listeningFor;
};

/// Succeeds when all that is asked of the value holds: `<Compare variable="$orders" greater="0"/>`.
class Compare : public Task {
 public:
  static void Describe(Type<Compare>& type);
  TaskStatus OnTick() override;

 private:
  Shared<Value> variable, equals, differs, less, greater;
};

/// Succeeds when the variable holds an object or asset.
class IsSet : public Task {
 public:
  static void Describe(Type<IsSet>& type) { type.Field("variable", &IsSet::variable); }
  TaskStatus OnTick() override;

 private:
  Shared<Value> variable;
};

/// `<Set variable="$seat" to="$desk"/>`
class Set : public Task {
 public:
  static void Describe(Type<Set>& type) { type.Field("variable", &Set::variable).Field("to", &Set::to); }
  TaskStatus OnTick() override;

 private:
  Shared<Value> variable, to;
};

/// Calls an operation by name, of the tree's object or `on` another one, `with` up to three arguments. It fails when
/// the call does, or when the result is not what it `equals`.
class Call : public Task {
 public:
  static void Describe(Type<Call>& type);
  TaskStatus OnTick() override;

 private:
  Operation operation;
  Shared<Ref<SceneObject>> on;
  std::vector<Shared<Value>> with;
  Shared<Value> result, equals;
};

/// Tells an event to its own tree, or to the trees of another object: all, or the one of the name `tree`.
class SendEvent : public Task {
 public:
  static void Describe(Type<SendEvent>& type);
  TaskStatus OnTick() override;

 private:
  Shared<std::string> event{""};
  Shared<Ref<SceneObject>> to;
  Shared<std::string> tree;
  std::vector<Shared<Value>> with;
};

/// Its own object unless another one is named.
class SetActive : public Task {
 public:
  static void Describe(Type<SetActive>& type);
  TaskStatus OnTick() override;

 private:
  Shared<Ref<SceneObject>> object;
  Shared<bool> active{true};
};

/// Its own object unless another one is named.
class Destroy : public Task {
 public:
  static void Describe(Type<Destroy>& type) { type.Field("object", &Destroy::object); }
  TaskStatus OnTick() override;

 private:
  Shared<Ref<SceneObject>> object;
};

/// Writes to the log, for those who make trees.
class Log : public Task {
 public:
  static void Describe(Type<Log>& type) { type.Field("text", &Log::text); }
  TaskStatus OnTick() override;

 private:
  Shared<Value> text;
};

}  // namespace engine::tasks
