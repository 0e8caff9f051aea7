#pragma once

#include <memory>
#include <vector>

#include "configuration/objective_type.h"
#include "engine/animation/clip_player.h"
#include "engine/base/ordered_map.h"
#include "engine/collections/object_pool.h"
#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "level/hud/obj_widget.h"
#include "level/orders/order.h"

namespace Corvane {

class GuestBubble;
class ScoreScript;
struct Level_Won;
struct Order_Finished;

/// What pops up over a guest who pays, by the kind of the reward.
class ScoresSamplePool : public engine::Asset {
 public:
  static void Describe(engine::Type<ScoresSamplePool>& type) { type.Field("samples", &ScoresSamplePool::samples); }

  engine::OrderedMap<ObjectiveType, engine::Template*> samples;
};

/// The score on its way to the level's goal. When a guest has paid, a flyer pops up for each kind of reward. The one of
/// the goal's kind flies into the bar, which shows only what has landed.
class ScoreObjWidget : public ObjWidget {
 public:
  /// The pictures of the bar for one kind of goal.
  struct BarSetItem {
    static void Describe(engine::Type<BarSetItem>& type);
    const engine::Sprite* bar = nullptr;
    const engine::Sprite* barFull = nullptr;
  };
  static void Describe(engine::Type<ScoreObjWidget>& type);

  int CurrentScore() const { return curscore; }
  void SetCurrentScore(int value);
  /// What lands in it: what the goal asks for, and coins once all pay double.
  static ObjectiveType Counted();
  /// Whether enough has landed for the goal.
  bool ShowsGoal() const;
  /// The goal has come flying from the objectives window.
  void ShowIcon() override;

  /// Pops up what the order has paid.
  void AnimateScores(engine::SceneObject& origin, const std::shared_ptr<Order>& order);
  /// The same over somebody or something in the hotel.
  void AnimateScoresOver(engine::SceneObject& payer, const std::shared_ptr<Order>& order);
  /// One kind of reward only.
  ScoreScript& PopUp(ObjectiveType kind, engine::SceneObject& origin, const std::shared_ptr<Order>& order);
  /// Lets something of the goal's kind fly into the bar.
  void Fly(engine::SceneObject& flyer, int amount);
  /// Where it lands.
  engine::Vec3 FillEnd() const;

  void OnCreate() override;

  engine::Ref<engine::Image> bar, barIcon;
  engine::Ref<engine::Text> targetScore;
  engine::OrderedMap<ObjectiveType, engine::Ref<engine::ObjectPool>> objectsPools;

 private:
  static constexpr int ScorePoolSize = 4;

  void BuildPools();
  void Reset(const Level_Prepare&);
  void OnWon(const Level_Won&);
  /// From then on coins are counted, all that guests have paid.
  void OnClosing(const Level_Closing& event);
  void AnimateScore(const Order_Finished& event);
  void OnOrderStateChange(const Order::StateChange& change);
  /// Once everybody has seen that the goal is reached.
  engine::Routine ShowThanks(engine::Ref<engine::SceneObject> origin, std::shared_ptr<Order> order);
  void Start(ScoreScript& flyer, const std::shared_ptr<Order>& order);
  void EndFly(int amount);
  void ShowLanding();
  /// The bar is golden, with a tick.
  void ShowReached();

  engine::Ref<engine::Text> curScoreLabel;
  engine::Ref<engine::SceneObject> targetCheck;
  engine::Ref<engine::Image> prebar;  ///< Runs ahead of the bar.
  engine::Ref<engine::Image> goldenBar;
  engine::Ref<engine::ClipPlayer> landing;  ///< Played where something has landed.
  engine::Ref<engine::SceneObject> behindWishes;
  ScoresSamplePool* samplePool = nullptr;
  float prebarLag = 0.2f, barLag = 0.1f;
  engine::OrderedMap<ObjectiveType, BarSetItem> barSet;

  int curscore = 0;
  int paidBeforeGoal = 0;
  float barFillAmount = 0;  ///< Once all that flies has landed.
  engine::Ref<GuestBubble> bubble;
  std::vector<engine::Tween> flights;
};

}  // namespace Corvane
