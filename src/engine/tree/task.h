#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/describe/content.h"
#include "engine/describe/described.h"
#include "engine/scene/scene_object.h"

namespace engine {

class BehaviorTree;

enum class TaskStatus { Inactive, Failure, Success, Running };

/// One thing that a behaviour tree does. It is started, ticked once a frame until it is no longer running, and ended;
/// its first tick follows its start at once. What it throws is logged, and it has failed.
class Task : public Referable, public Described {
 public:
  ~Task() override = default;

  virtual void OnLoad() {}                                     ///< Once, when its tree has been loaded.
  virtual void OnStart() {}                                    ///< Before its first tick.
  virtual TaskStatus OnTick() { return TaskStatus::Success; }  ///< Every frame while it runs.
  virtual void OnEnd() {}                                      ///< After its last tick, and when it is cut short.
  virtual void OnPause(bool) {}                                ///< Its tree is paused while it runs, or goes on.
  virtual void Reset() {}                                      ///< Gives its fields the values of a new task.
  virtual std::span<const std::unique_ptr<Task>> Children() const { return {}; }

  /// The tree and the object that it acts for. Without them it throws, and so fails.
  BehaviorTree& Owner() const;
  SceneObject& Object() const;
  /// A component of that object, or null.
  template <class T>
  T* Get() const {
    return Object().Get<T>();
  }
  /// Lets it act for another tree and object, or for any at all when code made it. Its variables stay those of the tree
  /// that it was loaded in.
  void ActFor(BehaviorTree* tree, SceneObject* object);

  bool Active() const { return active; }
  /// Switched off in content, itself or something around it: it never runs.
  bool Disabled() const { return disabled; }

  /// Starts it if need be and ticks it; ends it when it is done. Running also when something ended it meanwhile.
  TaskStatus Run();
  /// Ends it if it runs.
  void End();

 private:
  friend class BehaviorTree;
  friend class TaskList;

  void Load(BehaviorTree& tree, bool switchedOff);
  /// From here on it counts as destroyed, though it may still be at work.
  void Retire();
  template <class Step>
  bool Guard(const Step& step);

  Ref<BehaviorTree> owner;
  Ref<SceneObject> object;
  const std::string* file = nullptr;  ///< Where it was written, for messages.
  int line = 0;
  bool enabled = true, disabled = false, active = false;
};

/// The tasks inside another one. In content they stand there as elements.
class TaskList {
 public:
  TaskList() = default;
  TaskList(TaskList&&) = default;
  TaskList& operator=(TaskList&&) = default;

  void Read(const ContentPlace& place);
  void CopyFrom(const TaskList& other, const Copier& copier);
  std::span<const std::unique_ptr<Task>> All() const { return tasks; }

 private:
  std::vector<std::unique_ptr<Task>> tasks;
};

template <>
struct Content<TaskList> {
  static void Element(TaskList& list, const ContentPlace& place) { list.Read(place); }
  static void Copy(TaskList& to, const TaskList& from, const Copier& copier) { to.CopyFrom(from, copier); }
};

}  // namespace engine
