/*
 * Puts the level's behaviour tasks into the engine's type registry that the caller passes in,
 * grouped as walking, waiting, emotes, scene and level.
 */
#include "level/tree/register_tasks.h"

#include "level/tree/camera_tasks.h"
#include "level/tree/level_tasks.h"
#include "level/tree/player_tasks.h"
#include "level/tree/scene_tasks.h"
#include "level/tree/waiting_tasks.h"
#include "level/tree/walking_tasks.h"

namespace Corvane {

void RegisterTreeTasks(engine::Types& types) {
  types.Add<GoTo>();
  types.Add<DirectedGoTo>();
  types.Add<TeleportTo>();
  types.Add<Face>();
  types.Add<FaceCamera>();
  types.Add<FaceCompass>();

  // Inside this namespace the name means the level's own class, not its base of the same name in
  // engine::tasks, so a tree gets the task that also hears custom events.
  types.Add<WaitForEvent>();
  types.Add<WaitUnscaled>();
  types.Add<AdvancedWait>();

  types.Add<PlayEmote>();
  types.Add<DirectedEmote>();
  types.Add<PlayTrainerEmote>();

  types.Add<SetCamera>();
  types.Add<GetClipLength>();
  types.Add<FindWaypoint>();
  types.Add<FindWaypointShared>();
  types.Add<SetSpriteColor>();
  types.Add<ToggleStageUI>();
  types.Add<TransferSharedVariable>();

  types.Add<WaitForLevelEnd>();
  types.Add<Routine>();
  types.Add<GetDirectorValue>();
  types.Add<SendEventToAllGuests>();
  types.Add<AnalyticCustomEventAction>();
  types.Add<CheckTokenTutorAction>();
  types.Add<IsUpgradeReceived>();
}

}  // namespace Corvane
