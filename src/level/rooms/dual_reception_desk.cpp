/*
 * Runs the tasks of several receptions as a single task. Desks gather in subTasks; OnStart starts
 * them and drops those that refuse, OnUpdate runs each until it is done, and the whole succeeds
 * once none is left. A desk tapped while the servant is already at work starts at once.
 */
#include "level/rooms/dual_reception_desk.h"

#include "level/rooms/reception_desk.h"
#include "level/staff/servant.h"

namespace Corvane {

using engine::TaskStatus;

void DualReceptionDesk::WalkTo(const ReceptionDesk& desk, Servant& servant) {
  if (servant.personWalker && desk.ServantPoint()) servant.personWalker->SetDestination(*desk.ServantPoint(), nullptr);
}

bool DualReceptionDesk::StartSubTask(ReceptionDesk& desk, Servant& who) {
  if (desk.CanStart(&who, &HintBuffer).IsReadyToStart) return desk.OnStart(who), true;
  PingHintBuffer();
  desk.OnEnd(&who, TaskStatus::Failure);
  return false;
}

// If the servant known from an earlier start is already coming, the target stays at the desk
// tapped before: with A and then B it is at A, and OnStart sends the servant on to B.
void DualReceptionDesk::EnqueueSubTask(ReceptionDesk& desk) {
  if (!isQueued && !isOperated) Invoke();
  if (std::ranges::count(subTasks, engine::Ref<ReceptionDesk>(desk))) return;

  if (isOperated && servant) {
    if (StartSubTask(desk, *servant)) subTasks.emplace_back(desk);
    WalkTo(desk, *servant);
  } else {
    subTasks.emplace_back(desk);
    const bool onTheWay = servant && servant->CurrentTask == this;
    const ReceptionDesk* goal = onTheWay && lastSubTask ? lastSubTask.Get() : &desk;
    if (goal->ServantPoint()) Object().SetPosition(goal->ServantPoint()->Position());
    strollOnStart = strollOnStart || onTheWay;
  }
  lastSubTask = desk;
}

void DualReceptionDesk::OnStart(Servant& who) {
  servant = who;
  isOperated = true;
  std::erase_if(subTasks, [&](const auto& desk) { return !desk || !StartSubTask(*desk, who); });
  if (strollOnStart && lastSubTask) WalkTo(*lastSubTask, who);
}

TaskStatus DualReceptionDesk::OnUpdate(Servant& who) {
  const size_t before = subTasks.size();
  std::erase_if(subTasks, [&](const auto& desk) {
    if (!desk) return true;
    const TaskStatus status = desk->OnUpdate(who);
    if (status == TaskStatus::Running) return false;
    desk->OnEnd(&who, status);
    return true;
  });
  if (subTasks.size() < before)
    for (const auto& desk : subTasks) desk->OfferAgain();
  return subTasks.empty() ? TaskStatus::Success : TaskStatus::Running;
}

// Goes over a copy, so that the loop stays valid if subTasks changes while a desk ends.
void DualReceptionDesk::OnEnd(Servant* who, TaskStatus status) {
  for (const auto& desk : std::vector(subTasks))
    if (desk) desk->OnEnd(who, status);
  isOperated = false;
  Interactable::OnEnd(who, status);
}

}  // namespace Corvane
