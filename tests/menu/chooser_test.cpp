/*
 * Opens the work-in-progress window inside the hotel, taps its OK button and checks that the hotel
 * chooser takes its place, leaving no trace of the first window.
 */
#include "menu/chooser/wip_window.h"
#include "support/real_game_test.h"

namespace Corvane {
namespace {

struct Chooser : RealGameTest {};

TEST_F(Chooser, OpensFromAHotelThatIsStillBeingBuilt) {
  EnterHotel();
  Frames(120);
  WindowManager::ShowWindow<WIPWindow>();
  TapTwice(*Opened("WorkInProgressWindow").Find("Content/OkButton"));
  Opened("HotelChooserWindow");
  Frames(60);
  EXPECT_FALSE(engine->scenes.FindObject("WorkInProgressWindow"));
  EXPECT_EQ(WindowManager::Instance().CurrentWindow()->Type, WindowType::HotelChooser);
}

}  // namespace
}  // namespace Corvane
