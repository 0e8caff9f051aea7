#pragma once

#include "engine/scene/scene_singleton.h"
#include "menu/activities/activity_generator.h"

namespace Corvane {

/// Leads from the menu into a level.
class LevelStarter : public engine::SceneSingleton<LevelStarter>, public IActivityGenerator {
 public:
  bool TryGetActivity(FocusActivity& activity) override;
  /// The same level once more, without the menu in between.
  void RetryLevel();
  /// Whatever comes between the player's wish to play and the level.
  engine::Routine PlayFlow();

  bool StartFromMenu = false;      ///< The player has asked for the next level.
  bool PlayWindowConfirm = false;  ///< And has confirmed it in the play window.
  bool IsRunning = false;

 private:
  engine::Routine Retry();
};

}  // namespace Corvane
