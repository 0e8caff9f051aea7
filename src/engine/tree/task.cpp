/*
 * Carries a task through its life: loaded with its tree, started, ticked, ended and at last
 * retired. Run does the start and the first tick in one call, and ends the task unless it is still
 * running. The hooks called here go through Guard, whose false result after OnStart keeps the tick
 * from happening. TaskList owns the tasks that it reads from content or copies from another list.
 */
#include "engine/tree/task.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/tree/behavior_tree.h"

namespace engine {

BehaviorTree& Task::Owner() const {
  if (!owner) throw std::runtime_error("the tree that the task acts for is gone");
  return *owner;
}

SceneObject& Task::Object() const {
  if (!object) throw std::runtime_error("the object that the task acts for is gone");
  return *object;
}

void Task::ActFor(BehaviorTree* tree, SceneObject* target) {
  owner = tree;
  object = target;
}

template <class Step>
bool Task::Guard(const Step& step) {
  return Guarded(step, [&] {
    std::string name = ClassName(typeid(*this));
    if (file) name = fmt::format("{}:{}: <{}>", *file, line, name);
    return object ? object->Path() + ", " + name : name;
  });
}

TaskStatus Task::Run() {
  TaskStatus status = TaskStatus::Failure;
  bool sound = true;
  if (!active) {
    // Set before OnStart, so that an End called from within OnStart finds the task active and
    // still runs OnEnd.
    active = true;
    if (HasDescription()) Description().TellAlongside(*this, true);
    sound = Guard([&] { OnStart(); });
  }
  // After a failed start, or a tick that throws, status keeps its first value, Failure.
  if (sound && active) Guard([&] { status = OnTick(); });
  if (!active || status == TaskStatus::Running) return TaskStatus::Running;
  End();
  return status == TaskStatus::Success ? status : TaskStatus::Failure;
}

void Task::End() {
  if (!active) return;
  // Cleared before OnEnd, so that a second End from in there returns at once.
  active = false;
  if (HasDescription()) Description().TellAlongside(*this, false);
  Guard([&] { OnEnd(); });
}

void Task::Load(BehaviorTree& tree, bool switchedOff) {
  ActFor(&tree, &tree.Object());
  file = &tree.TreePath();
  disabled = switchedOff || !enabled;
  // Children come first, since the OnLoad of a Composite asks them whether they are disabled.
  for (const auto& child : Children()) child->Load(tree, disabled);
  Guard([&] { OnLoad(); });
}

void Task::Retire() {
  for (const auto& child : Children()) child->Retire();
  Release();
}

void TaskList::Read(const ContentPlace& place) {
  std::unique_ptr<Task> task = ChooseNamed<Task>(place);
  if (!task) return;
  task->line = place.file.LineOf(place.node);
  if (pugi::xml_attribute enabled = place.node.attribute("enabled")) ReadValue(task->enabled, enabled.value(), place);
  ReadDescribed(*task, place, "enabled");
  tasks.push_back(std::move(task));
}

void TaskList::CopyFrom(const TaskList& other, const Copier& copier) {
  tasks.clear();
  tasks.reserve(other.tasks.size());
  for (const auto& task : other.tasks) {
    std::unique_ptr<Task> copy(dynamic_cast<Task*>(CopyDescribed(*task, copier).release()));
    copy->line = task->line;
    copy->enabled = task->enabled;
    tasks.push_back(std::move(copy));
  }
}

}  // namespace engine
