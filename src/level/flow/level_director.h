#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "engine/tree/behavior_tree.h"

namespace engine {
class Template;
}

namespace Corvane {

struct Level_Reset;

/// Leads one level. Guests come in `Waves` or, where a level tells more than that, by the tree on the same object,
/// which gives them orders and hears what happens.
class LevelDirector : public engine::Component {
 public:
  /// Deals orders to guests.
  struct OrderCountDistribution {
    /// The fixed counts go to some of the guests, the rest one by one to the others. Throws when there is no other one
    /// left.
    static std::vector<int> Distribute(int guests, int orders, const std::vector<int>& fixed);
  };

  static void Describe(engine::Type<LevelDirector>& type);

  /// The one that was activated last and still is; null between levels.
  static LevelDirector* Instance() { return instance.Get(); }
  /// The file in the hotel's folder that has the level of this name; null where no hotel is open.
  static const engine::Template* File(const std::string& name);
  /// To all trees of all guests.
  static void SendEventToAllGuests(const std::string& name, const std::vector<engine::Value>& arguments);

  engine::BehaviorTree* Behavior() const;
  /// Whether the level is played with the station; all others are put away.
  bool Needs(std::string_view station) const { return std::ranges::count(stations, station) > 0; }

  /// Makes the guests that the tree will let come, so that none has to be made in the middle of play.
  virtual engine::Routine Prepare();
  bool IsPrepared() const { return prepared; }
  /// The next of the directed guests; null when all have been handed out.
  virtual engine::SceneObject* PopNextDirectedGuest();
  int PopNextRandomOrderCount();
  /// Nobody comes any more, and no lesson goes on. Whoever stands in the hall for this level stays for its end.
  void Finish();

  void OnActivate() override;
  void OnDeactivate() override;

  float lastOrders = 7;  ///< Seconds in which the player can still serve guests once the goal is reached.
  float lastScene = 0;   ///< Seconds in which the hall of a won level is seen before the window that tells of it.

 private:
  void OnLevelReset(const Level_Reset&);

  static inline engine::Ref<LevelDirector> instance;

  std::vector<std::string> stations;
  std::vector<int> fixedOrderCounts;
  int directedGuestCount = 0;
  int totalOrders = 0;  ///< Of all directed guests together.

  std::vector<int> orderCounts;
  size_t orderCountIndex = 0;
  std::vector<engine::Ref<engine::SceneObject>> directedPreloads;
  size_t nextDirected = 0;
  bool prepared = false;
};

}  // namespace Corvane
