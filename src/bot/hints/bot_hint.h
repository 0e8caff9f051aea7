#pragma once

#include <string>

#include "bot/hints/decision.h"
#include "engine/scene/at_work.h"
#include "level/orders/order.h"

namespace Corvane {

class OrderAsset;

/// Something that the bot is told to do in a hotel, because no guest's order says so: content puts hints into the
/// hotel's `botHints`, which are there as long as a level is played.
class BotHint : public engine::Component {
 public:
  /// When in its considerations the bot thinks of it.
  enum class ExecOrder { Highest, AfterOrders, AfterRooms };

  static void Describe(engine::Type<BotHint>& type) { type.Field("execOrder", &BotHint::execOrder); }
  /// Does all that are due at that point.
  static void ProcessAll(ExecOrder order);

  virtual void Process() = 0;

  void OnActivate() override { engine::AtWork<BotHint>::Add(*this); }
  void OnDeactivate() override { engine::AtWork<BotHint>::Remove(*this); }

 private:
  ExecOrder execOrder = ExecOrder::Highest;
};

/// Orders of a kind that are better served together: the bot waits for more of them as long as nobody who has placed
/// one loses patience.
class CompanyBotHint : public engine::Component {
 public:
  static void Describe(engine::Type<CompanyBotHint>& type);
  /// Whether it is better to let that one wait.
  static bool AdvisesToWait(const Order& order);

  void OnActivate() override { engine::AtWork<CompanyBotHint>::Add(*this); }
  void OnDeactivate() override { engine::AtWork<CompanyBotHint>::Remove(*this); }

 private:
  OrderAsset* order = nullptr;
  int count = 2;
};

/// Taps the waypoint's object whenever a decision says so.
class ClickChildColliderBotHint : public BotHint {
 public:
  static void Describe(engine::Type<ClickChildColliderBotHint>& type);
  void Process() override;

 private:
  std::string objectWayPointTag;
  engine::Ref<DecisionComponent> decision;
};

}  // namespace Corvane
