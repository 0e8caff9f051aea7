#include "hotel/camera/bounded_camera.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/rooms/suite.h"
#include "level/staff/servant.h"
#include "tutor/hold.h"
#include "tutor/lesson.h"
#include "tutor/tutors.h"
#include "windows/window_manager.h"

/// What is said in the levels of the first win streak. They may have lessons of their own, which come first.
namespace Corvane {

using Anchor = Talker::Anchor;
using Direction = Talker::Direction;
using State = Order::State;

static bool IsScreenFree() { return !TutorScreen::Shown() && !TutorScreen::Instance()->LockEnabled; }

/// The hostess, while the level goes on: only the wish itself is worth stopping for.
static void Say(const char* term) {
  constexpr float readingTime = 4.5f;
  const Servant* hostess = Servant::GetServant(ServantRole::Hostess);
  BarkController* barks = BarkController::Instance();
  if (!hostess || !barks || !hostess->SpeechPin()) return;
  barks->PlayFor(readingTime, *hostess->SpeechPin(), term);
}

engine::Routine Tutors::WinStreakLevelStartedTutor() {
  co_await engine::Until([] { return LevelController::Playing() && !WindowManager::Instance().HasWindows(); });
  // Once the first guest is looked after, there is a moment to listen.
  co_await engine::Until(
      [] { return !LevelController::Playing() || std::ranges::any_of(engine::AtWork<Suite>::All(), &Suite::Owner); });
  co_await engine::Until([] { return !Lesson::IsUnderWay(); });
  co_await engine::Seconds(0.5f);
  co_await engine::Until(&IsScreenFree);
  if (LevelController::Playing()) Say("WinStreak/LevelTutor/Rosa/0");
}

namespace {

bool IsOver(const Order& order) { return order.GetState() >= State::EXPIRED || !LevelController::Playing(); }

void PointTo(Guest& guest) {
  engine::SceneObject& bubble = guest.bubblePin ? *guest.bubblePin : guest.Object();
  const engine::Camera& camera = BoundedCamera::Instance()->Camera();
  const bool left = camera.WorldToScreen(bubble.Position()).x / camera.PixelWidth() < 0.5f;
  TutorScreen::Instance()->Play({.targets = {{bubble, {1.1f, 1.3f}, {0, 90}}},
                                 .term = "WinStreak/LevelTutor/Rosa/1",
                                 .anchor = left ? Anchor::BottomRight : Anchor::BottomLeft,
                                 .direction = left ? Direction::Left : Direction::Right,
                                 .noFingers = true,
                                 .showTapToContinue = true});
}

}  // namespace

engine::Routine Tutors::GoldenOrderTutor(std::shared_ptr<Order> order) {
  // No tap is lost meanwhile.
  co_await engine::RealSeconds(1.5f);
  co_await engine::Until(&IsScreenFree);
  if (!IsOver(*order) && order->guest) PointTo(*order->guest);
  co_await engine::Until([order] { return IsOver(*order); });
  co_await engine::Seconds(0.5f);
  co_await engine::Until(&IsScreenFree);
  if (order->GetState() == State::COMPLETE && LevelController::Playing()) Say("WinStreak/LevelTutor/Rosa/2");
}

}  // namespace Corvane
