/*
 * Keeps a marker shown for one task only while that task has a wish and its role's queue says it
 * can be done.
 */
#include "level/staff/task_marker.h"

#include "engine/animation/clip_player.h"
#include "engine/scene/scene_object.h"
#include "level/interactables/interactable.h"
#include "level/staff/task_queue.h"

namespace Corvane {

void TaskMarker::Show(Interactable* value) {
  task = value;
  const TaskQueue* queue = task ? TaskQueue::GetInstance(task->servantRole) : nullptr;
  look->SetActive(queue && task->HasWish() && queue->CanBeDone(*task));
  auto* bell = look->Get<engine::ClipPlayer>();
  // Active() is asked first, as it is false whenever queue is null.
  if (bell && look->Active() && queue->IsNext(*task) && !bell->Playing()) bell->Play();
}

}  // namespace Corvane
