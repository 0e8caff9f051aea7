#pragma once

#include <memory>
#include <optional>

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "sound/audio_event.h"
#include "windows/command_creator.h"
#include "windows/window_type.h"

namespace Corvane {

struct Window_Appear;
struct Window_Hide;

enum class WindowState { Hidden, Appear, Shown, Disapper, Suspended };

/// The life of a modal window: it comes and goes with an animation and a sound, tells everyone, and may pause the game.
/// The window's content is another component on the same object, or a class of its own that derives from this one.
class WindowController : public engine::Component, public ICommandCreatorHolder {
 public:
  enum class StartAnimType {
    NoAnim,
    ScaleUp,
    FadeIn,
    FromLeft,
    FromRight,
    FromTop,
    FromDown,
    RotateScaleUp,
    EventStartShow
  };
  enum class EndAnimType { NoAnim, ScaleDown, FadeOut, ToLeft, ToRight, ToTop, ToDown };
  /// What becomes of the window's object once it is hidden.
  enum class HideActionType { Deactivate, Destroy, None };

  static void Describe(engine::Type<WindowController>& type);

  void Show();
  /// False, and nothing changes, while the window is on its way in or out or stands already; `force` ends that.
  bool Show(bool force);
  void Hide() { Hide(false); }
  void Hide(bool force);
  /// As `Hide`, but one that is still on its way in goes as soon as it has come: for buttons, whose tap must not be
  /// lost.
  void HideWhenShown();
  /// Gives the window up at once, after its set-up failed.
  void Kill();
  void Suspend();
  void WakeUp();
  /// Pauses the game until the window's object is deactivated; `false` changes nothing.
  void EnablePause(bool enabled);

  /// Fades out of sight under another window, and back.
  void SoftHide();
  void SoftShow();
  void SetControlState(bool interactable);

  WindowState State() const { return state; }
  bool IsVisible() const { return state == WindowState::Shown; }
  /// All of it is there and stands still; some count as shown a little earlier.
  bool HasArrived() const { return IsVisible() && !sequence.Playing(); }
  bool IsSuspended() const { return state == WindowState::Suspended; }
  bool IsInteractable() const { return state == WindowState::Appear || state == WindowState::Shown; }
  bool CanShow() const { return state == WindowState::Hidden || state == WindowState::Suspended; }
  bool CanHide() const { return state == WindowState::Shown; }
  /// By its own canvas; 0 without one.
  int Order() const { return OverrideCanvas ? OverrideCanvas->sortingOrder : 0; }

  WindowType Type = WindowType::None;
  engine::Ref<engine::Button> HideButton;
  StartAnimType StartAnim = StartAnimType::FromLeft;
  EndAnimType EndAnim = EndAnimType::ScaleDown;
  bool BackgroundHide = false;  ///< A tap beside the window closes it.
  HideActionType HideAction = HideActionType::Deactivate;
  AudioEvent ShowSounds = AudioEvent::WindowShow, HideSounds = AudioEvent::WindowHide;
  engine::Ref<engine::Canvas> OverrideCanvas;
  int MaxOrderInLayer = 0;
  bool WithBackground = true;
  bool PauseEnabled = false;
  engine::Ref<engine::Component> LinkedComponent;  ///< The window's content.

  ICommandCreator* CommandCreator() override { return commandCreator.get(); }

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  /// Once, before the window is first shown.
  virtual void Init();
  virtual std::unique_ptr<ICommandCreator> CreateCommandCreator();
  virtual void HandleWindowShown() {}
  /// What the hide button does.
  virtual void OnHideClick() { HideWhenShown(); }

 private:
  /// The hide button, else a tap beside the window; its content decides alone when it has something to say.
  class BackButtonCommandCreator;

  void InitOnce();
  void ChangeState(WindowState newState, bool force = false);
  void EndHidden();
  void ResetSequence();
  void Cover(bool value);
  /// When the window counts as shown, in seconds.
  float BuildShow(engine::Sequence& show);
  void BuildHide(engine::Sequence& hide);
  void BecomeShown();
  void BecomeHidden() { ChangeState(WindowState::Hidden); }

  void ListenForPause();
  void OnWindowAppear(const Window_Appear& event);
  void OnWindowHide(const Window_Hide& event);

  engine::Vec2 scaleLocal{1, 1};
  float showFadeTime = 0.25f, showMoveTime = 0.25f, showRotateTime = 0.25f, showScaleUpTime = 0.34f;
  float hideFadeDelay = 0.136f, hideFadeTime = 0.125f, hideMoveFadeTime = 0.5f;
  float hideScaleUpTime = 0.068f, hideScaleDownTime = 0.34f;
  float showOffset = 3000, hideOffset = 3000;  ///< How far away a sliding window comes from and goes.
  float hideScaleUp = 1.2f;                    ///< How much it swells before it shrinks.

  WindowState state = WindowState::Hidden;
  std::unique_ptr<ICommandCreator> commandCreator;
  engine::CanvasGroup* canvasGroup = nullptr;
  engine::Tween sequence, softFade;
  std::optional<engine::Vec2> slidFrom;  ///< Where it stood before it slid away.
  float ownAlpha = 1;
  bool hideWhenShown = false;
  bool covered = false;  ///< By another window, once this one has come.
  bool inited = false;
};

}  // namespace Corvane
