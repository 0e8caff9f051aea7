/*
 * Runs several interactables as one task. OnStart makes a fresh list of nodes, the preferred
 * choice first, whose statuses tell what runs, what is done and what never began. The selector
 * starts its parts right there and updates the running ones together, while the sequence starts a
 * part only when OnUpdate reaches it. Both pass the end on to parts that were started or refused,
 * so that these can tidy up after themselves.
 */
#include "level/interactables/interactable_composite.h"

#include "level/staff/servant.h"

namespace Corvane {

using engine::TaskStatus;

void InteractableComposite::Describe(engine::Type<InteractableComposite>& type) {
  type.Base<Interactable>()
      .Field("options", &InteractableComposite::options)
      .Field("priorityChoice", &InteractableComposite::priorityChoice);
}

std::vector<InteractableComposite::InteractableNode> InteractableComposite::Nodes() const {
  std::vector<InteractableNode> nodes{{priorityChoice}};
  for (const auto& option : options) nodes.push_back({option});
  return nodes;
}

bool InteractableComposite::TryStartNode(InteractableNode& node, Servant& servant) {
  const bool starts = node.interactable->CanStart(&servant, &HintBuffer).IsReadyToStart;
  node.status = starts ? TaskStatus::Running : TaskStatus::Failure;
  if (starts)
    node.interactable->OnStart(servant);
  else
    PingHintBuffer();
  return starts;
}

void InteractableComposite::EndRunning(std::vector<InteractableNode>& nodes, Servant* servant) {
  for (InteractableNode& node : nodes) {
    // Parts that are done are left out, since the callers end those with their own status. The
    // others get Failure, on which a timed station gives back its fuel.
    if (node.status != TaskStatus::Running) continue;
    node.status = TaskStatus::Failure;
    if (node.interactable) node.interactable->OnEnd(servant, node.status);
  }
}

void InteractableSelector::Describe(engine::Type<InteractableSelector>& type) {
  type.Base<InteractableComposite>().Field("mode", &InteractableSelector::mode);
}

// The parts are asked without a list, and only the hint of the chosen answer is written at the
// end. FirstActive takes the answer of the first usable part, even a refusal.
// StartUntilFirstSuccess takes the first that is ready, or refuses without a hint when none is.
Interactable::CanStartResult InteractableSelector::CanStart(Servant* servant, HintList* hints) {
  CanStartResult result = Refused();
  for (const InteractableNode& node : Nodes()) {
    if (!node.Usable()) continue;
    const CanStartResult one = node.interactable->CanStart(servant, nullptr);
    if (mode == Mode::StartUntilFirstSuccess && !one.IsReadyToStart) continue;
    result = one;
    if (mode != Mode::StartAll) break;
  }
  return WithHint(result, hints);
}

void InteractableSelector::OnStart(Servant& servant) {
  list = Nodes();
  for (InteractableNode& node : list) {
    if (!node.Usable()) continue;
    const bool started = TryStartNode(node, servant);
    if (mode == Mode::FirstActive || (mode == Mode::StartUntilFirstSuccess && started)) return;
  }
}

TaskStatus InteractableSelector::OnUpdate(Servant& servant) {
  TaskStatus result = TaskStatus::Failure;
  for (InteractableNode& node : list) {
    if (node.status == TaskStatus::Running)
      node.status = node.interactable ? node.interactable->OnUpdate(servant) : TaskStatus::Failure;
    // Running outranks Success, and Success outranks Failure. Parts at Failure, Success and
    // Running give Running; when the last one fails as well, they give Success. An empty list
    // gives Failure.
    if (node.status == TaskStatus::Running || (node.status == TaskStatus::Success && result == TaskStatus::Failure))
      result = node.status;
  }
  return result;
}

void InteractableSelector::OnEnd(Servant* servant, TaskStatus status) {
  for (InteractableNode& node : list)
    if (node.Done() && node.interactable) node.interactable->OnEnd(servant, node.status);
  // Has to come after the loop: it turns Running into Failure, which the loop would take for done
  // and end a second time.
  EndRunning(list, servant);
  list.clear();
  Interactable::OnEnd(servant, status);
}

void InteractableSequence::Describe(engine::Type<InteractableSequence>& type) {
  type.Base<InteractableComposite>().Field("successMode", &InteractableSequence::successMode);
}

void InteractableSequence::OnStart(Servant&) {
  list = Nodes();
  index = 0;
}

TaskStatus InteractableSequence::OnUpdate(Servant& servant) {
  if (index >= list.size()) return Result();
  InteractableNode& node = list[index];
  if (node.status == TaskStatus::Inactive) {
    // A part that is skipped stays Inactive, so Result counts it neither as a success nor as a
    // failure.
    if (!node.Usable()) return ++index, TaskStatus::Running;
    TryStartNode(node, servant);
  }
  if (node.status == TaskStatus::Running)
    node.status = node.interactable ? node.interactable->OnUpdate(servant) : TaskStatus::Failure;
  if (node.Done()) {
    if (node.interactable) node.interactable->OnEnd(&servant, node.status);
    ++index;
  }
  return TaskStatus::Running;
}

TaskStatus InteractableSequence::Result() const {
  const auto ended = [this](TaskStatus status) {
    return std::ranges::any_of(list, [=](const auto& node) { return node.status == status; });
  };
  // One success, one failure and one skipped part satisfy OnAnySuccess but not OnAllSuccess. If
  // all were skipped, it is the other way round. AlwaysFailure matches none of these and so fails.
  const bool success = successMode == SuccessMode::Always ||
                       (successMode == SuccessMode::OnAnySuccess && ended(TaskStatus::Success)) ||
                       (successMode == SuccessMode::OnAllSuccess && !ended(TaskStatus::Failure));
  return success ? TaskStatus::Success : TaskStatus::Failure;
}

void InteractableSequence::OnEnd(Servant* servant, TaskStatus status) {
  // Finished parts had their OnEnd in OnUpdate already, so at most the current one is left to be
  // cut short.
  EndRunning(list, servant);
  Interactable::OnEnd(servant, status);
}

}  // namespace Corvane
