#pragma once

#include <string>

namespace Corvane {

/// A state controller changed something that must reach the save file.
struct StateChanged {};
struct StartMenuLoaded {};
/// The whole game starts anew, with the state as it is now.
struct System_Reload {};

/// Told once a run.
struct State_SaveFailed {};
/// The player begins anew, since nothing that was saved can be read.
struct State_SaveLost {};

struct State_AppFocus {
  bool Focus;
};
struct State_AppPause {
  bool Pause;
};
struct Game_Paused {
  bool isPaused;
};

struct LoadingScreenAction {
  enum class Subject { Shown, Hidden };
  Subject Subj;
};
struct Loading_Complete {};

struct Settings_MusicChange {
  bool Enabled;
};
struct Settings_SoundChange {
  bool Enabled;
};
struct Settings_LanguageChange {};
struct Cheats_ON {
  bool IsOn;
};
struct Notification_Switch {
  bool Enabled;
};

struct Network_ConnectionStatusChanged {};
struct Social_FacebookInitialized {};
struct Social_FacebookLogin {};
struct Social_FacebookLogout {};
struct Social_AppleLogin {};
struct Social_AppleLogout {};
struct Social_LoginStart {};
struct Social_LoginEnded {};
struct Social_ConflictResolved {};

/// A light runs over whatever listens to that name.
struct Animation_Glint {
  std::string Name;
};

}  // namespace Corvane
