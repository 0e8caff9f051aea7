/*
 * Takes away the variables that lead to a display and expects opening a window to throw a readable
 * message and leave no window behind; where one opens all the same, the test is skipped.
 */
#include "engine/draw/window.h"

#include <gmock/gmock.h>

#include <cstdlib>

namespace engine {
namespace {

TEST(Window, SaysWhenThereIsNoDisplay) {
  for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) unsetenv(name);
  try {
    Window window(Window::Kind::Screen, 640, 360);
    GTEST_SKIP() << "this machine shows windows without a desktop";
  } catch (const std::exception& exception) {
    EXPECT_THAT(exception.what(), testing::StartsWith("there is no display to show the game on"));
  }
  EXPECT_FALSE(Window::Exists()) << "another can be opened after that";
}

}  // namespace
}  // namespace engine
