/*
 * Adds the scene's types to the registry that the caller passes in, one call for each type. It
 * keeps no state of its own and takes no decisions, so what is known afterwards is exactly what
 * was known before plus this list. A new scene type needs both its header above and a line below,
 * since the call is a template on the class itself.
 */
#include "scene/register_types.h"

#include "scene/barks/bark.h"
#include "scene/barks/bark_bubble.h"
#include "scene/barks/bark_controller.h"
#include "scene/camera/bounded_camera.h"
#include "scene/camera/camera_input_manager.h"
#include "scene/characters/character_rig_state.h"
#include "scene/characters/emote_states.h"
#include "scene/characters/person_walker.h"
#include "scene/characters/rig_companions.h"
#include "scene/characters/servant_states.h"
#include "scene/characters/speed_booster.h"
#include "scene/decorations/level_scenery.h"
#include "scene/decorations/sprite_bar.h"
#include "scene/djinn/djinn_controller.h"
#include "scene/places/automatic_door.h"
#include "scene/places/room_base.h"
#include "scene/places/servant_places.h"
#include "scene/places/waypoint.h"
#include "scene/tutorials/lesson.h"
#include "scene/tutorials/tutor_tasks.h"
#include "scene/upgrades/baker_behaviour_decorator.h"
#include "scene/upgrades/multi_key_upgrader.h"
#include "scene/upgrades/upgrade_animation_manager.h"
#include "scene/upgrades/upgrade_baker.h"
#include "scene/upgrades/upgrade_shop.h"
#include "scene/upgrades/upgradeable_objects.h"
#include "scene/upgrades/upgradeable_values.h"

namespace Corvane {

// The blank lines set groups apart that roughly follow the folders of the headers above, which
// helps to find where a type belongs.
void RegisterSceneTypes(engine::Types& types) {
  types.Add<LevelScenery>();
  types.Add<SpriteBar>();

  types.Add<Bark>();
  types.Add<BarkBubble>();
  types.Add<BarkController>();

  // CameraInputManager fetches the BoundedCamera of its own object when it is created, so content
  // that uses the one needs the other beside it.
  types.Add<BoundedCamera>();
  types.Add<CameraConfig>();
  types.Add<CameraInputManager>();

  types.Add<DjinnController>();
  types.Add<DjinnState>();
  types.Add<Djinnable>();

  types.Add<AutomaticDoor>();
  types.Add<Waypoint>();
  types.Add<RoomBase>();
  types.Add<LoiterRoom>();
  types.Add<PersonalSpace>();
  types.Add<IdlePositionHandler>();

  types.Add<Character>();
  types.Add<PersonWalker>();
  types.Add<SpeedBooster>();
  types.Add<RigPauser>();
  types.Add<RigEventListener>();
  types.Add<CharacterRigState>();
  types.Add<RigAnimation>();
  types.Add<CharacterEmoteState>();
  types.Add<CharacterSoundEmoteState>();
  types.Add<StateTimeout>();
  types.Add<SuppressEmoteState>();
  types.Add<AngryMoodState>();
  types.Add<NeutralMoodState>();
  types.Add<FastTransition>();
  types.Add<ChildEnabler>();
  types.Add<ServantHandState>();
  types.Add<ServantHideHands>();
  // This class still bears the word that the state migrator replaces by SuperStaff. That renaming
  // concerns booster names in save files, not this type.
  types.Add<SuperBellboyState>();

  types.Add<FindTooltip>();
  types.Add<Lesson>();
  types.Add<Tutor>();
  types.Add<TutorFreezeOrder>();
  types.Add<TutorLock>();
  types.Add<WaitForLevelStart>();

  types.Add<BakerBehaviourDecorator>();
  types.Add<MultiKeyUpgrader>();
  types.Add<UpgradeAnimationManager>();
  types.Add<UpgradeBaker>();
  types.Add<UpgradeShop>();
  // The spelling differs between the MultiplyUpgradable types and the Upgradeable ones, so a
  // search for one misses the other.
  types.Add<MultiplyUpgradableFloat>();
  types.Add<MultiplyUpgradableIcon>();
  types.Add<MultiplyUpgradableRewardConfigOrder>();
  types.Add<MultiplyUpgradableSceneObject>();
  types.Add<UpgradeableBounds>();
  types.Add<UpgradeableFloat>();
  types.Add<UpgradeableIcon>();
  types.Add<UpgradeableInstance>();
  types.Add<UpgradeableModifier>();
  types.Add<UpgradeableObjectBase>();
  types.Add<UpgradeableOrderRewardConfig>();
  types.Add<UpgradeableOrderTimeConfig>();
  types.Add<UpgradeablePatience>();
  types.Add<UpgradeableRigSkin>();
  types.Add<UpgradeableSceneObject>();
}

}  // namespace Corvane
