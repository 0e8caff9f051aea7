#include "menu/chooser/enter_hotel.h"

#include "menu/main_menu_controller.h"
#include "player/progress/progress_controller.h"
#include "windows/loading/scenes_loading_controller.h"

namespace Corvane {

void EnterHotel(int region, int location) {
  // The menu shows nothing more when its scene is about to go.
  if (MainMenuController* menu = MainMenuController::Instance()) menu->PauseActivities = true;
  ProgressController& progress = *ProgressController::Instance();
  const LevelId& here = progress.LevelId();
  if (here.region == region && here.location == location) return;  // A second tap, while it is being loaded.
  progress.SetCurrentLocation(region, location);
  ScenesLoadingController::Instance()->LoadSceneByTemplate("GameScene");
}

}  // namespace Corvane
