#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "streak/win_streak_controller.h"

namespace Corvane {

class ILevelObjective;
struct Settings_LanguageChange;
struct Window_Hide;

/// The last step before a level: its goals, and boosters to take along.
class PlayWindow : public engine::Component {
 public:
  static void Describe(engine::Type<PlayWindow>& type);

  const engine::Button* PlayButton() const { return playButton.Get(); }
  /// The player wants to play.
  void StartScene();
  void ShowTokensInfo();
  /// The hostess names the idea of the day, if the hotel has words for it; false while somebody else is to be heard.
  void Speak(bool aloud);

  void OnCreate() override;
  void OnActivate() override;

 private:
  void SetGoals();
  void SetLook();
  void OnLanguageChange(const Settings_LanguageChange&) { SetLook(); }
  void OnHide(const Window_Hide& event);
  void OnWinStreakEnd(const WinStreakController::EndEvent&);

  engine::Ref<engine::SceneObject> scoreObj, limits, buildObj, noExpired, noTrash, noBanished, tokensButton, speech;
  engine::Ref<engine::Text> scoreText, scoreName, buildText, title, speechText;
  engine::Ref<engine::Button> playButton;
  std::vector<engine::Ref<engine::SceneObject>> softLook, hardLook;  ///< Seen on ordinary and on hard levels.
  bool once = false;  ///< The player has confirmed, and the boosters stay switched on.
};

}  // namespace Corvane
