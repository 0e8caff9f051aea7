#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/scene/component.h"
#include "engine/tree/event_handlers.h"
#include "engine/tree/task.h"
#include "engine/tree/variable.h"

namespace engine {

class TreeAsset;

/// Lets its object follow a behaviour. An object may have several, told apart by their names:
///
///     <BehaviorTree name="Logic" tree="trees/guest"/>
///     <BehaviorTree name="Routine" runsByItself="false"/>
///
/// It begins in its first frame and whenever its object has become active again, and ends when that is deactivated.
class BehaviorTree : public Component {
 public:
  static void Describe(Type<BehaviorTree>& type);
  /// The object's tree of that name, or null.
  static BehaviorTree* Find(const SceneObject& object, std::string_view name);

  const std::string& Name() const { return name; }

  // Running

  /// It counts as running at once; its tasks begin with its next frame. When it cannot run yet it begins once its
  /// object is active and itself enabled.
  void Run();
  /// Ends the tasks at work, the innermost first. A tree that was stopped has failed.
  void Stop();
  void Restart() { Stop(), Run(); }
  void Pause(bool value);
  bool Running() const { return status == TaskStatus::Running; }
  /// Inactive until it first runs; Success or Failure once it has ended.
  TaskStatus Status() const { return status; }

  Signal<BehaviorTree*> started, ended;

  // What it does

  /// Follows another behaviour from now on. One that is running ends, and the new one runs in its place.
  void SetTree(TreeAsset* value);
  TreeAsset* Tree() const { return tree; }
  /// The behaviour's path, for messages.
  const std::string& TreePath() const;

  /// They outlive a change of the behaviour, except that it declares its own anew. "self" is always the tree's object.
  VariableTable& Variables() { return *SharedVariables(); }
  const std::shared_ptr<VariableTable>& SharedVariables();

  /// All tasks that are a `T`, in the order in which they stand in the tree, whether or not it runs.
  template <class T>
  std::vector<T*> Tasks() {
    std::vector<T*> found;
    Collect(AllTasks(), found, false);
    return found;
  }
  /// Those of them that are at work.
  template <class T>
  std::vector<T*> ActiveTasks() {
    std::vector<T*> found;
    Collect(AllTasks(), found, true);
    return found;
  }

  // Events: told to whoever listens at that moment, whether or not the tree runs

  /// With up to three arguments of any type, or a list of `Value`s.
  template <class... Args>
  void SendEvent(std::string_view event, const Args&... arguments) {
    static_assert(sizeof...(Args) <= 3, "events have up to three arguments");
    if constexpr (sizeof...(Args) == 1 && (std::is_convertible_v<const Args&, std::span<const Value>> && ...)) {
      handlers.Tell(event, arguments...);
    } else {
      const std::array<Value, sizeof...(Args)> values{Value(arguments)...};
      handlers.Tell(event, values);
    }
  }
  /// For content: one without arguments.
  void SendNamed(const std::string& event) { SendEvent(event); }
  /// Sends it to all trees of the object.
  template <class... Args>
  static void SendEventTo(const SceneObject& object, std::string_view event, const Args&... arguments) {
    for (size_t i = 0; i < object.Components().size(); ++i)
      if (auto* one = SceneObject::As<BehaviorTree>(*object.Components()[i])) one->SendEvent(event, arguments...);
  }
  /// The method hears the events whose number and types of arguments are its own, or all of them when it takes a
  /// `std::span<const Value>`.
  template <class T, class Method>
  void Listen(std::string_view event, T* target, Method method) {
    handlers.Add(event, target, method);
  }
  /// Takes back one equal listener.
  template <class T, class Method>
  void Unlisten(std::string_view event, T* target, Method method) {
    handlers.Remove(event, target, method);
  }

  void OnActivate() override;
  void OnStart() override;
  void OnFrame() override;
  void OnDeactivate() override;

 private:
  /// Makes the tasks and variables of its behaviour, once. Needed before the first of them is used, and that may be
  /// long before the first frame.
  void Load();
  void Finish(TaskStatus result);
  std::span<const std::unique_ptr<Task>> AllTasks();
  template <class T>
  static void Collect(std::span<const std::unique_ptr<Task>> tasks, std::vector<T*>& found, bool onlyActive) {
    for (const auto& task : tasks) {
      if (onlyActive && !task->Active()) continue;
      if (T* fitting = dynamic_cast<T*>(task.get())) found.push_back(fitting);
      Collect(task->Children(), found, onlyActive);
    }
  }

  std::string name;
  TreeAsset* tree = nullptr;
  bool runsByItself = true;

  std::shared_ptr<VariableTable> variables;
  std::unique_ptr<Task> root;
  std::vector<std::unique_ptr<Task>> retired;  ///< Replaced tasks, which may still be at work.
  EventHandlers handlers;
  TaskStatus status = TaskStatus::Inactive;
  bool loaded = false, due = false, paused = false;
};

}  // namespace engine
