#pragma once

#include <memory>
#include <optional>
#include <string>

#include "configuration/location_info.h"
#include "player/money/flow_message.h"
#include "player/money/incomes_controller.h"
#include "player/progress/level_just_completed.h"
#include "player/progress/progress_state.h"
#include "save/state_controller.h"

namespace Corvane {

/// The player's way over regions, locations and levels. Locations open one after the other, and each keeps the level
/// that was reached in it.
class ProgressController : public StateController<ProgressController> {
 public:
  explicit ProgressController(GameState& owner);

  std::string OutroScene;  ///< A scene that the win window leads to instead of the menu.
  LevelJustCompleted levelJustCompleted;

  /// The level that is played, or would be.
  const Corvane::LevelId& LevelId() const { return state.levelId; }
  /// Null when the configuration does not know the current location.
  const LocationInfo* CurrentLocation() const;
  /// Levels lost in the current location since the last one won.
  int FailCount() const;
  void CompleteLevel();
  void LoseLevel();

  /// Those of the current location; without any location, some that are not kept.
  std::shared_ptr<UpgradesController> Upgrades();
  IncomesController& Incomes() { return incomes; }

  /// Moves the player. Unless forced, a location that is not ready yet is refused.
  void SetCurrentLocation(int region, int location, bool force = false);
  /// What the player has there exists from now on, such as the first coins of a region.
  void OpenLocation(int region, int location);
  bool IsLocationVisited(int region, int location) const;
  /// Whether the player may go there.
  bool IsLocationReady(int region, int location) const;
  /// Where the way leads on from here, if that is open and the player has never been there.
  std::optional<Corvane::LevelId> NewLocation() const;
  /// Among those around the current one and before it; null when all are still being worked on.
  const LocationInfo* GetLastNonWIPLocation() const;
  /// What was only just reached counts when the next level starts, or with `ignoreFreshProgress`.
  bool IsLevelReached(const Corvane::LevelId& level, bool ignoreFreshProgress) const;

  /// The level reached there; -1 when it is not open.
  int GetLocationLevel(int region, int location) const;
  Corvane::LevelId GetCurrentLevelId(int region) const;
  int GetMaxLocationIndex(int region) const;
  int GetCoinsFrom(int region) const;
  /// The current region's index for an empty name, -1 for one that is not open.
  int RegionIndex(const std::string& regionName) const;

  // What the furthest region looks like
  int MaxRegionIndex() const { return int(state.regions.size()) - 1; }
  int OpenHotelsCount() const;
  int LastRegionCoinsCount() const;
  int LastHotelLevelCompletedCount() const;
  std::string LastLocationName() const;
  bool IsLocationFromLastRegionReached(const std::string& locationName) const;

  /// The wallet's side of a region's coins; everyone else pays through `BalanceController`.
  void AddCoinsTo(int coins, const BalanceFlowMessage& message, const std::string& regionName);
  void AddCoinsTo(int coins, const BalanceFlowMessage& message, int region);

  void DebugSetLevel(const Corvane::LevelId& level);

  void Init() override;
  void Load(pugi::xml_node node) override;
  void PostLoad() override;
  void Save(pugi::xml_node element) override;
  void Update() override;
  void PlusTime(float hours) override;

 private:
  /// Makes the records that a level needs.
  void AddRegion(const Corvane::LevelId& level);
  void SetLevel(const Corvane::LevelId& level);
  const Progress::Location* LastLocation() const;

  Progress::State state;
  Corvane::LevelId leftAt = Corvane::LevelId::Unknown;  ///< Where the player was when the game was last saved.
  IncomesController incomes;
};

}  // namespace Corvane
