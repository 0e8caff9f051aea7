#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

struct Level_Prepare;
struct Level_Started;

/// Gives its object a name by which behaviours find it, and writes it into their variables of that name.
class Waypoint : public engine::Component {
 public:
  static void Describe(engine::Type<Waypoint>& type);

  /// One of the active objects with that tag, by chance, or null. "desk/seat" is also the child "seat" of a "desk".
  static engine::SceneObject* Get(const std::string& tag, bool ignoreDisabled);
  /// The same without a search: of several that are enabled, the one that came last.
  static engine::SceneObject* TryGetEnabledFast(const std::string& tag);

  std::string tag;
  bool levelVariable = false;   ///< In the behaviour of the level's director.
  bool globalVariable = false;  ///< Among the variables that all behaviours have in common.

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void OnLevelPrepare(const Level_Prepare&) { TellDirector(); }
  void OnLevelStarted(const Level_Started&) { TellDirector(); }
  void TellDirector();

  /// The last one of each tag counts.
  static inline std::unordered_map<std::string, std::vector<engine::Ref<engine::SceneObject>>> EnabledWaypoints;
};

}  // namespace Corvane
