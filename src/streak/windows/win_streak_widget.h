#pragma once

#include "engine/scene/component.h"
#include "streak/win_streak_controller.h"

namespace Corvane {

class StreakLevelPoints;

/// Stands in the menu while a win streak runs, and leads to its milestones.
class WinStreakWidget : public engine::Component {
 public:
  static void Describe(engine::Type<WinStreakWidget>& type);

  void OnCreate() override;
  void OnActivate() override;

 private:
  void Open();
  void UpdateActivity();
  void OnStreakStart(const WinStreakController::StartEvent&) { UpdateActivity(); }
  void OnStreakEnd(const WinStreakController::EndEvent&) { UpdateActivity(); }

  engine::Ref<StreakLevelPoints> way;  ///< Fills with every win.
};

/// The time that the win streak has left, on the label of its object.
class WinStreakTimer : public engine::Component {
 public:
  void OnFrame() override;
};

}  // namespace Corvane
