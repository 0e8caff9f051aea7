#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "boosters/booster_name.h"
#include "boosters/buffs/buff_name.h"
#include "engine/base/ordered_map.h"
#include "player/money/flow_message.h"
#include "save/state_controller.h"

namespace engine {
class Sprite;
}

namespace Corvane {

struct Buff_HadSet;
struct Level_End;

namespace Boosters {

struct BoosterState {
  int count = 0;
  bool freeBooster = false;  ///< One use that costs nothing.
  int tokens = 0;            ///< Too few for another booster yet.
  bool isFirstTokenReceived = false;

  BoosterState& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Boosters

/// The player's boosters. Most are switched on before a level, which spends them when it begins; the instant ones are
/// spent while it is played. A buff makes its booster work by itself, without an end.
class BoostersController : public StateController<BoostersController> {
 public:
  using StateController::StateController;

  static constexpr int BoosterInitialQuantity(BoosterName) { return 0; }
  static constexpr int TokensToBooster(BoosterName) { return 10; }

  Boosters::BoosterState& FindBoosterState(BoosterName name);
  /// How many the player can use, a free one among them.
  int GetBoosterCount(BoosterName name);
  int GetTokensCount(BoosterName name) { return FindBoosterState(name).tokens; }
  /// Whether the player knows the tokens of this booster.
  bool IsTokensAvailable(BoosterName name) { return FindBoosterState(name).isFirstTokenReceived; }
  /// Whether the configuration has opened it to the player.
  static bool IsBoosterAvailable(BoosterName name);
  static bool IsBoosterInstant(BoosterName name);
  static bool IsBoosterInfinitive(BoosterName name);
  /// The one that works by itself while the buff runs, or none.
  static BoosterName BoosterOf(BuffName buff);
  /// Whether the level goes by it.
  bool IsBoosterActive(BoosterName name) const;

  void AddBooster(BoosterName name, int count, const BoosterFlowMessage& message);
  /// A full set of tokens becomes a booster.
  void AddTokens(BoosterName name, int count, const BoosterFlowMessage& message);
  void AddFreeBooster(BoosterName name);
  /// For testers.
  void SetBooster(BoosterName name, int count);

  /// Switches it on for the next level; false when there is none to spend.
  bool ActivateBooster(BoosterName name);
  void DeactivateBooster(BoosterName name);
  void DeactivateAllBoosters();
  bool TrySpendBooster(BoosterName name);
  void SpendActiveBoosters();
  /// How many of each were spent in this level, by name.
  const engine::OrderedMap<std::string, int>& GetActivatedBoostersPerLevel() const { return spendedBoosters; }

  bool IsTokensTutorPassed() const { return tokensTutorPassed; }
  void TokensTutorWatched();

  /// The picture "big" or "icon"; null when there is none.
  static std::shared_ptr<const engine::Sprite> GetSprite(BoosterName name, std::string_view type);

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  void OnGameEnd(const Level_End&) { DeactivateAllBoosters(); }
  void OnBuffHasSet(const Buff_HadSet& event);
  void OnBoosterCountHadChanged(BoosterName name);

  bool tokensTutorPassed = false;
  engine::OrderedMap<std::string, Boosters::BoosterState> boosterStates;  ///< By name.
  std::vector<BoosterName> activeBoosters;
  engine::OrderedMap<std::string, int> spendedBoosters;
};

}  // namespace Corvane
