#pragma once

#include <array>
#include <memory>
#include <string>

#include "level/objectives/custom_event_objective.h"
#include "level/objectives/guest_objective.h"
#include "level/objectives/level_constraints.h"
#include "level/objectives/objectives_asset.h"
#include "level/objectives/score_objective.h"
#include "level/objectives/time_objective.h"
#include "save/state_controller.h"

namespace Corvane {

/// Holds the objectives of the level: `ObjectivesController::ScoreObjective->CurrentGoal()`. They are there from the
/// start of the game until its state is replaced.
class ObjectivesController : public StateController<ObjectivesController> {
 public:
  using StateController::StateController;
  ~ObjectivesController() override;

  void Init() override;
  void PostLoad() override;
  void Update() override;
  void Stop() override { Forget(); }

  /// Sets them up for the level that the player is at.
  static void Reload();
  /// In the order in which everything goes through them, active or not.
  static std::array<std::shared_ptr<ILevelObjective>, 7> Objectives();

  /// Coins for each point of a score, or for a constraint that was kept.
  static int ObjectivesCoins(ObjectiveType type);
  using Coins = engine::OrderedMap<ObjectiveType, int>;
  /// What each objective of a won level is worth.
  static Coins GetEarnedCoins();
  static void ResetEarnedCoins();

  /// `kind` is "def", "green" for one that was met, or "red"; null when there is no such picture.
  static const engine::Sprite* GetSprite(ObjectiveType type, std::string_view kind);

  static inline std::shared_ptr<IScoreObjective> ScoreObjective;
  static inline std::shared_ptr<ICustomEventObjective> CustomObjective;
  static inline std::shared_ptr<INoTrashObjective> NoTrash;
  static inline std::shared_ptr<INoBanished> NoBanished;
  static inline std::shared_ptr<INoExpiredObjective> NoExpired;
  static inline std::shared_ptr<IGuestObjective> GuestsObjective;
  static inline std::shared_ptr<ITimeObjective> TimeObjective;

 private:
  static void Forget();

  static inline engine::OrderedMap<std::string, ObjectivesAssetBase*> AllSettings;
  static inline ObjectivesAssetBase* Settings = nullptr;
  static inline Coins EarnedCoinsOnLevel;
};

}  // namespace Corvane
