/*
 * Keeps a pool of marker objects under the hint display and lays the task list over it by place.
 * Show numbers the tasks, has Make fill up the pool, then gives marker i the i-th task and hides
 * those left over. Markers are reused between calls, so a marker belongs to a place in the list
 * and not to a task.
 */
#include "level/staff/task_markers.h"

#include <algorithm>
#include <string>

#include "engine/animation/clip_player.h"
#include "engine/draw/sprite_content.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "level/hud/canvas_pin.h"
#include "level/interactables/interactable.h"
#include "level/staff/hint_controller.h"
#include "level/staff/task_marker.h"

namespace Corvane {

void TaskMarkers::Describe(engine::Type<TaskMarkers>& type) {
  type.Field("markerTemplate", &TaskMarkers::markerTemplate).Field("specialSprites", &TaskMarkers::specialSprites);
}

void TaskMarkers::Make(size_t count) {
  HintController* display = HintController::Instance();
  if (!display || !markerTemplate) return;
  // The first marker stands for the whole pool: once it is gone, the references are dropped and
  // new copies are made.
  if (!markers.empty() && !markers.front()) markers.clear();
  while (markers.size() < count) markers.emplace_back(markerTemplate->CopyInactive(&display->Object()));
}

static void PlayClip(engine::SceneObject& marker, const char* clip) {
  // A clip that still plays is left to finish, so quick taps do not restart it.
  if (auto* player = marker.Get<engine::ClipPlayer>(); player && !player->Playing()) player->Play(clip);
}

static void SetLabel(engine::SceneObject& marker, const std::string& text) {
  if (auto* label = marker.InChildren<engine::Text>(engine::Inactive::Include)) label->SetText(text);
}

static void Hide(engine::SceneObject& marker) {
  marker.Get<TaskMarker>()->Show(nullptr);
  marker.SetLocalRotation(0);
  marker.SetActive(false);
}

namespace {

struct Numbered {
  Interactable* task;
  std::string label;
};

/// A task that was tapped twice has one label with both numbers.
std::vector<Numbered> Number(const std::list<engine::Ref<Interactable>>& tasks) {
  std::vector<Numbered> all;
  // Lost tasks use up no number. Tasks A, B, A give A the label "1+3" and B the label "2", so two
  // markers do for three entries.
  for (int number = 1; const auto& task : tasks) {
    if (!task) continue;
    const std::string text = std::to_string(number++);
    const auto known = std::ranges::find(all, task.Get(), &Numbered::task);
    if (known == all.end())
      all.push_back({task.Get(), text});
    else
      known->label += "+" + text;
  }
  return all;
}

}  // namespace

void TaskMarkers::Show(const std::list<engine::Ref<Interactable>>& tasks, const Interactable* wobble) {
  const std::vector<Numbered> shown = Number(tasks);
  Make(shown.size());
  // Goes by the markers, not the tasks: Make adds none while the display or the template is
  // missing, so there may be fewer markers than tasks.
  for (size_t i = 0; i < markers.size(); ++i) {
    if (!markers[i]) continue;
    engine::SceneObject& marker = *markers[i];
    if (i >= shown.size()) {
      Hide(marker);
      continue;
    }
    marker.Get<TaskMarker>()->Show(shown[i].task);
    marker.SetActive(true);
    CanvasPin::Pin(marker, shown[i].task->MarkerPoint());
    SetLabel(marker, shown[i].label);
    if (shown[i].task == wobble) PlayClip(marker, "wobble");
    if (i >= specialSprites.size() || !specialSprites[i]) continue;
    if (auto* image = marker.InChildren<engine::Image>()) {
      image->SetSprite(specialSprites[i]);
      image->SetNativeSize();
    }
  }
}

void TaskMarkers::Shake() const {
  for (const auto& marker : markers)
    if (marker) PlayClip(*marker, "shake");
}

}  // namespace Corvane
