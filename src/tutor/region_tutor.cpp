/*
 * Pays the last chest, opens the first location of the next region and leads the player there
 * through the hotel chooser. The outer routine prepares progress and windows, the inner one shows
 * the steps and may end at any of them, and the outer one then enters the hotel in either case.
 */
#include "configuration/confs_controller.h"
#include "menu/chooser/enter_hotel.h"
#include "menu/chooser/hotel_chooser_window.h"
#include "menu/main_menu_controller.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_widget.h"
#include "tutor/hold.h"
#include "tutor/tutors.h"
#include "windows/elements/glint_animation.h"
#include "windows/window_manager.h"

/// The tutorial that leads from a region's last hotel to the next region.
namespace Corvane {

using Anchor = Talker::Anchor;
using Direction = Talker::Direction;

// Asked anew after each wait, since the chooser may have been closed meanwhile and a kept pointer
// would be stale. A chooser that is current but not yet visible counts as none.
static HotelChooserWindow* OpenChooser() {
  HotelChooserWindow* chooser = nullptr;
  WindowController* window = nullptr;
  return WindowManager::TryGetCurrentController(chooser, window) && window->IsVisible() ? chooser : nullptr;
}

/// The way to the next region opens before the player's eyes.
static void OpenTheWay(SwitchRegionButton& arrow) {
  arrow.SetAvailable(true);
  if (auto* glint = arrow.InChildren<GlintAnimation>()) glint->RunOnce();
}

/// Ends early when the chooser is closed.
static engine::Routine ShowTheWay() {
  // Lives in the routine's frame, so the locks last through all the waits and are released at each
  // early return.
  const Hold hold;
  const int here = ProgressController::Instance()->LevelId().region;
  co_await engine::RealSeconds(0.5f);
  if (!OpenChooser()) co_return;
  OpenTheWay(OpenChooser()->NextButton());
  co_await Play({.targets = {{OpenChooser()->NextButton().Object()}},
                 .term = "Tutorials/SwitchRegion/1",
                 .anchor = Anchor::TopLeft});
  // A chooser closed in the middle of the switch ends this wait too.
  co_await engine::Until([] { return !OpenChooser() || !OpenChooser()->IsSwitching(); });
  // Whoever still looks at the old region has not followed the arrow, and the remaining steps
  // would point at the wrong things.
  if (!OpenChooser() || OpenChooser()->CurrentRegion() == here) co_return;
  co_await Play({.targets = {{OpenChooser()->Balance().Object()}},
                 .term = "Tutorials/SwitchRegion/2",
                 .anchor = Anchor::BottomLeft,
                 .noFingers = true,
                 .showTapToContinue = true});
  if (!OpenChooser() || !OpenChooser()->FirstHotel()) co_return;
  co_await Play({.targets = {{OpenChooser()->FirstHotel()->Object()}},
                 .term = "Tutorials/SwitchRegion/3",
                 .portrait = Talker::Portrait::Felix,
                 .anchor = Anchor::BottomRight,
                 .direction = Direction::Left});
}

engine::Routine Tutors::SwitchRegionTutor() {
  ProgressController& progress = *ProgressController::Instance();
  const LevelId here = progress.LevelId();
  int region = 0, location = 0;
  // The next location has to lie in another region; a further hotel in the same one ends the
  // tutorial before anything is changed.
  if (!ConfsController::Instance()->TryGetNextLocationNum(here.region, here.location, region, location) ||
      region == here.region) {
    engine::Log::Error("Something wrong, check configs! Bad time for SwitchRegionTutor");
    co_return;
  }
  if (!progress.NewLocation()) co_return;
  // The last chest is paid here, before the next region counts as reached.
  if (auto* chest = MainMenuController::Instance()->InChildren<ChapterChestWidget>()) co_await chest->Play([] {});
  progress.OpenLocation(region, location);
  // The chooser has to wait until other windows are gone.
  co_await engine::Until([] { return !WindowManager::Instance().HasWindows(); });
  WindowManager::ShowWindow<HotelChooserWindow>([](HotelChooserWindow& chooser) {
    chooser.Get<WindowController>()->Show();
    // The arrow starts out shut so that it can be seen to open later.
    chooser.NextButton().SetAvailable(false);
  });
  // The second condition ends the wait if the chooser is closed before it was ever visible.
  co_await engine::Until([] { return OpenChooser() || !WindowManager::Instance().HasWindows(); });
  co_await ShowTheWay();
  // However it ended, nobody is left behind.
  EnterHotel(region, location);
}

}  // namespace Corvane
