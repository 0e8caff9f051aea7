#pragma once

#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "windows/window_controller.h"

/// What tutorials have to do with windows. Neither task fails: each waits until its window comes, and gives its object
/// to the tree.
namespace Corvane {

struct Window_Show;
struct Window_StateChange;

/// Opens a window, unless it only waits for somebody else to do so.
class ShowWindow : public engine::Task {
 public:
  static void Describe(engine::Type<ShowWindow>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;

 private:
  void OnWindowShow(const Window_Show& event);

  WindowType windowType = WindowType::None;
  bool dontCall = false;
  engine::Shared<engine::Ref<engine::SceneObject>> window;
  bool isComplete = false;
};

class WaitWindowState : public engine::Task {
 public:
  static void Describe(engine::Type<WaitWindowState>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override { return status; }

 private:
  void OnStateChange(const Window_StateChange& event);

  WindowState windowState = WindowState::Hidden;
  WindowType windowType = WindowType::None;
  engine::Shared<engine::Ref<engine::SceneObject>> window;
  engine::TaskStatus status = engine::TaskStatus::Running;
};

}  // namespace Corvane
