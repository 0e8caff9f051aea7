#pragma once

#include <vector>

#include "engine/base/enum_names.h"
#include "engine/tree/shared.h"
#include "engine/tree/task.h"

/// The tasks that every behaviour tree may use; content names them as they are called here.
namespace engine::tasks {

/// A task made of others.
class Composite : public Task {
 public:
  static void Describe(Type<Composite>& type);

  void OnLoad() override;
  void OnEnd() override;
  std::span<const std::unique_ptr<Task>> Children() const override { return children.All(); }
  void CopyChildren(const TaskList& source, const Copier& copier) { children.CopyFrom(source, copier); }

 protected:
  /// Runs one of `steps`. Running also when this task itself was ended meanwhile, so that nothing more begins.
  TaskStatus RunStep(size_t index);

  std::vector<Task*> steps;  ///< The children that are not switched off.

 private:
  TaskList children;
};

/// One after the other, until one fails.
class Sequence : public Composite {
 public:
  void OnStart() override { next = 0; }
  TaskStatus OnTick() override;

 protected:
  size_t next = 0;
};

/// One after the other, until one succeeds.
class Selector : public Composite {
 public:
  void OnStart() override { next = 0; }
  TaskStatus OnTick() override;

 protected:
  size_t next = 0;
};

/// The same by chance, and nothing succeeds again before all others have.
class RandomSelector : public Selector {
 public:
  void OnStart() override;
  TaskStatus OnTick() override;

 private:
  size_t fresh = 0;  ///< So many steps in front have not succeeded yet.
};

/// All at once, until one fails or all have succeeded.
class Parallel : public Composite {
 public:
  void OnStart() override { done.assign(steps.size(), false); }
  TaskStatus OnTick() override;

 private:
  std::vector<bool> done;
};

/// All at once, until the first is finished; its result counts.
class Race : public Composite {
 public:
  TaskStatus OnTick() override;
};

// Those below change what their tasks, done one after the other, amount to.

/// Does its tasks again and again: for ever, so many `times`, or `until` they fail or succeed. What begins and ends
/// within one frame is repeated in the next one.
class Repeat : public Sequence {
 public:
  enum class Until { Never, Failure, Success };

  static void Describe(Type<Repeat>& type);
  void OnStart() override;
  TaskStatus OnTick() override;

 private:
  Shared<int> times;
  Until until = Until::Never;
  int left = 0;
  bool underway = false;  ///< They began in an earlier frame.
};

/// Succeeds when they fail, and the other way round.
class Invert : public Sequence {
 public:
  TaskStatus OnTick() override;
};

class ForceSuccess : public Sequence {
 public:
  TaskStatus OnTick() override;
};

class ForceFailure : public Sequence {
 public:
  TaskStatus OnTick() override;
};

/// Its first task is a condition that is asked every frame; as soon as it fails, the others are cut short and this task
/// has failed.
class While : public Sequence {
 public:
  void OnStart() override;
  TaskStatus OnTick() override;

 private:
  bool conditional = false;
};

}  // namespace engine::tasks

template <>
struct engine::EnumNames<engine::tasks::Repeat::Until> {
  using Until = tasks::Repeat::Until;
  static constexpr std::pair<const char*, Until> names[] = {
      {"never", Until::Never}, {"failure", Until::Failure}, {"success", Until::Success}};
};
