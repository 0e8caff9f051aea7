#include "hotel/places/waypoint.h"

#include "engine/collections/pick.h"
#include "engine/scene/scenes.h"
#include "engine/tree/behavior_tree.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"

namespace Corvane {

void Waypoint::Describe(engine::Type<Waypoint>& type) {
  type.Field("tag", &Waypoint::tag)
      .Field("levelVariable", &Waypoint::levelVariable)
      .Field("globalVariable", &Waypoint::globalVariable);
  Hears(type, &Waypoint::OnLevelPrepare, &Waypoint::OnLevelStarted);
}

/// The object at the end of "tag/path", if `find` knows the tag before the first slash.
template <class Find>
static engine::SceneObject* FindBelow(const std::string& tag, const Find& find) {
  const size_t slash = tag.find('/');
  if (slash == std::string::npos) return nullptr;
  engine::SceneObject* top = find(tag.substr(0, slash));
  return top ? top->Find(tag.substr(slash + 1)) : nullptr;
}

engine::SceneObject* Waypoint::Get(const std::string& tag, bool ignoreDisabled) {
  std::vector<Waypoint*> fitting = engine::Scenes::Get().All<Waypoint>();
  std::erase_if(fitting, [&](Waypoint* one) { return one->tag != tag || (ignoreDisabled && !one->Enabled()); });
  if (!fitting.empty()) return &engine::PickAny(fitting)->Object();
  return FindBelow(tag, [](const std::string& top) { return Get(top, false); });
}

engine::SceneObject* Waypoint::TryGetEnabledFast(const std::string& tag) {
  if (auto found = EnabledWaypoints.find(tag); found != EnabledWaypoints.end()) return found->second.back().Get();
  return FindBelow(tag, &TryGetEnabledFast);
}

void Waypoint::OnActivate() {
  if (globalVariable) engine::GlobalVariables::Get().variables.Update(tag, Object());
  if (LevelController::Playing()) TellDirector();
  if (!tag.empty()) EnabledWaypoints[tag].push_back(Object());
}

void Waypoint::OnDeactivate() {
  auto known = EnabledWaypoints.find(tag);
  if (known == EnabledWaypoints.end()) return;
  std::erase(known->second, engine::Ref(Object()));
  if (known->second.empty()) EnabledWaypoints.erase(known);
}

void Waypoint::TellDirector() {
  if (!levelVariable) return;
  const LevelDirector* director = LevelDirector::Instance();
  if (director && director->Behavior()) director->Behavior()->Variables().Update(tag, Object());
}

}  // namespace Corvane
