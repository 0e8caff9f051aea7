#include "level/staff/task_marker.h"

#include "engine/scene/scene_object.h"
#include "level/interactables/interactable.h"

namespace Corvane {

void TaskMarker::Show(const Interactable* value) {
  task = value;
  look->SetActive(task && task->HasWish());
}

}  // namespace Corvane
