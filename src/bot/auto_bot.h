#pragma once

#include "bot/level_auto_bot.h"
#include "core/start/scene_singleton.h"

namespace Corvane {

/// Plays the game by itself, by taps like those of a player.
class AutoBot : public SceneSingleton<AutoBot> {
 public:
  static void Describe(engine::Type<AutoBot>&) {}
  /// The one that plays already, or a new one.
  static AutoBot& Create();

  float ReactionSpeed() const { return levelHandler.ReactionSpeed; }
  void SetReactionSpeed(float seconds) { levelHandler.ReactionSpeed = seconds; }
  bool IsServantBusy(ServantRole role) const { return levelHandler.IsServantBusy(role); }

  void OnFrame() override;

 private:
  /// The game stands still until somebody does what is pointed at.
  void FollowTutorial();

  LevelAutoBot levelHandler;
  bool wasPlaying = false;
  double nextTutorialTap = 0;
};

}  // namespace Corvane
