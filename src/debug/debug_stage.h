#pragma once

#include "engine/scene/component.h"

namespace Corvane {

class SettingsController;
struct Game_SecondChanceUsed;
struct Level_Prepare;

/// Two buttons that win or lose the level at once.
class DebugStage : public engine::Component {
 public:
  static void Describe(engine::Type<DebugStage>& type);
  void Init(SettingsController& settings) { settingsController = &settings; }

  void OnWinClick();
  void OnLoseClick();

 private:
  /// Clears the way; false when the level cannot be ended now.
  bool Begin();
  void OnLevelPrepare(const Level_Prepare&) { winOrLoseOnce = false; }
  void OnSecondChance(const Game_SecondChanceUsed&) { winOrLoseOnce = false; }

  SettingsController* settingsController = nullptr;
  bool winOrLoseOnce = false;
};

}  // namespace Corvane
