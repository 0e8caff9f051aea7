/*
 * Runs its sequence until it succeeds once, and remembers that in the preferences under its name.
 */
#include "tutor/lesson.h"

#include "engine/system/preferences.h"

namespace Corvane {

using engine::Preferences;
using engine::TaskStatus;

void Lesson::Describe(engine::Type<Lesson>& type) { type.Base<Composite>().Field("name", &Lesson::name); }

void Lesson::OnStart() {
  ++underWay;
  Sequence::OnStart();
}

void Lesson::OnEnd() {
  Sequence::OnEnd();
  --underWay;
}

TaskStatus Lesson::OnTick() {
  const std::string key = "lesson " + name;
  // Lessons of the same name share this mark. A failed one leaves none, so it can run again.
  if (Preferences::Get().Has(key)) return TaskStatus::Success;
  const TaskStatus status = Sequence::OnTick();
  if (status == TaskStatus::Success) {
    Preferences::Get().SetInt(key, 1);
    Preferences::Get().Save();
  }
  return status;
}

}  // namespace Corvane
