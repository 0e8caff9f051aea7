/*
 * Adds the component types of the interface to the engine's type register in one flat list,
 * grouped by the part of the interface they serve. Nothing is created here: the function only
 * fills the register it is given. A new component that content should be able to name needs its
 * header above and a line in the fitting group.
 */
#include "ui/register_types.h"

#include "ui/boosters/stage_boosters.h"
#include "ui/elements/animator_states.h"
#include "ui/elements/button_pointer.h"
#include "ui/elements/button_sound_clicker.h"
#include "ui/elements/disable_self.h"
#include "ui/elements/glint_animation.h"
#include "ui/elements/mascot_script.h"
#include "ui/elements/particles_systems_activator.h"
#include "ui/elements/review_button.h"
#include "ui/elements/semi_ellipse_layout.h"
#include "ui/elements/sibling_order.h"
#include "ui/elements/sprite_colorizer.h"
#include "ui/elements/state_animator.h"
#include "ui/elements/toggle_button.h"
#include "ui/elements/vertical_scroll_rect_with_buttons.h"
#include "ui/elements/warp_text.h"
#include "ui/flying/flying_resource.h"
#include "ui/flying/resource_flying_controller.h"
#include "ui/level_windows/level_exit_window.h"
#include "ui/level_windows/level_failed_window.h"
#include "ui/level_windows/objectives_window.h"
#include "ui/level_windows/pause_window.h"
#include "ui/level_windows/play_window.h"
#include "ui/level_windows/retry_level_window.h"
#include "ui/level_windows/second_chance_window.h"
#include "ui/level_windows/win_window.h"
#include "ui/level_windows/win_window_gold_counter.h"
#include "ui/level_windows/win_window_objective_widget.h"
#include "ui/loading/interface_blocker.h"
#include "ui/loading/loading_screen.h"
#include "ui/stage/guest_bubble.h"
#include "ui/stage/obj_widget.h"
#include "ui/stage/objective_icon.h"
#include "ui/stage/score_obj_widget.h"
#include "ui/stage/score_script.h"
#include "ui/stage/stage_timer.h"
#include "ui/stage/stage_ui.h"
#include "ui/stage/timer.h"
#include "ui/timers/pretty_timer.h"
#include "ui/timers/pretty_timer_with_letters.h"
#include "ui/tooltips/tooltip.h"
#include "ui/tooltips/tooltip_summoner.h"
#include "ui/tutor/tutor_screen.h"
#include "ui/tutor/tutor_shade.h"
#include "ui/windows/window_background.h"
#include "ui/windows/window_controller.h"
#include "ui/windows/window_tasks.h"
#include "ui/windows/windows_cache.h"

namespace Corvane {

void RegisterUiTypes(engine::Types& types) {
  // Parts that are not bound to a level, in alphabetical order as far as WarpText, with those of
  // the windows after them. A class and its helper need a line each: LoadingScreen looks for a
  // LoadingScreenView among its children, so content has to be able to name both.
  types.Add<AnimatorStateSwitch>();
  types.Add<ButtonPointer>();
  types.Add<ButtonSoundClicker>();
  types.Add<ClearTrigger>();
  types.Add<ConfiguredSiblingOrder>();
  types.Add<DisableSelf>();
  types.Add<GlintAnimation>();
  types.Add<InterfaceBlocker>();
  types.Add<LoadingScreen>();
  types.Add<LoadingScreenView>();
  types.Add<ManualSemiEllipseLayout>();
  types.Add<MascotScript>();
  types.Add<ParticlesSystemsActivator>();
  types.Add<PrettyTimer>();
  types.Add<PrettyTimerWithLetters>();
  types.Add<ReviewButton>();
  types.Add<SemiEllipseLayout>();
  types.Add<SiblingOrderer>();
  types.Add<SpriteColorizer>();
  // Registered although it serves as a base: its Describe names the field "animator", which holds
  // the animator whose number "state" it reads and sets.
  types.Add<StateAnimator>();
  types.Add<ToggleButton>();
  types.Add<TooltipScript>();
  types.Add<TooltipSummoner>();
  types.Add<VerticalScrollRectWithButtons>();
  types.Add<WarpText>();
  types.Add<ShowWindow>();
  types.Add<WaitWindowState>();
  types.Add<WindowBackground>();
  types.Add<WindowController>();
  types.Add<WindowsCache>();

  // What is seen on the stage during a level. CanvasPin has no include of its own above and comes
  // in through another header, so take care when removing one that seems unneeded.
  types.Add<StageUI>();
  types.Add<StageTopUIGradient>();
  types.Add<CanvasPin>();
  types.Add<StageBoosterButton>();
  types.Add<StageBoosterLayout>();
  types.Add<StageTimer>();
  types.Add<GuestCounter>();
  types.Add<BuildObjWidget>();
  types.Add<NoBanishedObjWidget>();
  types.Add<NoExpiredObjWidget>();
  types.Add<NoTrashObjWidget>();
  types.Add<ObjectiveIcon>();
  types.Add<ObjectiveToggle>();
  types.Add<ScoreObjWidget>();
  types.Add<ScoresSamplePool>();
  types.Add<ScoreScript_Gold>();
  types.Add<ScoreScript_Keys>();
  types.Add<ScoreScript_Likes>();
  types.Add<ScoreScript_MatchKeys>();
  types.Add<ScoreScript_Smiles>();
  types.Add<ShowScoreState>();
  types.Add<ScoreFlyTo>();
  types.Add<ScoreFabEndState>();
  types.Add<GuestBubble>();
  types.Add<Timer>();
  types.Add<TimeSlider>();
  types.Add<Hourglass>();

  // The windows around a level, followed by the counter, the widget and the states that belong to
  // them.
  types.Add<LevelExitWindow>();
  types.Add<LevelFailedWindow>();
  types.Add<ObjectivesWindow>();
  types.Add<PauseWindow>();
  types.Add<PlayWindow>();
  types.Add<RetryLevelWindow>();
  types.Add<SecondChanceWindow>();
  types.Add<WinWindow>();
  types.Add<WinWindowGoldCounter>();
  types.Add<WinWindowObjectiveWidget>();
  types.Add<ObjectiveWindowShowObjsState>();
  types.Add<WinWindowEndState>();
  types.Add<WinWindowGoldCounterState>();

  // The tutorial screen and its parts. Talker, too, comes in through another header. ClickProxy is
  // nested in TutorScreen and has to be named through it; the screen also adds it in code to the
  // circle of a hole.
  types.Add<Talker>();
  types.Add<TutorScreen>();
  types.Add<TutorScreen::ClickProxy>();
  types.Add<TutorShade>();

  // What flies across the screen, and its controller.
  types.Add<FlyingResource>();
  types.Add<ResourceFlyingController>();
}

}  // namespace Corvane
