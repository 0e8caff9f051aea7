/*
 * Adds the tutor's components and tasks to the registry that is passed in, listed by name.
 */
#include "tutor/register_types.h"

#include "engine/describe/assets.h"
#include "tutor/lesson.h"
#include "tutor/talker.h"
#include "tutor/tutor_screen.h"
#include "tutor/tutor_shade.h"
#include "tutor/tutor_tasks.h"

namespace Corvane {

void RegisterTutorTypes(engine::Types& types) {
  types.Add<FindTooltip>();
  types.Add<Lesson>();
  types.Add<PointAt>();
  types.Add<PointOut>();
  types.Add<Talker>();
  types.Add<Tutor>();
  types.Add<TutorFreezeOrder>();
  types.Add<TutorLock>();
  types.Add<TutorScreen>();
  // A nested class can't be declared ahead from outside, so this needs the full header of the
  // screen.
  types.Add<TutorScreen::ClickProxy>();
  types.Add<TutorShade>();
  types.Add<WaitForLevelStart>();
}

}  // namespace Corvane
