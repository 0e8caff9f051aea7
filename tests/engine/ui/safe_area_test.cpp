/*
 * Sets a safe area on a screen of 1920 × 1080 and reads back the edges of a panel that keeps to
 * it, for several orientations.
 */
#include "engine/ui/safe_area.h"

#include "engine/ui/interface_test.h"
#include "engine/ui/screen.h"

namespace engine {
namespace {

using SafeAreaTest = InterfaceTest;

TEST_F(SafeAreaTest, KeepsAwayFromTheNotch) {
  using Orientation = Screen::Orientation;
  engine->screen.safeArea = {100, 50, 1700, 1000};
  int notes = 0;
  engine->log.AddReceiver([&](const LogMessage& message) { notes += message.text.starts_with("New safe area"); });
  SceneObject& panel = Show(R"(<object name="Panel" rect="fill"><SafeArea/></object>)");
  SafeArea& area = *panel.Get<SafeArea>();
  auto edges = [&] {
    Rect place = Place(panel);
    return fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}", place.x, place.y, place.Max().x, place.Max().y);
  };
  // The safe area spans x from 100 to 1800. At first only the left inset counts, in LandscapeRight
  // only the right one, and in Portrait both.
  EXPECT_EQ(edges(), "100 50 1920 1050");
  area.Refresh();
  // The same area is not reported twice.
  EXPECT_EQ(notes, 1);
  engine->screen.orientation = Orientation::LandscapeRight;
  area.Refresh();
  EXPECT_EQ(edges(), "0 50 1800 1050");
  engine->screen.orientation = Orientation::Portrait;
  area.IgnoreYAxis = true;
  area.Refresh();
  EXPECT_EQ(edges(), "100 0 1800 1080");
}

}  // namespace
}  // namespace engine
