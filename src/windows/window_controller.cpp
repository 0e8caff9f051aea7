/*
 * Drives a window through its states and ties animation, sound, events, pause and back key to
 * them. Show and Hide check the current state, call ChangeState, finish the old animation and
 * build a new one, whose callback brings the next state. ChangeState is the one place that sets
 * `state`; it also sets whether the window takes input and fires the events. Those events run
 * inside the call, so listeners may move the window on before it returns. The pause hangs on the
 * same events, which the window receives about itself too.
 */
#include "windows/window_controller.h"

#include "engine/base/log.h"
#include "engine/scene/rectangle.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "sound/sound_manager.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Sequence;
using engine::Vec2;

void WindowController::Describe(engine::Type<WindowController>& type) {
  // Show and Hide are overloaded, so the casts at the end pick the versions without parameters.
  type.Field("type", &WindowController::Type)
      .Field("hideButton", &WindowController::HideButton)
      .Field("startAnim", &WindowController::StartAnim)
      .Field("endAnim", &WindowController::EndAnim)
      .Field("backgroundHide", &WindowController::BackgroundHide)
      .Field("hideAction", &WindowController::HideAction)
      .Field("showSounds", &WindowController::ShowSounds)
      .Field("hideSounds", &WindowController::HideSounds)
      .Field("overrideCanvas", &WindowController::OverrideCanvas)
      .Field("maxOrderInLayer", &WindowController::MaxOrderInLayer)
      .Field("withBackground", &WindowController::WithBackground)
      .Field("pauseEnabled", &WindowController::PauseEnabled)
      .Field("linkedComponent", &WindowController::LinkedComponent)
      .Field("scaleLocal", &WindowController::scaleLocal)
      .Field("showFadeTime", &WindowController::showFadeTime)
      .Field("showMoveTime", &WindowController::showMoveTime)
      .Field("showRotateTime", &WindowController::showRotateTime)
      .Field("showScaleUpTime", &WindowController::showScaleUpTime)
      .Field("showOffset", &WindowController::showOffset)
      .Field("hideFadeDelay", &WindowController::hideFadeDelay)
      .Field("hideFadeTime", &WindowController::hideFadeTime)
      .Field("hideMoveFadeTime", &WindowController::hideMoveFadeTime)
      .Field("hideScaleUp", &WindowController::hideScaleUp)
      .Field("hideScaleUpTime", &WindowController::hideScaleUpTime)
      .Field("hideScaleDownTime", &WindowController::hideScaleDownTime)
      .Field("hideOffset", &WindowController::hideOffset)
      .Call("Show", static_cast<void (WindowController::*)()>(&WindowController::Show))
      .Call("Hide", static_cast<void (WindowController::*)()>(&WindowController::Hide));
}

// Set-up

void WindowController::OnCreate() {
  if (Type == WindowType::None) engine::Log::Warning("WindowController: Unknown window type!");
  InitOnce();
}

void WindowController::InitOnce() {
  // Both OnCreate and Show come here, whichever is first. Show needs it done before ChangeState,
  // which uses the canvasGroup that Init finds. The flag is set first, so a nested call does
  // nothing.
  if (std::exchange(inited, true)) return;
  commandCreator = CreateCommandCreator();
  Init();
}

void WindowController::Init() {
  canvasGroup = &Object().GetOrAdd<engine::CanvasGroup>();
  // Kept because the fades overwrite the alpha; BuildShow starts from it again.
  ownAlpha = canvasGroup->alpha;
  if (HideButton) HideButton->click.Add(this, &WindowController::OnHideClick);
}

// States

void WindowController::ChangeState(WindowState newState, bool force) {
  // Asking for the current state again fires no event and plays no sound.
  if (newState == state) return;
  state = newState;
  SetControlState(IsInteractable());
  switch (newState) {
    case WindowState::Hidden:
      EventManager::Fire(Window_Hide{this});
      break;
    case WindowState::Appear:
      // Comes before the event, so that a window with PauseEnabled can subscribe in OnActivate and
      // hear its own Window_Appear.
      Object().SetActive(true);
      if (ShowSounds != AudioEvent::Unknown) Sound::PlayAll(ShowSounds);
      EventManager::Fire(Window_Appear{this});
      break;
    case WindowState::Shown:
      EventManager::Fire(Window_Show{this});
      break;
    case WindowState::Disapper:
      // A window that comes silently goes silently too.
      if (ShowSounds != AudioEvent::Unknown && HideSounds != AudioEvent::Unknown) Sound::PlayAll(HideSounds);
      EventManager::Fire(Window_Disappear{this});
      break;
    case WindowState::Suspended:
      break;
  }
  // A listener may have sent the window on already.
  if (state == newState) EventManager::Fire(Window_StateChange{this, newState, force});
  // Looks at `state`, not `newState`: a window that a listener of Window_Hide has shown again must
  // not be deactivated or destroyed here.
  if (state == WindowState::Hidden) EndHidden();
}

void WindowController::EndHidden() {
  // With HideActionType::None the object stays active as it is.
  if (HideAction == HideActionType::Destroy) Object().Destroy();
  if (HideAction == HideActionType::Deactivate) Object().SetActive(false);
}

void WindowController::ResetSequence() {
  // To its end values, but without the changes of state on the way.
  sequence.Complete();
  sequence.Kill();
  sequence = {};
  // Stops where it is, without jumping to its end; BuildShow puts the alpha right at the next
  // show.
  softFade.Kill();
}

void WindowController::Show() {
  // This runs as soon as the show has begun; the state is usually still Appear then.
  if (Show(false)) HandleWindowShown();
}

bool WindowController::Show(bool force) {
  if (!CanShow() && !force) return false;
  InitOnce();
  // Wishes left over from the last showing must not reach this one.
  covered = hideWhenShown = false;
  ChangeState(WindowState::Appear, force);
  // The old animation has to reach its end values before BuildShow measures the window's place.
  ResetSequence();
  Sequence show;
  float shownAt = BuildShow(show);
  sequence = show;
  if (force) {
    sequence.Complete();
    // A forced show has no callback in its sequence, so the state is moved on by hand.
    BecomeShown();
  } else {
    // This can lie before the end of the animation, which is why HasArrived also asks whether the
    // sequence still plays.
    show.InsertCallback(shownAt, this, &WindowController::BecomeShown);
    sequence.Play();
  }
  return true;
}

void WindowController::BecomeShown() {
  // The window may have left Appear in the meantime, and must not be pulled back to Shown.
  if (state == WindowState::Appear) ChangeState(WindowState::Shown);
  // Asked for during the show, the soft fade competed with the fade-in, so it is started again
  // here.
  if (covered) SoftHide();
  // Comes last, since Hide is refused until the state is Shown. The flag is cleared in the same
  // step.
  if (std::exchange(hideWhenShown, false)) Hide();
}

void WindowController::HideWhenShown() {
  // In Appear the flag is set and the Hide below is refused, so BecomeShown carries it out later.
  // In Shown the flag stays false and Hide works at once.
  hideWhenShown = state == WindowState::Appear;
  Hide();
}

void WindowController::Hide(bool force) {
  if (!CanHide() && !force) return;
  ChangeState(WindowState::Disapper, force);
  ResetSequence();
  // No animation is built, so Window_Disappear and Window_Hide follow each other within this call.
  if (force) return BecomeHidden();
  Sequence hide;
  BuildHide(hide);
  hide.AppendCallback(this, &WindowController::BecomeHidden);
  sequence = hide.Play();
}

void WindowController::Kill() {
  WindowManager::CancelLoading();
  sequence.Kill();
  Hide(true);
  // Usually finds the window Hidden and does nothing; it counts when a listener has moved the
  // window on during Hide.
  ChangeState(WindowState::Hidden);
}

void WindowController::Suspend() {
  // The object stays active but takes no input. Window_Hide isn't fired, so a pause held by this
  // window goes on.
  ChangeState(WindowState::Suspended);
  ResetSequence();
}

void WindowController::WakeUp() {
  // Straight to Shown, with neither sound nor animation, though Window_Show is fired again.
  ChangeState(WindowState::Shown);
  ResetSequence();
}

// Animations

static Vec2 DirectionOf(WindowController::StartAnimType anim) {
  using enum WindowController::StartAnimType;
  switch (anim) {
    case FromRight:
      return {1, 0};
    case FromTop:
      return {0, 1};
    case FromDown:
      return {0, -1};
    // Also serves EventStartShow, which therefore slides in from the left.
    default:
      return {-1, 0};
  }
}

static Vec2 DirectionOf(WindowController::EndAnimType anim) {
  using enum WindowController::EndAnimType;
  switch (anim) {
    case ToRight:
      return {1, 0};
    case ToTop:
      return {0, 1};
    case ToDown:
      return {0, -1};
    default:
      return {-1, 0};
  }
}

float WindowController::BuildShow(Sequence& show) {
  engine::SceneObject& window = Object();
  canvasGroup->alpha = ownAlpha;
  // A slide-out leaves the window far off, say at -3000 instead of 0. Without the way back, the
  // next slide-in would take -3000 for its goal. The exchange empties the value, so it is used
  // once.
  if (slidFrom) window.InterfaceRectangle()->SetAnchoredPosition(*std::exchange(slidFrom, std::nullopt));
  auto fadeIn = [&] {
    canvasGroup->alpha = 0;
    show.Insert(0, engine::FadeTo(*canvasGroup, 1, showFadeTime));
  };
  auto slideIn = [&](float at, float seconds) {
    fadeIn();
    window.SetLocalScale(scaleLocal);
    Vec2 place = window.InterfaceRectangle()->AnchoredPosition();
    // With FromRight, a place of 0 and an offset of 3000, the window starts at 3000 and moves back
    // to 0.
    window.InterfaceRectangle()->SetAnchoredPosition(place + DirectionOf(StartAnim) * showOffset);
    show.Insert(at, engine::MoveAnchoredTo(window, place, seconds));
  };
  switch (StartAnim) {
    case StartAnimType::ScaleUp:
      fadeIn();
      // Growing begins when the fade ends. By the default times that is at 0.25, where the window
      // counts as shown, and it lasts until 0.59. It starts from whatever scale the object has.
      show.Insert(showFadeTime, engine::ScaleTo(window, 1, showScaleUpTime));
      return showFadeTime;
    case StartAnimType::FadeIn:
      fadeIn();
      window.SetLocalScale(scaleLocal);
      return showMoveTime;
    case StartAnimType::FromTop:
      slideIn(0, showMoveTime);
      // Counts as shown halfway: at 0.125 of a slide of 0.25 seconds.
      return showMoveTime / 2;
    case StartAnimType::FromLeft:
    case StartAnimType::FromRight:
    case StartAnimType::FromDown:
      slideIn(0, showMoveTime);
      return showMoveTime;
    case StartAnimType::EventStartShow:
      // Moves from 0.05 to 0.55 seconds, yet counts as shown at showMoveTime, 0.25 by default.
      slideIn(0.05f, 0.5f);
      return showMoveTime;
    case StartAnimType::RotateScaleUp:
      window.SetLocalScale(0);
      show.Append(engine::ScaleTo(window, 1, showRotateTime));
      show.Join(engine::TurnLocalBy(window, 360, showRotateTime));
      return showRotateTime;
    case StartAnimType::NoAnim:
      break;
  }
  window.SetLocalScale(scaleLocal);
  return 0;
}

void WindowController::BuildHide(Sequence& hide) {
  engine::SceneObject& window = Object();
  switch (EndAnim) {
    case EndAnimType::NoAnim:
      return;
    case EndAnimType::ScaleDown:
      // By the default times the window swells until 0.068 and shrinks until 0.408, while the fade
      // runs from 0.136 to 0.261: it is out of sight before it has shrunk to nothing.
      hide.Insert(hideFadeDelay, engine::FadeTo(*canvasGroup, 0, hideFadeTime));
      hide.Insert(0, engine::ScaleTo(window, hideScaleUp, hideScaleUpTime));
      hide.Insert(hideScaleUpTime, engine::ScaleTo(window, 0, hideScaleDownTime));
      return;
    case EndAnimType::FadeOut:
      hide.Insert(hideFadeDelay, engine::FadeTo(*canvasGroup, 0, 0.3f));
      return;
    default:
      window.SetLocalScale(scaleLocal);
      // Noted before the move, for BuildShow to restore.
      slidFrom = window.InterfaceRectangle()->AnchoredPosition();
      hide.Insert(0, engine::FadeTo(*canvasGroup, 0, hideMoveFadeTime));
      // The slide takes 0.25 seconds by default and the fade 0.5, so the window becomes Hidden
      // after 0.5.
      hide.Insert(0, engine::MoveAnchoredTo(window, *slidFrom + DirectionOf(EndAnim) * hideOffset, showMoveTime));
  }
}

static constexpr float softFadeTime = 0.2f;

void WindowController::SoftHide() { Cover(true); }
void WindowController::SoftShow() { Cover(false); }
void WindowController::Cover(bool value) {
  // Remembered for BecomeShown, in case the window is still on its way in. The state and the input
  // stay as they are; just the alpha changes.
  covered = value;
  softFade.Kill();
  softFade = engine::FadeTo(*canvasGroup, covered ? 0 : 1, softFadeTime).Play();
}
void WindowController::SetControlState(bool interactable) { canvasGroup->interactable = interactable; }

// The pause

void WindowController::OnActivate() {
  if (PauseEnabled) ListenForPause();
}

void WindowController::ListenForPause() {
  EventManager::Subscribe(this, &WindowController::OnWindowAppear);
  EventManager::Subscribe(this, &WindowController::OnWindowHide);
}

void WindowController::EnablePause(bool enabled) {
  if (!enabled) return;
  // PauseEnabled may be off, and then nothing else would listen for the Window_Hide that ends the
  // pause.
  ListenForPause();
  if (auto* pause = PauseController::Instance()) pause->PauseBy(this);
}

void WindowController::OnDeactivate() {
  // Releases the hold even when the object is switched off without a Window_Hide.
  if (auto* pause = PauseController::Instance()) pause->UnpauseBy(this);
  EventManager::Unsubscribe(this, &WindowController::OnWindowAppear);
  EventManager::Unsubscribe(this, &WindowController::OnWindowHide);
}

void WindowController::OnWindowAppear(const Window_Appear& event) {
  auto* pause = PauseController::Instance();
  // Compares types, not windows: another window of the same type also makes this one take the
  // hold, under its own name.
  if (pause && event.Window && event.Window->Type == Type) pause->PauseBy(this);
}

void WindowController::OnWindowHide(const Window_Hide& event) {
  auto* pause = PauseController::Instance();
  if (pause && event.Window && event.Window->Type == Type) pause->UnpauseBy(this);
}

// The back key

class WindowController::BackButtonCommandCreator final : public ICommandCreator {
 public:
  explicit BackButtonCommandCreator(WindowController& controller) : controller(controller) {}

  BackCommand CreateCommand() override {
    engine::Component* content = controller.LinkedComponent.Get();
    // The controller is itself a holder, so content that points back at it would call this method
    // without end. Other content that is a holder decides alone, even if it has no creator and the
    // command stays empty.
    if (auto* holder = dynamic_cast<ICommandCreatorHolder*>(content); holder && content != &controller)
      return holder->CommandCreator() ? holder->CommandCreator()->CreateCommand() : BackCommand();
    engine::Ref<engine::Button> button = controller.HideButton;
    // A button that is hidden or locked is passed over, and BackgroundHide gets its turn. The
    // commands capture Refs of their own, not this creator.
    if (button && button->ActiveAndEnabled() && button->interactable) return [button] { button->Invoke(); };
    // Hide is refused unless the window is Shown, so the back key does nothing during the
    // animations.
    if (controller.BackgroundHide) return [window = engine::Ref(controller)] { window->Hide(); };
    return {};
  }

 private:
  WindowController& controller;
};

std::unique_ptr<ICommandCreator> WindowController::CreateCommandCreator() {
  // The creator keeps a plain reference to the window, which owns it through commandCreator.
  return std::make_unique<BackButtonCommandCreator>(*this);
}

}  // namespace Corvane
