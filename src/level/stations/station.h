#pragma once

#include "upgrades/upgradeable_objects.h"

namespace Corvane {

struct Level_Out;
struct Level_Prepare;

/// The place of a station. It stands empty in levels that do not name the station, by the tag of its waypoint, and
/// until the upgrade comes that brings it, if there is one. A station without a tag belongs to the one around it.
class Station : public UpgradeableLook {
 public:
  static void Describe(engine::Type<Station>& type);

  engine::SceneObject* GetCurrentTier() override { return thing.Get(); }
  void OnCreate() override;

 private:
  void OnLevelPrepare(const Level_Prepare&);
  void OnLevelOut(const Level_Out&) { SetNeeded(!onlyInLevels); }
  void SetNeeded(bool value);
  void Show() override;

  engine::Ref<engine::SceneObject> thing;
  bool onlyInLevels = false;  ///< Put away as long as no level is played, too.
  bool isNeeded = true;
};

}  // namespace Corvane
