#pragma once

#include "level/interactables/interactable.h"

namespace Corvane {

/// Several interactables behind one tap.
class InteractableComposite : public Interactable {
 public:
  static void Describe(engine::Type<InteractableComposite>& type);

 protected:
  struct InteractableNode {
    engine::Ref<Interactable> interactable;
    engine::TaskStatus status = engine::TaskStatus::Inactive;  ///< Inactive until it is started.

    bool Usable() const { return interactable && interactable->ActiveAndEnabled(); }
    bool Done() const { return status == engine::TaskStatus::Success || status == engine::TaskStatus::Failure; }
  };

  /// The preferred choice first, then the options, none of them started.
  std::vector<InteractableNode> Nodes() const;
  /// Starts the node, or shows why that cannot be.
  static bool TryStartNode(InteractableNode& node, Servant& servant);
  /// Ends those that are still at work, since their common task was cut short.
  static void EndRunning(std::vector<InteractableNode>& nodes, Servant* servant);

 private:
  std::vector<engine::Ref<Interactable>> options;
  engine::Ref<Interactable> priorityChoice;
};

/// Does one of its options, or all at once.
class InteractableSelector : public InteractableComposite {
 public:
  enum class Mode { FirstActive, StartUntilFirstSuccess, StartAll };

  static void Describe(engine::Type<InteractableSelector>& type);

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using Interactable::OnStart;

 private:
  Mode mode = Mode::FirstActive;
  std::vector<InteractableNode> list;
};

/// Does its options one after the other.
class InteractableSequence : public InteractableComposite {
 public:
  enum class SuccessMode { Always, OnAnySuccess, OnAllSuccess, AlwaysFailure };

  static void Describe(engine::Type<InteractableSequence>& type);

  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using Interactable::OnStart;

 private:
  engine::TaskStatus Result() const;

  SuccessMode successMode = SuccessMode::Always;
  std::vector<InteractableNode> list;
  size_t index = 0;
};

}  // namespace Corvane
