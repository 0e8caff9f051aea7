/*
 * Carries a guest through check-in or check-out at the reception, with one class for both.
 * InitBehavior settles which of the two it is and gives the desk to the routine. TryMoveIn assigns
 * a suite and remembers its type, by which GetReward later picks the pay. A match key may be
 * counted early by CountDream, and isDreamCounted then keeps GetReward from giving it again.
 */
#include "level/orders/move_in_order.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "hotel/places/waypoint.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/guests/patience.h"
#include "level/hud/misses_widget.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "upgrades/upgradeable_values.h"

namespace Corvane {

using engine::Ref;

void MoveInAsset::Describe(engine::Type<MoveInAsset>& type) {
  type.Base<GuestRoutineOrder>()
      .Field("matchKeyPrefix", &MoveInAsset::matchKeyPrefix)
      .Field("suites", &MoveInAsset::suites)
      .Field("correctSuiteType", &MoveInAsset::correctSuiteType)
      .Field("isEasygoing", &MoveInAsset::isEasygoing)
      .Field("moveOut", &MoveInAsset::moveOut);
}

// The order must have an asset, and of this very type: a cast to a reference throws std::bad_cast
// for another one.
static const MoveInAsset& AssetOf(const Order& order) { return dynamic_cast<const MoveInAsset&>(*order.asset); }

std::string MoveInOrder::MatchKeyName() const {
  return AssetOf(*this).matchKeyPrefix + AssetOf(*this).correctSuiteType.key;
}

Interactable* MoveInOrder::Interactable() const { return desk.Get(); }

void MoveInOrder::InitBehavior(engine::BehaviorTree& routine) {
  RoutineOrder::InitBehavior(routine);
  Suite* suite = guest->GetSuite();
  // A guest with a suite checks out whatever the asset says; the asset can also ask it of one
  // without. This is settled once, so a suite taken later does not turn a check-in into a
  // check-out.
  moveOut = suite || AssetOf(*this).moveOut;
  if (suite) suiteType = suite->type;
  engine::SceneObject* reception = Waypoint::Get(moveOut ? "MoveOutReception" : "MoveInReception", true);
  desk = reception ? reception->Get<ReceptionDesk>() : nullptr;
  if (!desk) engine::Log::Error("{}: there is no reception to go to", guest->Object().Path());

  engine::VariableTable& variables = routine.Variables();
  variables.Set("moveOut", moveOut);
  // Without a desk the routine still starts, with empty references for both places.
  variables.Set("desk", Ref<engine::SceneObject>(desk ? &desk->Object() : nullptr));
  variables.Set("leavePoint", Ref<engine::SceneObject>(desk ? desk->LeavePoint() : nullptr));
  const engine::BehaviorTree* life = guest->LogicBehavior();
  variables.Update("luggage", life && guest->LogicBehavior()->Variables().Read<bool>("luggage"));
}

bool MoveInOrder::HasDream() const { return !AssetOf(*this).correctSuiteType.key.empty(); }

bool MoveInOrder::IsRight(const Suite& suite) const {
  return !HasDream() || suite.type == AssetOf(*this).correctSuiteType;
}

// Counts from the moment the order became servable: shown at 10.0, it is known from 10.35 on.
bool MoveInOrder::IsKnown() const {
  constexpr double aLook = 0.35;
  return engine::Clock::Get().Time() >= shownSince + aLook;
}

bool MoveInOrder::WouldSigh(const Suite& suite) const { return !LevelController::IsPayDoubled() && !IsRight(suite); }

bool MoveInOrder::IsGoodEnough(const Suite& suite) const { return AssetOf(*this).isEasygoing || !WouldSigh(suite); }

bool MoveInOrder::HasGivenUpDream() const { return !moveOut && HasDream() && LevelController::IsDoublePayTold(); }

// A kind missing from the asset's map is refused before anything is changed, so a caller may try
// one suite after another.
bool MoveInOrder::TryMoveIn(Suite& suite) {
  if (!AssetOf(*this).suites.Contains(suite.type)) return false;
  guest->SetSuite(&suite);
  suiteType = suite.type;
  // Stricter than IsRight, which also accepts a suite when the guest has no dream at all.
  suite.isDream = suite.type == AssetOf(*this).correctSuiteType;
  // One value for both: the suite is second best exactly when its guest misses its dream.
  suite.isSecondBest = guest->missesDream = !IsRight(suite);
  suite.takenAt = engine::Clock::Get().Time();
  if (suite.premiumPatience) suite.premiumPatience->Value().Apply(guest->Object());
  if (MissesWidget::AreCounted() && suite.isDream) CountDream(nullptr, suite.booking.CardPlace());
  return true;
}

// Free suites of the dreamt kind are moved to the front, and the others keep their order: with A,
// B, C free and a dream of C's kind, the tries go C, A, B. The search stops at the first success,
// so no more than one suite is taken.
Suite* MoveInOrder::MoveInAnywhere() {
  std::vector<Suite*> free = engine::AtWork<Suite>::All();
  std::erase_if(free, [](const Suite* suite) { return !suite->IsFree(); });
  std::ranges::stable_partition(free,
                                [&](const Suite* suite) { return suite->type == AssetOf(*this).correctSuiteType; });
  const auto taken = std::ranges::find_if(free, [&](Suite* suite) { return TryMoveIn(*suite); });
  return taken == free.end() ? nullptr : *taken;
}

Order::OrderReward MoveInOrder::GetReward() {
  const MoveInAsset& from = AssetOf(*this);
  // After the goal not everybody gets one, and all pay the same.
  const bool isAnySuite = LevelController::IsPayDoubled() && !from.suites.Empty();
  // A kind without an entry leaves rewardConfig as it was; otherwise it is replaced before
  // Order::GetReward reads the stage's pay from it.
  const auto* ofSuite = isAnySuite ? &from.suites.begin()->second : from.suites.Find(suiteType);
  if (ofSuite) rewardConfig = ofSuite->Value();
  OrderReward reward = Order::GetReward();
  if (moveOut) {
    reward.Smiles = guest->isSmiling ? 1 : 0;
  } else {
    reward.Keys = 1;
    // Asks for a suite first, since before one is taken suiteType says nothing about where the
    // guest lives.
    reward.MatchKeys = guest->GetSuite() && suiteType == from.correctSuiteType && !isDreamCounted ? 1 : 0;
  }
  // Nobody praises a miss.
  if (guest->IsLetDown()) reward.Likes = {};
  return reward;
}

void MoveInOrder::CountDream(MoveInOrder* before, engine::SceneObject& place) {
  // An order that is counted already returns at once and leaves the other untouched. If the
  // earlier order holds the mark, it passes to this one and the score stays: at 3 keys it remains
  // 3, while without such an order it becomes 4.
  if (std::exchange(isDreamCounted, true) || (before && std::exchange(before->isDreamCounted, false))) return;
  Reward.MatchKeys = 1;
  if (auto* bar = engine::Scenes::Get().First<ScoreObjWidget>()) bar->AnimateScoresOver(place, guest->order);
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  score.SetMatchKeysScore(score.MatchKeysScore() + 1);
}

// Looks for a free and right suite at each step, though only for a check-in that can be served; in
// other states nothing is lacking.
void MoveInOrder::Update(float seconds) {
  const auto isReady = [this](const Suite& suite) { return suite.IsFree() && IsRight(suite); };
  lacksSuite = GetState() == State::SERVABLE && !moveOut && !engine::AtWork<Suite>::First(isReady);
  RoutineOrder::Update(seconds);
}

/// A late bill spoils no stay.
bool MoveInOrder::IsLate(float in) const { return !moveOut && Order::IsLate(in); }

// SetState has settled the pay by now. CostsSmile excuses some guests, and this takes the smile
// from a completed one that is let down even then.
void MoveInOrder::OnStateChange() {
  if (GetState() == State::SERVABLE) shownSince = engine::Clock::Get().Time();
  if (!guest || GetState() != State::COMPLETE) return;
  (moveOut ? guest->hasCheckedOut : guest->hasCheckedIn) = true;
  if (guest->IsLetDown()) guest->isSmiling = false;
}

// Gives up the guest's place in the desk's queue. Desk, queue and guest are each checked, as the
// order may end without them.
void MoveInOrder::OnEnd() {
  if (desk && desk->Queue() && guest) desk->Queue()->Release(Ref<engine::SceneObject>(guest->Object()));
}

}  // namespace Corvane
