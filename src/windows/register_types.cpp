/*
 * Hands the component types of the windows, their elements, the loading screens, the notices and
 * the tooltips to the registry that the caller passes in. One function does it in a straight run,
 * with no condition and no state of its own. Several of these types, such as WindowController and
 * TooltipScript, carry a static Describe that ties their fields to names.
 */
#include "windows/register_types.h"

#include "engine/describe/assets.h"
#include "windows/elements/animator_states.h"
#include "windows/elements/button_pointer.h"
#include "windows/elements/disable_self.h"
#include "windows/elements/glint_animation.h"
#include "windows/elements/mascot_script.h"
#include "windows/elements/particles_systems_activator.h"
#include "windows/elements/pretty_timer.h"
#include "windows/elements/pretty_timer_with_letters.h"
#include "windows/elements/review_button.h"
#include "windows/elements/semi_ellipse_layout.h"
#include "windows/elements/sibling_order.h"
#include "windows/elements/sprite_colorizer.h"
#include "windows/elements/state_animator.h"
#include "windows/elements/toggle_button.h"
#include "windows/elements/vertical_scroll_rect_with_buttons.h"
#include "windows/elements/warp_text.h"
#include "windows/loading/interface_blocker.h"
#include "windows/loading/loading_screen.h"
#include "windows/loading/scene_forwarder.h"
#include "windows/notices/last_level_window.h"
#include "windows/notices/new_update_window.h"
#include "windows/notices/no_internet_window.h"
#include "windows/notices/save_failed_window.h"
#include "windows/notices/save_lost_window.h"
#include "windows/tooltips/tooltip.h"
#include "windows/tooltips/tooltip_summoner.h"
#include "windows/window_background.h"
#include "windows/window_controller.h"
#include "windows/window_tasks.h"
#include "windows/windows_cache.h"

namespace Corvane {

// A type must be declared before it can be named here, so a new entry needs its header among the
// includes as well.
void RegisterWindowsTypes(engine::Types& types) {
  types.Add<ShowWindow>();
  types.Add<WaitWindowState>();
  types.Add<WindowBackground>();
  types.Add<WindowController>();
  types.Add<WindowsCache>();

  // The entries of this group run by alphabet, which makes a lost or doubled one easy to spot.
  types.Add<AnimatorStateSwitch>();
  types.Add<ButtonPointer>();
  types.Add<ClearTrigger>();
  types.Add<ConfiguredSiblingOrder>();
  types.Add<DisableSelf>();
  types.Add<GlintAnimation>();
  types.Add<ManualSemiEllipseLayout>();
  types.Add<MascotScript>();
  types.Add<ParticlesSystemsActivator>();
  types.Add<PrettyTimer>();
  types.Add<PrettyTimerWithLetters>();
  types.Add<ReviewButton>();
  types.Add<SemiEllipseLayout>();
  types.Add<SiblingOrderer>();
  types.Add<SpriteColorizer>();
  types.Add<StateAnimator>();
  types.Add<ToggleButton>();
  types.Add<VerticalScrollRectWithButtons>();
  types.Add<WarpText>();

  types.Add<InterfaceBlocker>();
  types.Add<LoadingScreen>();
  types.Add<LoadingScreenView>();
  types.Add<SceneForwarder>();

  types.Add<LastLevelWindow>();
  types.Add<NewUpdateWindow>();
  types.Add<NoInternetWindow>();
  types.Add<SaveFailedWindow>();
  types.Add<SaveLostWindow>();

  // The derived InlineSpriteTooltipSummoner stands before its base TooltipSummoner; its own
  // Describe names that base.
  types.Add<TooltipScript>();
  types.Add<InlineSpriteTooltipSummoner>();
  types.Add<TooltipSummoner>();
}

}  // namespace Corvane
