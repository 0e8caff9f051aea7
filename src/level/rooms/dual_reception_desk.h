#pragma once

#include <vector>

#include "level/interactables/interactable.h"

namespace Corvane {

class ReceptionDesk;

/// Lets one servant serve several receptions in one trip: it takes the taps on all of them.
class DualReceptionDesk : public Interactable {
 public:
  void EnqueueSubTask(ReceptionDesk& desk);

  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using Interactable::OnStart;

 private:
  /// False, and it is no task any more, when the desk refuses.
  bool StartSubTask(ReceptionDesk& desk, Servant& servant);
  static void WalkTo(const ReceptionDesk& desk, Servant& servant);

  std::vector<engine::Ref<ReceptionDesk>> subTasks;
  bool isOperated = false;
  bool strollOnStart = false;  ///< The servant was on the way to another desk when this one was tapped.
  engine::Ref<Servant> servant;
  engine::Ref<ReceptionDesk> lastSubTask;
};

}  // namespace Corvane
