/*
 * Runs a tree of tasks for one object: `Load` copies the asset's tasks under a root sequence when
 * they are first needed, and `OnFrame` runs that root until its result is no longer Running. A
 * start that has to wait is kept in `due`, which `OnStart` and `OnFrame` look at.
 */
#include "engine/tree/behavior_tree.h"

#include "engine/tree/tasks/flow.h"
#include "engine/tree/tree_asset.h"

namespace engine {

void BehaviorTree::Describe(Type<BehaviorTree>& type) {
  type.Field("name", &BehaviorTree::name)
      .Field("tree", &BehaviorTree::tree)
      .Field("runsByItself", &BehaviorTree::runsByItself)
      .Field("started", &BehaviorTree::started)
      .Field("ended", &BehaviorTree::ended)
      .Call("SendEvent", &BehaviorTree::SendNamed);
}

BehaviorTree* BehaviorTree::Find(const SceneObject& object, std::string_view name) {
  for (const auto& component : object.Components())
    if (auto* one = SceneObject::As<BehaviorTree>(*component); one && one->name == name) return one;
  return nullptr;
}

// Running

void BehaviorTree::Run() {
  if (Running()) return;
  due = !ActiveAndEnabled();
  if (due) return;
  Load();
  status = TaskStatus::Running;
  paused = false;
  started.Invoke(Object(), this);
}

void BehaviorTree::Stop() {
  // Also calls off a start that is still waiting.
  due = false;
  if (!Running()) return;
  root->End();
  Finish(TaskStatus::Failure);
}

void BehaviorTree::Finish(TaskStatus result) {
  status = result;
  ended.Invoke(Object(), this);
}

void BehaviorTree::Pause(bool value) {
  if (!Running() || paused == value) return;
  paused = value;
  for (Task* task : ActiveTasks<Task>()) task->OnPause(value);
}

void BehaviorTree::OnActivate() { due = due || (tree && runsByItself); }
void BehaviorTree::OnStart() {
  if (due) Run();
}

void BehaviorTree::OnFrame() {
  // Replaced tasks are freed only here, since one of them may itself have called `SetTree` and
  // still be running at that moment.
  retired.clear();
  if (due) Run();
  if (!Running() || paused) return;
  TaskStatus result = root->Run();
  if (result != TaskStatus::Running) Finish(result);
}

void BehaviorTree::OnDeactivate() { Stop(); }

// What it does

void BehaviorTree::SetTree(TreeAsset* value) {
  // Both are read before `Stop`, which resets them.
  bool again = Running(), wanted = due;
  Stop();
  tree = value;
  if (root) {
    root->Retire();
    retired.push_back(std::move(root));
  }
  loaded = false;
  Load();
  if (again)
    Run();
  else
    due = wanted || (tree && runsByItself && ActiveAndEnabled());
}

const std::string& BehaviorTree::TreePath() const {
  static const std::string none = "no tree";
  return tree ? tree->Path() : none;
}

const std::shared_ptr<VariableTable>& BehaviorTree::SharedVariables() {
  Load();
  return variables;
}

std::span<const std::unique_ptr<Task>> BehaviorTree::AllTasks() {
  Load();
  return root->Children();
}

void BehaviorTree::Load() {
  if (loaded) return;
  // Set before the tasks are copied: their shared fields ask for `SharedVariables`, which calls
  // `Load` again and has to return at once. For the same reason the table is made before the
  // copying.
  loaded = true;
  if (!variables) variables = std::make_shared<VariableTable>();
  auto sequence = std::unique_ptr<tasks::Sequence>(MakeDescribed<tasks::Sequence>());
  if (tree) {
    tree->DeclareIn(*variables);
    Copier copier;
    copier.tree = this;
    sequence->CopyChildren(tree->Tasks(), copier);
  }
  // Comes after the declarations, so that a declared "self" gives way to the object.
  variables->Set("self", Object());
  root = std::move(sequence);
  root->Load(*this, false);
}

}  // namespace engine
