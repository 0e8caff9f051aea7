#include "hotel/register_types.h"

#include "engine/describe/assets.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/camera/camera_config.h"
#include "hotel/camera/camera_input_manager.h"
#include "hotel/camera/camera_moves.h"
#include "hotel/camera/snapshot.h"
#include "hotel/camera/zoom_layers.h"
#include "hotel/comments/bark.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/comments/clear_view.h"
#include "hotel/comments/clickable_commentator.h"
#include "hotel/comments/kept_in_sight.h"
#include "hotel/decorations/backstage.h"
#include "hotel/decorations/balloon.h"
#include "hotel/decorations/birds.h"
#include "hotel/decorations/level_scenery.h"
#include "hotel/decorations/playful.h"
#include "hotel/decorations/sprite_bar.h"
#include "hotel/decorations/sprite_rotator.h"
#include "hotel/decorations/tinting_skeleton_slots.h"
#include "hotel/floor/surface_2d_baker.h"
#include "hotel/hotel_config.h"
#include "hotel/people/alps_guest.h"
#include "hotel/people/character.h"
#include "hotel/people/character_rig_state.h"
#include "hotel/people/dance_music.h"
#include "hotel/people/emote_states.h"
#include "hotel/people/emote_tasks.h"
#include "hotel/people/hawaii_guest.h"
#include "hotel/people/onlooker.h"
#include "hotel/people/person_walker.h"
#include "hotel/people/rig_companions.h"
#include "hotel/places/automatic_door.h"
#include "hotel/places/room_base.h"
#include "hotel/places/servant_places.h"
#include "hotel/places/waypoint.h"
#include "hotel/scene_variant_selector.h"

namespace Corvane {

void RegisterHotelTypes(engine::Types& types) {
  types.Add<HotelConfig>();
  types.Add<HotelConfigHolder>();
  types.Add<SceneVariantSelector>();

  types.Add<BehaviourZoomLayer>();
  types.Add<GroupZoomLayer>();
  types.Add<BoundedCamera>();
  types.Add<Snapshot>();
  types.Add<CameraConfig>();
  types.Add<CameraInputManager>();
  types.Add<CameraTo>();
  types.Add<GroundedZoomer>();
  types.Add<LevelVisibilityLayerDecorator>();
  types.Add<ParticleSystemZoomLayer>();
  types.Add<RigZoomLayer>();
  types.Add<SpriteMaskZoomLayer>();
  types.Add<SpriteRendererZoomLayer>();

  types.Add<Bark>();
  types.Add<BarkBubble>();
  types.Add<BarkController>();
  types.Add<ClickableCommentator>();
  types.Add<ClearView>();
  types.Add<KeptInSight>();

  types.Add<Balloon>();
  types.Add<BirdNest>();
  types.Add<DoveScript>();
  types.Add<Backstage>();
  types.Add<LevelScenery>();
  types.Add<ParrotScript>();
  types.Add<Playful>();
  types.Add<SpriteBar>();
  types.Add<SpriteRotator>();
  types.Add<TintingSkeletonSlots>();

  types.Add<NavMeshSurface2DBaker::ObstacleMesh>();
  types.Add<NavMeshSurface2DBaker::Surface2DBaker>();

  types.Add<AlpsGuest>();
  types.Add<AngryMoodState>();
  types.Add<Character>();
  types.Add<CharacterEmoteState>();
  types.Add<CharacterRigState>();
  types.Add<CharacterSoundEmoteState>();
  types.Add<CharacterWarm>();
  types.Add<ChildEnabler>();
  types.Add<DanceMusic>();
  types.Add<FastTransition>();
  types.Add<FreezeController>();
  types.Add<HawaiiGuest>();
  types.Add<NeutralMoodState>();
  types.Add<Onlooker>();
  types.Add<PersonWalker>();
  types.Add<PlayEmote>();
  types.Add<RigAnimation>();
  types.Add<RigEventListener>();
  types.Add<RigPauser>();
  types.Add<StateTimeout>();
  types.Add<SuppressEmoteState>();
  types.Add<WreathController>();

  types.Add<AutomaticDoor>();
  types.Add<IdlePositionHandler>();
  types.Add<LoiterRoom>();
  types.Add<PersonalSpace>();
  types.Add<RoomBase>();
  types.Add<Waypoint>();
}

}  // namespace Corvane
