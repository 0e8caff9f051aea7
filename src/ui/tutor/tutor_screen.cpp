/*
 * Plays one step of a tutorial at a time: a talker, a shade and holes around the targets, while
 * the game is paused. Play sets all this up, taps arrive either at the ClickProxy of a hole or at
 * the screen itself, and HideTutor releases the pause and the camera and starts the leaving
 * animations. The proxies count the open holes for the animator as they come and go. Lock is a
 * separate hold that outlasts single steps and has to be released by its own call, or by the end
 * of the level.
 */
#include "ui/tutor/tutor_screen.h"

#include "core/game/main_menu_controller.h"
#include "core/state/pause_controller.h"
#include "engine/input/event_system.h"
#include "engine/tree/variable.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/characters/guest.h"
#include "level/stations/item_consumer.h"
#include "level/work/task_queue.h"
#include "meta/boosters/boosters_controller.h"
#include "scene/camera/bounded_camera.h"
#include "scene/camera/camera_input_manager.h"
#include "ui/stage/canvas_pin.h"
#include "ui/stage/stage_timer.h"
#include "ui/stage/stage_ui.h"

namespace Corvane {

using engine::Animator;
using engine::Canvas;
using engine::EventSystem;
using engine::Vec2;
using engine::Vec3;

/// A hole of size 1, and the least that is seen around a target of the interface.
static constexpr float usualHole = 160, holeMargin = 16;

void TutorScreen::Describe(engine::Type<TutorScreen>& type) {
  type.Field("talker", &TutorScreen::talker)
      .Field("pool", &TutorScreen::pool)
      .Call("HideTutor", &TutorScreen::HideTutor)
      .Call("Lock", &TutorScreen::Lock)
      .Call("GainStaffBooster", &TutorScreen::Gain<BoosterName::SuperStaff>)
      .Call("GainStationBooster", &TutorScreen::Gain<BoosterName::SuperStation>)
      .Call("GainIncomeBooster", &TutorScreen::Gain<BoosterName::DoubleIncome>)
      .Call("GainFreeRocket", &TutorScreen::Gain<BoosterName::Rocket>)
      .Call("GainFreeDjinn", &TutorScreen::Gain<BoosterName::DjinnTonic>);
}

void TutorScreen::OnCreate() {
  SceneSingleton::OnCreate();
  engine::GlobalVariables::Get().variables.Set("TutorScreen", engine::Ref<engine::SceneObject>(&Object()));
  EventManager::Subscribe(this, &TutorScreen::OnLevelOut);
}

/// Nothing of a step may stay when the screen goes, and nothing that it holds.
void TutorScreen::OnDeactivate() {
  if (PauseController* pause = PauseController::Instance()) pause->UnpauseBy(this);
  UnlockCamera();
}

// A step

void TutorScreen::Play(const TutorStep& step) {
  backButtonCustomCommand = step.backButtonCommand;
  backButtonAllowed = step.backButtonAllowed;
  BoundedCamera* camera = BoundedCamera::Instance();
  if (step.lockCameraInput && camera) camera->InputManager()->Lock(this);

  Object().SetActive(true);
  talker->Show(step.term, step.portrait, step.anchor, step.portraitOffset, step.direction, step.showTapToContinue);
  noFingers = step.noFingers;
  // Without targets a tap anywhere closes the step. Targets that are null are skipped, so a step
  // whose targets are all gone can still be closed this way. One real target is enough to demand a
  // tap on it, unless the step has no fingers and only points something out.
  hideOnTap = true;
  for (const HoleTarget& hole : step.targets) {
    if (!hole.target) continue;
    hideOnTap = noFingers;
    SetClickable(*hole.target, hole);
  }
  Get<Animator>()->SetBool("Talk", true);
  // The watch of the step before may still be running, as Show has just made the talker active
  // again.
  talkerWatch.Stop();
  talkerWatch = Start(WaitForTalker());

  SetFade(step.fade);
  // A step that starts unshaded and waits for its target gets its shade with the first tap beside
  // it.
  fadeOnTap = !step.fade && !hideOnTap;
  PauseController::Instance()->PauseBy(this);
  // Armed anew for each step, since OnTargetClicked uses it up.
  reactToTap = true;
}

engine::Routine TutorScreen::WaitForTalker() {
  while (talker->Object().Active()) co_await engine::NextFrame();
  Get<Animator>()->SetBool("Talk", false);
}

void TutorScreen::HideTutor() {
  // Comes before the check below, so that the pause is released even when the screen is already
  // inactive.
  if (PauseController* pause = PauseController::Instance()) pause->UnpauseBy(this);
  if (!Object().Active()) return;
  SetFade(false);
  fadeOnTap = hideOnTap = false;
  talker->Hide();
  // The proxy sits on the circle, while the animator that hides the hole is on the marker above
  // it.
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

/// Where something of the interface is on the screen, in pixels.
static engine::Rect OnScreen(const engine::SceneObject& target, const Canvas& canvas) {
  return (canvas.ToPixels() * target.World()).Around(target.InterfaceRectangle()->Local());
}

void TutorScreen::SetClickable(engine::SceneObject& wanted, const HoleTarget& hole) {
  // A guest is given things through a part of its own.
  const Guest* guest = wanted.Get<Guest>();
  engine::SceneObject& target = guest && guest->itemReceiver ? guest->itemReceiver->Object() : wanted;

  engine::SceneObject& marker = pool->Get();
  engine::SceneObject& circle = *marker.Find("circle");
  // Markers come from a pool, so the proxy may be left from an earlier hole; its target is
  // replaced each time.
  circle.GetOrAdd<ClickProxy>().target = target;
  Vec2 size = hole.size * usualHole;

  auto& pin = marker.GetOrAdd<CanvasPin>();
  const Canvas* canvas = target.InterfaceRectangle() ? target.InParents<Canvas>(engine::Inactive::Include) : nullptr;
  // A canvas that stands in the world is treated like any object of the scene.
  const bool onInterface = canvas && !canvas->Root().inWorld;
  // The pin would fight with the position set below, and a reused marker may still have it
  // enabled.
  pin.SetEnabled(!onInterface);
  if (onInterface) {
    const Canvas& own = InParents<Canvas>()->Root();
    const engine::Rect seen = OnScreen(target, canvas->Root());
    // Pixels become units of this canvas, with the margin on both sides: a button of 300 by 100
    // pixels at scale 2 needs 182 by 82. A hole of size 1 then becomes 182 by 160.
    const Vec2 room = seen.Size() / own.ScaleFactor() + Vec2{holeMargin, holeMargin} * 2;
    size = {std::max(size.x, room.x), std::max(size.y, room.y)};
    // Here the offset counts in units of this canvas; for a pinned hole it counts in units of the
    // world.
    marker.SetPosition(Vec3(own.ToPixels().Inverse().Point(seen.Center() + hole.offset * own.ScaleFactor())));
  } else {
    const auto* interactable = target.Get<Interactable>();
    pin.worldOffset = Vec3(hole.offset);
    CanvasPin::Pin(marker, interactable ? interactable->MarkerPoint() : target);
  }

  marker.Find("finger")->SetActive(!noFingers);
  circle.InterfaceRectangle()->SetSize(size);
  // Last, when target, place and size are set. Its activation lets the proxy count the hole.
  marker.SetActive(true);
}

void TutorScreen::ClickProxy::OnActivate() {
  screen = InParents<TutorScreen>();
  if (screen) screen->SetActiveHoles(screen->activeHoles + 1);
}

// Takes the hole off the same screen that counted it. Clearing the pointer keeps it from being
// taken off twice.
void TutorScreen::ClickProxy::OnDeactivate() {
  if (screen) screen->SetActiveHoles(screen->activeHoles - 1);
  screen = nullptr;
}

// Taps

void TutorScreen::ClickProxy::OnPointerClick(engine::PointerEvent& event) {
  if (screen) screen->OnTargetClicked(target.Get(), event);
}

/// Does to the target what a tap on it would do.
static void PassOn(engine::SceneObject& target, const engine::PointerEvent& tap) {
  if (const auto* interactable = target.Get<Interactable>())
    if (TaskQueue* queue = TaskQueue::GetInstance(interactable->servantRole)) queue->Clear(true);
  engine::PointerEvent event{.position = tap.position, .pressPosition = tap.position};
  if (EventSystem::SendTo(target, &engine::PointerClickHandler::OnPointerClick, event)) return;
  // Only for targets that do not take the click, such as those that react to the press alone.
  EventSystem::SendTo(target, &engine::PointerDownHandler::OnPointerDown, event);
}

void TutorScreen::OnTargetClicked(engine::SceneObject* target, engine::PointerEvent& event) {
  // Only the first tap on a hole counts; further ones during the leaving animation would reach the
  // target again.
  if (!std::exchange(reactToTap, false)) return;
  // Without fingers the target is only shown, and the tap just closes the step.
  if (!noFingers && target) PassOn(*target, event);
  HideTutor();
}

void TutorScreen::OnPointerClick(engine::PointerEvent&) {
  if (hideOnTap) {
    HideTutor();
  } else if (fadeOnTap && !fade) {
    SetFade(true);
    fadeOnTap = false;
  }
}

// An inactive screen gives an empty command. While skipping is not allowed the command exists but
// does nothing, so a press of the back button is swallowed. Otherwise the step's own command comes
// first, and failing that the press acts like a tap on the screen.
BackCommand TutorScreen::BackButtonCommandCreator::CreateCommand() {
  if (!tutorScreen.ActiveAndEnabled()) return {};
  if (!IsSkipAllowed()) return [] {};
  if (tutorScreen.backButtonCustomCommand) return tutorScreen.backButtonCustomCommand;
  return [screen = &tutorScreen] {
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
  StageUI* stage = StageUI::Instance();
  StageTimer* clock = stage ? stage->InChildren<StageTimer>() : nullptr;
  if (clock) lockEnabled ? clock->PauseBy(*this) : clock->UnpauseBy(*this);
}

/// What a tutorial that was left in its middle would hold for ever.
void TutorScreen::OnLevelOut(const Level_Out&) {
  if (IsShown()) HideTutor();
  if (LockEnabled) Lock(false);
}

// The booster is a template argument, so that Describe can offer each one as a call of its own
// name.
template <BoosterName name>
void TutorScreen::Gain() {
  BoostersController::Instance()->AddFreeBooster(name);
}

}  // namespace Corvane
