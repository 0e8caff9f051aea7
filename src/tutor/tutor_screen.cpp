/*
 * Shows one step of a tutorial and decides what taps do to it. Play takes over the step's
 * settings, puts up the talker, opens a hole for each target that exists, moves the talker off the
 * holes and pauses the game. Taps on a target go through OnTargetClicked, the others through
 * OnPointerClick, where hideOnTap, fadeOnTap and reactToTap choose the outcome. HideTutor only
 * sets the closing animations going, while OnDeactivate clears away at once what is left. Pause
 * and camera lock are taken in this object's name and have to be given back with the same one.
 */
#include "tutor/tutor_screen.h"

#include <compare>

#include "boosters/boosters_controller.h"
#include "engine/input/event_system.h"
#include "engine/time/clock.h"
#include "engine/tree/variable.h"
#include "engine/ui/button.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/camera/camera_input_manager.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/level_controller.h"
#include "level/hud/stage_timer.h"
#include "level/interactables/interactable.h"
#include "level/staff/task_queue.h"
#include "menu/main_menu_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "sound/sound_manager.h"
#include "windows/pause_controller.h"

namespace Corvane {

using engine::Animator;
using engine::EventSystem;
using engine::PointerDownHandler;

/// In seconds: so long a line is not taken as read. In a level, where any tap would end it, more of them are on their
/// way.
static constexpr double unseenFor = 0.6, unseenWhilePlaying = 1.5;

void TutorScreen::Describe(engine::Type<TutorScreen>& type) {
  type.Field("talker", &TutorScreen::talker)
      .Field("pool", &TutorScreen::pool)
      .Call("HideTutor", &TutorScreen::HideTutor)
      .Call("Lock", &TutorScreen::Lock)
      .Call("GainStaffBooster", &TutorScreen::Gain<BoosterName::SuperStaff>)
      .Call("GainStationBooster", &TutorScreen::Gain<BoosterName::SuperStation>)
      .Call("GainIncomeBooster", &TutorScreen::Gain<BoosterName::DoubleIncome>)
      .Call("GainFreeRocket", &TutorScreen::Gain<BoosterName::Rocket>)
      .Call("GainFreeDjinn", &TutorScreen::Gain<BoosterName::DjinnTonic>)
      .Call("IsChestRewardTime", &TutorScreen::IsChestRewardTime);
}

void TutorScreen::OnCreate() {
  SceneSingleton::OnCreate();
  engine::GlobalVariables::Get().variables.Set("TutorScreen", engine::Ref<engine::SceneObject>(&Object()));
  EventManager::Subscribe(this, &TutorScreen::OnLevelOut);
}

/// Nothing of a step may stay when the screen goes, and nothing that it holds.
void TutorScreen::OnDeactivate() {
  // HideTutor may have given the pause back already, so this counts on UnpauseBy bearing a second
  // call.
  if (PauseController* pause = PauseController::Instance()) pause->UnpauseBy(this);
  UnlockCamera();
  talker->Object().SetActive(false);
  Object().Each<ClickProxy>(engine::Inactive::Include,
                            [](ClickProxy& proxy) { proxy.Object().Parent()->SetActive(false); });
}

// A step

void TutorScreen::Play(const TutorStep& step) {
  backButtonCustomCommand = step.backButtonCommand;
  backButtonAllowed = step.backButtonAllowed;
  BoundedCamera* camera = BoundedCamera::Instance();
  if (step.lockCameraInput && camera) camera->InputManager()->Lock(this);

  Object().SetActive(true);
  talker->Show(step.term, step.portrait, step.anchor, step.portraitOffset, step.direction, step.showTapToContinue);
  // SetClickable reads this, so it has to be set before the holes are opened.
  noFingers = step.noFingers;
  hideOnTap = true;
  for (const HoleTarget& hole : step.targets) {
    if (!hole.target) continue;
    // One target that exists is enough to stop taps beside it from closing the step: with {empty,
    // button} this ends up false, with none at all it stays true.
    hideOnTap = noFingers;
    SetClickable(hole);
  }
  KeepHolesClear(step.anchor);
  Get<Animator>()->SetBool("Talk", true);
  talkerWatch.Stop();
  talkerWatch = Start(WaitForTalker());

  SetFade(step.fade);
  // Only a step that begins bright and has holes to find darkens later, on the first click beside
  // them.
  fadeOnTap = !step.fade && !hideOnTap;
  PauseController::Instance()->PauseBy(this);
  reactToTap = true;
  // Real time, so that the pause taken just now does not matter to HasJustBegun.
  stepBegan = engine::Clock::Get().RealTime();
}

engine::Routine TutorScreen::WaitForTalker() {
  while (talker->Object().Active()) co_await engine::NextFrame();
  Get<Animator>()->SetBool("Talk", false);
}

void TutorScreen::HideTutor() {
  if (PauseController* pause = PauseController::Instance()) pause->UnpauseBy(this);
  if (!Object().Active()) return;
  SetFade(false);
  // Clicks that come during the closing must neither end the step again nor darken the screen.
  fadeOnTap = hideOnTap = false;
  talker->Hide();
  // No marker is switched off here: Shown() stays true while a hole is counted or the talker is
  // active, so whoever waits for it waits for the closing, too.
  Object().Each<ClickProxy>(engine::Inactive::Skip,
                            [](ClickProxy& proxy) { proxy.Object().Parent()->Get<Animator>()->SetTrigger("Hide"); });
  UnlockCamera();
}

void TutorScreen::UnlockCamera() {
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->InputManager()->Unlock(this);
}

void TutorScreen::SetFade(bool value) {
  fade = value;
  Get<Animator>()->SetBool("Fade", value);
}

void TutorScreen::SetActiveHoles(int value) {
  activeHoles = value;
  Get<Animator>()->SetInt("ActiveHoles", value);
}

// Holes

void TutorScreen::SetClickable(const HoleTarget& hole) {
  engine::SceneObject& marker = pool->Get();
  marker.SetActive(true);
  marker.Find("circle")->GetOrAdd<ClickProxy>().PointAt(hole, hole.finger && !noFingers);
}

// On each axis the overlap runs from the larger minimum to the smaller maximum: 0 to 4 and 3 to 6
// share 1, while 0 to 2 and 3 to 6 give -1, which is cut to 0. Without the cut, two negative sides
// would multiply into a positive area.
static float SharedArea(const engine::Rect& a, const engine::Rect& b) {
  const float width = std::min(a.Max().x, b.Max().x) - std::max(a.Min().x, b.Min().x);
  const float height = std::min(a.Max().y, b.Max().y) - std::max(a.Min().y, b.Min().y);
  return std::max(width, 0.0f) * std::max(height, 0.0f);
}

void TutorScreen::KeepHolesClear(Talker::Anchor wanted) {
  const auto covered = [&] {
    float sum = 0;
    const engine::Rect taken = talker->Object().InterfaceRectangle()->WorldBounds();
    Object().Each<ClickProxy>(engine::Inactive::Skip,
                              [&](const ClickProxy& proxy) { sum += SharedArea(taken, proxy.Area()); });
    return sum;
  };
  // Of places that cover as little as each other the nearest one is best.
  struct Fit {
    // Compared in the order of declaration: {0, 1} beats {5, 0}, so distance only counts between
    // places that cover the same.
    float covered, way;
    auto operator<=>(const Fit&) const = default;
  };
  Fit best{covered(), 0};
  // Here the talker keeps the offset and direction of the step; any moveTo below drops them.
  if (best.covered == 0) return;
  // It looks towards the middle from there.
  const auto moveTo = [&](Talker::Anchor anchor) {
    const bool right = Talker::PointOf(anchor).x > 0.5f;
    talker->MoveTo(anchor, {}, right ? Talker::Direction::Left : Talker::Direction::Right);
  };
  Talker::Anchor chosen = wanted;
  for (const auto& [name, anchor] : engine::EnumNames<Talker::Anchor>::names) {
    moveTo(anchor);
    const Fit found{covered(), (Talker::PointOf(anchor) - Talker::PointOf(wanted)).Length()};
    if (found < best) best = found, chosen = anchor;
  }
  // The loop leaves the talker at the last place it tried.
  moveTo(chosen);
}

// Taps

/// Does to the target what a tap on it would do, however much the staff has to do already.
static void PassOn(engine::SceneObject& target, const engine::PointerEvent& tap) {
  if (const auto* interactable = target.Get<Interactable>())
    if (TaskQueue* queue = TaskQueue::GetInstance(interactable->servantRole)) queue->AddPlaceForNext();
  engine::PointerEvent event{.position = tap.position, .pressPosition = tap.position};
  // Down is sent only when nothing took the click, so a target that handles both reacts once.
  if (EventSystem::SendTo(target, &engine::PointerClickHandler::OnPointerClick, event)) return;
  EventSystem::SendTo(target, &engine::PointerDownHandler::OnPointerDown, event);
}

void TutorScreen::OnTargetClicked(engine::SceneObject* target, engine::PointerEvent& event) {
  // What is only to be read closes like any other words.
  if (noFingers) return OnPointerClick(event);
  // Read and cleared in one go: a second tap while the step closes is passed on to nobody.
  if (!std::exchange(reactToTap, false)) return;
  if (target) PassOn(*target, event);
  HideTutor();
}

bool TutorScreen::HasJustBegun() const {
  const double unseen = hideOnTap && LevelController::Playing() ? unseenWhilePlaying : unseenFor;
  // Begun at 10.0, a tap at 11.0 is too early in a played level with hideOnTap, since 11.0 < 11.5;
  // otherwise the limit is 10.6 and the tap counts.
  return engine::Clock::Get().RealTime() < stepBegan + unseen;
}

/// In a level, whoever is busy tapping means what was there before, which may be just what the lesson asks for.
void TutorScreen::OnPointerDown(engine::PointerEvent& event) {
  if (!reactToTap || !HasJustBegun() || !LevelController::Playing()) return;
  engine::SceneObject* behind = EventSystem::Get().HandlerBehind<PointerDownHandler>(Object(), event.position);
  if (!behind) return;
  engine::SceneObject* asked = nullptr;
  Object().Each<ClickProxy>(engine::Inactive::Skip, [&](const ClickProxy& proxy) {
    // AsksFor also accepts what contains the target or lies within it, hence Target() and not
    // `behind` is handed on.
    if (proxy.AsksFor(*behind)) asked = proxy.Target();
  });
  if (asked && !noFingers) return OnTargetClicked(asked, event);
  EventSystem::Send(behind, &PointerDownHandler::OnPointerDown, event);
}

void TutorScreen::OnPointerClick(engine::PointerEvent&) {
  // The order matters: a step without fade but with a hole first darkens, even when it has just
  // begun, and only later clicks point again.
  if (hideOnTap) {
    if (!HasJustBegun()) HideTutor();
  } else if (fadeOnTap && !fade) {
    SetFade(true);
    fadeOnTap = false;
  } else if (reactToTap && !HasJustBegun()) {
    PointAgain();
  }
  // People in the hotel may be waiting for the same tap.
  if (BarkController* barks = BarkController::Instance()) barks->OnMouseDown();
}

void TutorScreen::PointAgain() {
  Sound::Play(AudioEvent::CancelButtonTap);
  Object().Each<ClickProxy>(engine::Inactive::Skip,
                            [](ClickProxy& proxy) { proxy.Object().Parent()->Get<Animator>()->SetTrigger("Again"); });
}

BackCommand TutorScreen::BackButtonCommandCreator::CreateCommand() {
  if (!tutorScreen.ActiveAndEnabled()) return {};
  // A command that does nothing is still a command, so the key has no effect; the empty one above
  // says that the screen has none.
  if (!IsSkipAllowed()) return [] {};
  if (tutorScreen.backButtonCustomCommand) return tutorScreen.backButtonCustomCommand;
  return [screen = &tutorScreen] {
    // A blank event will do, as OnPointerClick does not read it; hideOnTap and the unseen time
    // hold for the key, too.
    engine::PointerEvent event;
    screen->OnPointerClick(event);
  };
}

bool TutorScreen::BackButtonCommandCreator::IsSkipAllowed() const {
  return tutorScreen.backButtonAllowed && tutorScreen.talker->AsksForTap();
}

// Between the steps

void TutorScreen::Lock(bool lockEnabled) {
  LockEnabled = lockEnabled;
  if (lockEnabled) Object().SetActive(true);
  if (MainMenuController* menu = MainMenuController::Instance()) menu->PauseActivities = lockEnabled;
  Get<Animator>()->SetBool("Lock", lockEnabled);
  if (StageTimer* clock = StageTimer::Current()) lockEnabled ? clock->PauseBy(*this) : clock->UnpauseBy(*this);
}

/// What a tutorial that was left in its middle would hold for ever.
void TutorScreen::OnLevelOut(const Level_Out&) {
  // Step and lock are independent: either can be there without the other.
  if (IsShown()) HideTutor();
  if (LockEnabled) Lock(false);
}

template <BoosterName name>
void TutorScreen::Gain() {
  BoostersController::Instance()->AddFreeBooster(name);
}

bool TutorScreen::IsChestRewardTime() const { return ChapterChestController::Instance()->IsRewardTime(); }

}  // namespace Corvane
