/*
 * Switches a component on and off and takes it apart, while `Scenes` does the bookkeeping.
 * `Destroy` puts it on a list there; `DestroyNow` does the work, and the `ending` it sets turns
 * away later switching and new routines.
 */
#include "engine/scene/component.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/class_name.h"
#include "engine/base/log.h"
#include "engine/describe/assets.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "engine/system/application.h"

namespace engine {

std::string Component::Where() const { return object->Path() + ":" + Description().name; }

void Component::EndForWantOf(const std::type_info& part) const {
  const std::string why = fmt::format("the game's files are damaged: {} has no {}. {}", Where(), ClassName(part),
                                      Assets::Get().firstComplaint);
  // While everything is being put away, the run is ending already.
  if (Scenes::Get().Quitting()) throw std::logic_error(why);
  throw CannotGoOn{why};
}

bool Component::ActiveAndEnabled() const { return enabled && object->Active() && !ending; }

void Component::SetEnabled(bool value) {
  if (enabled == value || ending) return;
  enabled = value;
  // Without an active object just the flag changes.
  if (!object || !object->Active()) return;
  value ? Scenes::Get().Begin(*this) : Scenes::Get().Deactivate(*this);
}

void Component::Destroy() { Scenes::Get().endingComponents.push_back(this); }

void Component::DestroyNow() {
  if (ending) return;
  // Set before `OnDestroy`, so that a second call from in there returns at once.
  ending = true;
  Scenes::Get().Cease(*this);
  if (created) Guarded([&] { OnDestroy(); }, [&] { return Where(); });
  Release();
  auto& all = object->components;
  // Searched for after `OnDestroy`, which may have changed the list.
  auto found = std::ranges::find_if(all, [&](const auto& one) { return one.get() == this; });
  if (static_cast<Component*>(object->rectangle) == this) object->rectangle = nullptr;
  // `Scenes` becomes the owner, so this object outlives the call that runs in it.
  Scenes::Get().BuryLater(std::move(*found));
  all.erase(found);
}

RoutineHandle Component::Start(Routine routine) {
  if (!object->Active() || ending) return {};
  hasRoutines = true;
  return Routines::Get().Start(std::move(routine), this);
}

void Component::StopRoutines() {
  if (hasRoutines) Routines::Get().StopAllOf(*this);
}

}  // namespace engine
