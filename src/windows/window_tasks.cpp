/*
 * Two tasks for behaviour trees that succeed once a window of the given kind is there or has the
 * given state. OnStart looks through the windows already in the scene, whose events have passed,
 * and the event handlers catch later ones; OnTick only reports what these have noted. With the
 * kind None both succeed at once.
 */
#include "windows/window_tasks.h"

#include "engine/scene/scenes.h"
#include "engine/tree/behavior_tree.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::TaskStatus;

void ShowWindow::Describe(engine::Type<ShowWindow>& type) {
  type.Field("windowType", &ShowWindow::windowType)
      .Field("dontCall", &ShowWindow::dontCall)
      .Field("window", &ShowWindow::window);
  Hears(type, &ShowWindow::OnWindowShow);
}

void ShowWindow::OnStart() {
  isComplete = windowType == WindowType::None;
  for (WindowController* one : engine::Scenes::Get().All<WindowController>()) {
    // The state is not asked for: a hidden window in the scene is enough.
    if (one->Type != windowType) continue;
    window.Set(one->Object());
    isComplete = true;
    break;
  }
  // Comes last, since a window may show itself during this call, and the reset of `isComplete`
  // above would otherwise wipe that out.
  if (!dontCall) WindowManager::ShowWindow(windowType);
}

void ShowWindow::OnWindowShow(const Window_Show& event) {
  if (!event.Window || event.Window->Type != windowType) return;
  window.Set(event.Window->Object());
  isComplete = true;
}

TaskStatus ShowWindow::OnTick() { return isComplete ? TaskStatus::Success : TaskStatus::Running; }

void WaitWindowState::Describe(engine::Type<WaitWindowState>& type) {
  type.Field("windowState", &WaitWindowState::windowState)
      .Field("windowType", &WaitWindowState::windowType)
      .Field("window", &WaitWindowState::window);
  Hears(type, &WaitWindowState::OnStateChange);
}

void WaitWindowState::OnStart() {
  status = windowType == WindowType::None ? TaskStatus::Success : TaskStatus::Running;
  for (WindowController* one : engine::Scenes::Get().All<WindowController>()) {
    if (one->Type != windowType || one->State() != windowState) continue;
    window.Set(one->Object());
    status = TaskStatus::Success;
    break;
  }
}

void WaitWindowState::OnStateChange(const Window_StateChange& event) {
  // Asks the window for its present state, not the event for the one it reports.
  if (!event.Window || event.Window->Type != windowType || event.Window->State() != windowState) return;
  window.Set(event.Window->Object());
  status = TaskStatus::Success;
}

}  // namespace Corvane
