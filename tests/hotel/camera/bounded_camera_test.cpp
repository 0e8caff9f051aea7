/*
 * Drives a camera through presses, moves, wheel turns and timed moves, one frame at a time, and
 * checks the view that results. Views are boxes given by centre and half size, and they are held
 * to two limits: hard ones that they never pass and soft ones to which they spring back. Hands and
 * automatic moves compete for the same view, so several tests follow the input lock that decides
 * between them.
 */
#include "hotel/camera/bounded_camera.h"

#include "hotel/camera/camera_input_manager.h"
#include "menu/main_menu_controller.h"
#include "support/engine_test.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

using engine::Box;
using engine::Input;
using engine::InputEvent;
using engine::Vec2;
using engine::Vec3;

/// The default tuning in a window of 1920 × 1080: a room of 12 × 7 with margins of 1.
class HotelCamera : public engine::EngineTest {
 protected:
  // The object stays inactive until it has its tag and its three components, so that they are
  // activated together. No config is set at that point; the complaint about it is expected and
  // taken away here.
  HotelCamera() {
    SceneObject& object = SceneObject::Make("Camera");
    object.SetActive(false);
    object.tag = "MainCamera";
    input = &object.Add<CameraInputManager>();
    object.Add<engine::Camera>();
    camera = &object.Add<BoundedCamera>();
    object.SetActive(true);
    EXPECT_EQ(TakeComplaints(), "Camera config isn't set!\n");
    menu = &SceneObject::Make("Menu").Add<MainMenuController>();
    menu->PauseActivities = true;
    WindowManager::TryInitialize();
    Frames(1);
  }
  using SceneObject = engine::SceneObject;
  using Kind = InputEvent::Kind;

  // `height` is half the height of the view, like `extents.y`. The width is not compared.
  void ExpectView(Vec3 center, float height) {
    EXPECT_NEAR(camera->CameraBounds().center.x, center.x, 0.01f);
    EXPECT_NEAR(camera->CameraBounds().center.y, center.y, 0.01f);
    EXPECT_NEAR(camera->CameraBounds().extents.y, height, 0.01f);
  }
  // Runs a frame after each event, so that a press and the moves after it are handled one by one
  // and not as a bunch.
  void Send(Kind kind, Vec2 position, int finger = engine::PointerEvent::Mouse) {
    Input::Get().Add({.kind = kind, .pointer = finger, .position = position});
    Frames(1);
  }
  float X() { return camera->CameraBounds().center.x; }
  float Height() { return camera->CameraBounds().extents.y; }

  BoundedCamera* camera;
  CameraInputManager* input;
  MainMenuController* menu;
};

TEST_F(HotelCamera, FitsItsViewsIntoTheRoom) {
  // The room is 6 × 3.5 in half sizes. At 16:9 a half width of 6 allows a half height of 6 · 9 /
  // 16 = 3.375, so the width is what limits the view.
  EXPECT_EQ(camera->OuterBoundsSampled().extents, Vec3(6, 3.375f, 0));
  EXPECT_EQ(camera->OuterSoftBounds().extents, Vec3(5, 2.5f, 0));
  ExpectView({}, 3.375f / 1.05f);

  // Too large a wish shrinks to 3.375 and can only move up by 3.5 − 3.375 = 0.125. Too small a
  // wish grows to 1.35 and keeps its centre. One that lies outside keeps its size and is pushed
  // in: −6 + 3 = −3 and 3.5 − 1.6875 = 1.8125.
  const struct {
    Box wanted;
    Vec3 center;
    float height;
  } cases[] = {
      {{{3, 1, 0}, {50, 50, 0}}, {0, 0.125f, 0}, 3.375f},
      {{{1, 1, 0}, {0.1f, 0.1f, 0}}, {1, 1, 0}, 1.35f},
      {{{-9, 9, 0}, {3, 1.6875f, 0}}, {-3, 1.8125f, 0}, 1.6875f},
  };
  for (const auto& one : cases) {
    camera->SetBounds(one.wanted);
    ExpectView(one.center, one.height);
  }
  // A negative limit does not get through; it ends as 0.01.
  camera->SetZoomLimits(1, 1, 1, -1);
  EXPECT_FLOAT_EQ(camera->Config().maxHardZoom, 0.01f);
}

TEST_F(HotelCamera, SpringsBackFromTheMargins) {
  camera->SetBounds({{-2.5f, 0, 0}, {3, 1.6875f, 0}});  // Its left edge lies in the middle of the margin.
  EXPECT_NEAR(camera->GetRubberPowerCoefs().x, 0.5f, 1e-4f);
  EXPECT_NEAR(camera->RubberVelocity().x, 5, 1e-3f);
  Frames(60);
  // The left edge went from −5.5 to the soft limit at −5, so the centre is −5 + 3 = −2.
  ExpectView({-2, 0, 0}, 1.6875f);

  // The same for the size: the widest view is allowed for a moment and then shrinks by the factor
  // 1.05.
  camera->SetBounds({{}, {50, 50, 0}});
  Frames(120);
  ExpectView({}, 3.375f / 1.05f);
}

TEST_F(HotelCamera, MovesByItselfAndKeepsHandsOff) {
  camera->AutoZoom({{-6, 0, 0}, {1, 0.5f, 0}}, 0.5f, false);
  Frames(10);
  EXPECT_TRUE(input->IsLocked());
  // The second move starts while the first still holds the lock. The lock must last until the new
  // move ends, and nothing of the first may keep it closed after that.
  camera->AutoZoom({{-6, 0, 0}, {1, 0.5f, 0}}, 0.5f, true);
  Frames(10);
  EXPECT_TRUE(input->IsLocked());
  Frames(30);
  EXPECT_FALSE(input->IsLocked());
  ExpectView({-2, 0, 0}, 1.6875f);
}

TEST_F(HotelCamera, NeverStaysLockedAfterAMoveThatAllowsControl) {
  camera->AutoZoom({{1, 0, 0}, {3, 1.6875f, 0}}, 0.5f, true);
  Send(Kind::Press, {960, 540});
  EXPECT_TRUE(camera->IsCameraMoving()) << "a press in its first frame comes too late";
  Frames(60);
  EXPECT_FALSE(input->IsLocked());
  ExpectView({1, 0, 0}, 1.6875f);

  camera->AutoZoom({{}, {3, 1.6875f, 0}}, 0.5f, true);
  Frames(5);
  // Once the move is a few frames old it can be stopped, and the lock opens at once, without
  // another frame.
  camera->TryToStopCameraMoving();
  EXPECT_FALSE(input->IsLocked());
}

TEST_F(HotelCamera, ShowsTheWholeLevelInAWindowOfAnotherShape) {
  camera->Config().hotelBounds = {{1, 0, 0}, {3, 1.6f, 0}};
  camera->Validate();
  camera->AutoZoom(camera->HotelBoundsSampled(), 0.5f, false);
  Frames(60);
  // The last shape is the one the test began with, so the view also has to find its way back.
  for (auto [width, height] : {std::pair{1440, 1080}, {2400, 1080}, {700, 1080}, {1920, 1080}}) {
    engine->window.Resize(width, height);
    Frames(2);
    const Box view = camera->CameraBounds(), level = camera->Config().hotelBounds;
    const Vec3 spare = view.extents - level.extents;
    EXPECT_NEAR(view.center.x, level.center.x, 0.01f);
    // One side of the view fits the level exactly and the other has room to spare. At 1440 × 1080
    // the width fits: a half width of 3 gives a half height of 2.25 for a level of 1.6.
    EXPECT_NEAR(std::min(spare.x, spare.y), 0, 0.01f) << width;
  }
}

TEST_F(HotelCamera, FollowsTheHandAndGlidesOn) {
  camera->SetBounds({{}, {3, 1.6875f, 0}});
  Send(Kind::Press, {960, 540});
  // The hand goes 160 pixels to the left. The view is 6 wide on 1920 pixels, so its centre moves
  // 160 · 6 / 1920 = 0.5 to the right.
  for (int x = 940; x >= 800; x -= 20) Send(Kind::Move, {float(x), 540});
  EXPECT_NEAR(X(), 0.5f, 1e-3f);
  Send(Kind::Release, {800, 540});
  Frames(10);
  const float glided = X();
  EXPECT_GT(glided, 0.7f);
  Frames(200);
  EXPECT_GT(X(), glided);
  // The glide ends about the soft limit, where the centre is 5 − 3 = 2.
  EXPECT_LE(X(), 2.1f);
  EXPECT_EQ(input->InputAction(), CameraInputAction::None);

  // Who holds still before letting go leaves the view where it is.
  camera->SetBounds({{}, {3, 1.6875f, 0}});
  for (int finger : {engine::PointerEvent::Mouse, 1}) {
    Send(Kind::Press, {960, 540}, finger);
    Send(Kind::Move, {900, 540}, finger);
    Frames(30);
    const float before = X();
    Send(Kind::Release, {900, 540}, finger);
    Frames(30);
    EXPECT_NEAR(X(), before, 1e-3f);
  }
}

TEST_F(HotelCamera, ZoomsByFingersAndWheel) {
  camera->SetBounds({{}, {50, 3, 0}});
  const float before = Height();
  Send(Kind::Press, {900, 540}, 1);
  Send(Kind::Press, {1000, 540}, 2);
  // The fingers go from 100 to 200 pixels apart, which takes 1 off the half height.
  Send(Kind::Move, {1100, 540}, 2);
  EXPECT_NEAR(Height(), before - 1, 1e-3f);
  Send(Kind::Release, {900, 540}, 1);
  const float x = X();
  Frames(2);
  EXPECT_NEAR(X(), x, 1e-3f) << "the drag that remains begins where the finger is";
  Send(Kind::Release, {1100, 540}, 2);
  Frames(30);
  EXPECT_NEAR(X(), x, 1e-3f);
  EXPECT_FALSE(camera->IsCameraMoving()) << "that was no double tap";

  camera->SetBounds({{}, {50, 3, 0}});
  Input::Get().Add({.kind = Kind::Scroll, .scroll = {0, 1}});
  Frames(60);
  EXPECT_NEAR(Height(), 2, 0.01f);
}

TEST_F(HotelCamera, ComesCloserAfterADoubleTapOnly) {
  for (int finger : {engine::PointerEvent::Mouse, 1}) {
    Send(Kind::Press, {960, 540}, finger);
    Send(Kind::Release, {960, 540}, finger);
    Frames(5);
    EXPECT_FALSE(camera->IsCameraMoving());
    // The second tap follows after a few frames. The 60 frames at the end of the round let the
    // move finish, so that the next pointer starts with a first tap again.
    Send(Kind::Press, {960, 540}, finger);
    Send(Kind::Release, {960, 540}, finger);
    Frames(2);
    EXPECT_TRUE(camera->IsCameraMoving());
    Frames(60);
  }
}

TEST_F(HotelCamera, NeverShowsWhatLiesBeyondTheFirstHotel) {
  // The shipped config is read through the test's own folder, so the link has to exist before the
  // asset is loaded.
  std::filesystem::create_directory_symlink(HOTEL_CONTENT "/hotels", folder + "/hotels");
  engine->types.Add<CameraConfig>();
  camera->Config() = *engine->assets.Load<CameraConfig>("hotels/Seaside/camera");
  camera->Validate();
  const Vec3 room = camera->OuterBounds().extents;
  engine::Random& random = engine::Random::Get();
  const auto expectInside = [&] {
    const Box view = camera->CameraBounds();
    EXPECT_LE(std::abs(view.center.x) + view.extents.x, room.x + 0.1f);
    EXPECT_LE(std::abs(view.center.y) + view.extents.y, room.y + 0.1f);
  };
  for (int i = 0; i < 60 && !HasFailure(); ++i) {
    Vec2 hand{random.Range(0.0f, 1920.0f), random.Range(0.0f, 1080.0f)};
    const Vec2 way{random.Range(-150.0f, 150.0f), random.Range(-90.0f, 90.0f)};
    // No frame runs in between, so the wheel turns in the same frame as the press.
    Input::Get().Add({.kind = Kind::Scroll, .scroll = {0, random.Range(-6.0f, 4.0f)}});
    Send(Kind::Press, hand);
    for (int step = 0; step < 15; ++step) {
      // The hand may leave the window: 15 steps of up to 150 pixels add up to 2250.
      Send(Kind::Move, hand += way);
      expectInside();
    }
    Send(Kind::Release, hand);
    // Often too short for the glide to end, so the next press can land in the middle of it.
    for (int frame = random.Range(0, 40); frame > 0; --frame) {
      Frames(1);
      expectInside();
    }
  }
}

TEST_F(HotelCamera, StaysPutWhileTheMenuIsAway) {
  camera->SetBounds({{}, {3, 1.6875f, 0}});
  Send(Kind::Press, {960, 540});
  Send(Kind::Move, {900, 540});
  menu->Object().SetActive(false);
  const float x = X();
  // These two reach the camera's input while the menu is inactive. Neither the 600 pixels nor the
  // release may show once it is back.
  Send(Kind::Move, {300, 540});
  Send(Kind::Release, {300, 540});
  menu->Object().SetActive(true);
  Frames(20);
  EXPECT_NEAR(X(), x, 1e-3f) << "nothing is left of the drag";

  const int locker = 0;
  input->Lock(&locker);
  // Locking twice with the same key counts once, so a single unlock is enough.
  input->Lock(&locker);
  input->Unlock(&locker);
  EXPECT_FALSE(input->IsLocked());
}

}  // namespace
}  // namespace Corvane
