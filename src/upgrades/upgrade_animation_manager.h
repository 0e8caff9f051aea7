#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/scene/scene_singleton.h"
#include "menu/activities/activity_generator.h"
#include "upgrades/upgrade.h"

namespace Corvane {

class BakerBehaviourDecorator;
class MultiKeyUpgrader;
class UpgradeBaker;
struct Level_Out;
struct Level_Prepare;
struct Upgrades_DeliveryLaunched;
struct Upgrades_UpgradeTierChange;

/// The player's record of an upgrade of the current location, or null.
std::shared_ptr<Progress::Upgrade> FindUpgrade(const std::string& key);
/// Lets what belongs to the upgrade look as the player last saw it. False when the player has seen all.
bool HoldBackTier(const engine::SceneObject& target, const std::string& key);
/// The player has seen the tier.
void MarkShown(Progress::Upgrade& upgrade, int tier);

/// Reveals what is new in the hotel, and takes the camera there unless a level needs it. Until then everything looks as
/// the player last saw it. On its object stands the pool of bakers.
class UpgradeAnimationManager : public engine::SceneSingleton<UpgradeAnimationManager>, public IActivityGenerator {
 public:
  static void Describe(engine::Type<UpgradeAnimationManager>& type);

  void StartReveal();
  /// Ends when the hotel shows all that is new, at once when nothing is.
  engine::Routine PlayUpgradeAnimation();
  bool IsPlaying() const { return reveal.Running(); }

  // In the menu. An interruption ends only the menu's waiting
  bool TryGetActivity(FocusActivity& activity) override;
  void Interrupt() override { skipActivity = true; }

  void OnActivate() override;

 private:
  /// The reveal of one object.
  struct UpgradeAnimProvider {
    UpgradeAnimProvider(UpgradeBaker& baker, engine::SceneObject& target, const Progress::Upgrade& upgrade);
    void Play() const;
    bool HasFinished() const;
    void End() const;

    engine::Ref<UpgradeBaker> baker;
    engine::Ref<BakerBehaviourDecorator> decorator;
    engine::Ref<engine::SceneObject> targetObject;
    std::string UpgradeKey;
    int startTier, endTier;
  };

  void OnTierChange(const Upgrades_UpgradeTierChange&) { unpreparedUpgradeExists = unshownUpgradeExists = true; }
  void OnLaunched(const Upgrades_DeliveryLaunched& event);
  void OnLevelPrepare(const Level_Prepare&) { inLevel = true; }
  void OnLevelOut(const Level_Out&) { inLevel = false; }
  /// Until it comes, people are glad to hear of it.
  engine::Routine Announce(std::string key);
  void Prepare();
  /// Brings the place into view as soon as no window hides the hotel, be it in the menu or in the level that follows.
  engine::Routine Visit(engine::Vec3 place, float after);
  /// If the place is not in view yet, the camera stays for so many seconds where it is, and goes there.
  engine::Routine MoveCamera(engine::Vec3 place, float after);
  engine::Routine Reveal();
  engine::Routine Play();
  engine::Routine MainMenuActivity();

  float TimeOffset = 2.7f;  ///< Seconds for one object, in which one also reads what it brings.
  float TimeZoom = 0.5f;    ///< Seconds in which the camera gets there.
  engine::OrderedMap<std::string, engine::Ref<engine::SceneObject>> upgrades;

  std::vector<UpgradeAnimProvider> bakers;
  std::vector<engine::Ref<MultiKeyUpgrader>> multiKeyUpgraders;
  std::vector<std::string> preparedUpgradesKeys;
  bool unpreparedUpgradeExists = false;  ///< A tier has changed since the last preparation.
  bool unshownUpgradeExists = false;
  bool skipActivity = false;
  bool inLevel = false;
  engine::RoutineHandle reveal;
};

}  // namespace Corvane
