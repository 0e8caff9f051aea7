#pragma once

#include <map>
#include <memory>
#include <string>

#include "bot/useful_taps.h"
#include "level/orders/order.h"

namespace Corvane {

struct Level_End;
struct Level_Out;
struct Level_Prepare;
struct Upgrades_UpgradeDelivered;

/// Prints a line for each level that was played: how it went, and how it felt.
class LevelReport {
 public:
  /// With a level, counted from 1, the player is led back to that one again and again.
  explicit LevelReport(int level);
  ~LevelReport();

  /// Every frame.
  void Watch();

 private:
  void OnPrepare(const Level_Prepare&);
  void OnOrder(const Order::StateChange& change);
  void OnEnd(const Level_End& event);
  void OnOut(const Level_Out&) { GoBack(); }
  void OnDelivered(const Upgrades_UpgradeDelivered&) { ++upgrades; }
  void GoBack() const;
  /// What has become of its ring. The cat may have refilled it since.
  Order::Speed WorstOf(const std::shared_ptr<Order>& order);

  const int level;
  UsefulTaps usefulTaps;
  int upgrades = 0;  ///< That were bought so far.

  struct Feel {
    std::string hotel;
    int number = 0, coins = 0;
    double play = 0;       ///< When "Play" was tapped, in real seconds.
    double firstWish = 0;  ///< Seconds after that.
    float afterGoal = 0;   ///< Seconds played since the goal was met.
    float toSpare = 0;     ///< Seconds the clock had left by then, below 0 in extra time.
    float idle = 0;        ///< Seconds since a tap would last have been of use.
    float longestIdle = 0, allIdle = 0;
    int wishes = 0, yellow = 0, red = 0;  ///< Those that are over, and what had become of the ring.
    std::map<std::shared_ptr<Order>, Order::Speed> worst = {};
  } feel;
};

}  // namespace Corvane
