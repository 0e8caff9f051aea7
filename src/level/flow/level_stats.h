#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/scene/scene_singleton.h"
#include "level/orders/order.h"

namespace Corvane {

struct Game_GuestLeaveFromReception;
struct Level_Started;

/// Counts what the makers want to know of each level, and tells them how it went.
class LevelStats : public engine::SceneSingleton<LevelStats> {
 public:
  /// Before the level changes the player's progress. Nothing happens in scenes that count nothing.
  static void LevelEnded(bool allComplete, bool exited, bool ragequit);

  int ExpiredOrdersCount() const { return CountOf(OrdersOnLevel, ExpiredKey); }
  int LeavedGuestsCount() const;
  int LeavedMoveInGuestsCount() const { return CountOf(GuestLeavedOnLevel, GuestLeaveOnMoveInKey); }
  /// Orders that were completed at that speed.
  int GetBubblesOnLevel(Order::Speed speed) const;
  /// "trash", "banished", "expired" or, when nothing of that happened, "goal".
  static std::string GetLoseReasonString();

  void OnQuit() override;

 protected:
  void Init() override;

 private:
  using Counts = engine::OrderedMap<std::string, int>;
  static constexpr const char* GuestLeaveOnMoveInKey = "LeaveMoveIn";
  static constexpr const char* GuestLeaveOnMoveOutKey = "LeaveMoveOut";
  static constexpr const char* ExpiredKey = "expired_orders";

  static int CountOf(const Counts& counts, const std::string& key);
  void Clear();
  void Report(bool allComplete, bool exited, bool ragequit);

  void OnLevelStarted(const Level_Started&);
  void OnOrderStateChange(const Order::StateChange& change);
  void OnGuestLeave(const Game_GuestLeaveFromReception& event);

  Counts OrdersOnLevel, GuestLeavedOnLevel;
};

}  // namespace Corvane
