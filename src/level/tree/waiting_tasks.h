#pragma once

#include "engine/tree/tasks/actions.h"

/// What behaviours wait for.
namespace Corvane {

struct CustomEvent;

/// Waits until its tree is sent an event, or until a station fires one of that name.
class WaitForEvent : public engine::tasks::WaitForEvent {
 public:
  static void Describe(engine::Type<WaitForEvent>& type);

 private:
  void OnCustomEvent(const CustomEvent& event);
};

/// Waits in real time, whatever game time does, but not while its tree is paused.
class WaitUnscaled : public engine::Task {
 public:
  static void Describe(engine::Type<WaitUnscaled>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnPause(bool paused) override { pause = paused; }

 private:
  engine::Shared<float> waitTime{1};
  engine::Shared<bool> randomWait{false};
  engine::Shared<float> randomWaitMin{1}, randomWaitMax{1};
  float waitDuration = 0;
  bool pause = false;
};

class AdvancedWait : public engine::tasks::Wait {};

}  // namespace Corvane
