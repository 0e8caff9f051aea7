#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "configuration/objective_type.h"
#include "engine/animation/animator.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"
#include "level/orders/order.h"

namespace Corvane {

class ScoreObjWidget;

/// One kind of reward that pops up over a guest. Its animator leads it: `ScoreFlyTo` lets it fly when it counts for the
/// level's goal, `ScoreFabEndState` returns it to its pool.
class ScoreScript : public engine::Component {
 public:
  virtual ObjectiveType FabType() const = 0;
  virtual void Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid);
  void StartAnimator();
  /// Not from a guest.
  bool IsPrize() const { return order && !order->guest; }
  /// Beside or above whoever gives it. What comes at once stands side by side.
  virtual void TakePlace();
  virtual void StartMoving();
  void ReturnToPool();
  void OnFrame() override;

 protected:
  /// What it adds to the bar.
  virtual int Amount() const = 0;
  engine::Animator& Animator() const { return Needed(InChildren<engine::Animator>(engine::Inactive::Include)); }

  engine::Ref<ScoreObjWidget> barScript;
  std::shared_ptr<Order> order;
  bool IsObject = false;  ///< Its kind is that of the level's goal.

 private:
  /// Guests walk on at once, and take along what they give.
  void FollowGuest();
  engine::Vec2 BestWay() const;
  engine::Rect Room() const;
  void StepAside();
  engine::Vec2 Size() const;
  engine::Vec2 HalfSize() const;
  engine::Vec2 InDisplay(engine::Vec2 way) const;

  bool isPlaced = false;
  std::optional<engine::Vec2> way;  ///< From the giver to a place that it has chosen itself.
};

/// The sum stays where it was earned, and only a coin goes on. While gold counts double, the number runs up to twice
/// the amount.
class ScoreScript_Gold final : public ScoreScript {
 public:
  static void Describe(engine::Type<ScoreScript_Gold>& type);

  ObjectiveType FabType() const override { return ObjectiveType::Gold; }
  void Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) override;
  void StartMoving() override;
  void ScoreDoubling();
  void OnFrame() override;

  engine::Ref<engine::Text> amountLabel;
  engine::Ref<engine::SceneObject> coin;  ///< Its trail leads to the left.

 private:
  int Amount() const override;
  bool IsLarge() const;
  void ShowAmount(float value);

  float amount = 10;
  bool counting = false;
  float counted = 0;  ///< Seconds since it began to count.
};

class ScoreScript_Likes final : public ScoreScript {
 public:
  ObjectiveType FabType() const override { return ObjectiveType::Likes; }
  void Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) override;

 private:
  int Amount() const override { return int(order->Reward.Likes.Calculate()); }
};

class ScoreScript_Smiles final : public ScoreScript {
 public:
  ObjectiveType FabType() const override { return ObjectiveType::Smile; }
  void TakePlace() override {}  ///< It has been waiting at the wish.
  void ForceFadeOut() { Animator().SetTrigger("ForceFadeOut"); }

 private:
  int Amount() const override { return order->Reward.Smiles; }
};

class ScoreScript_Keys final : public ScoreScript {
 public:
  ObjectiveType FabType() const override { return ObjectiveType::Key; }

 private:
  int Amount() const override { return order->Reward.Keys; }
};

class ScoreScript_MatchKeys final : public ScoreScript {
 public:
  static void Describe(engine::Type<ScoreScript_MatchKeys>& type);

  ObjectiveType FabType() const override { return ObjectiveType::MatchKey; }
  void Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) override;

 private:
  int Amount() const override { return 1; }

  engine::Ref<engine::SceneObject> thanks;  ///< Has a picture for each match key, named after it.
};

/// On the bubble of a guest who has paid.
class ShowScoreState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

class ScoreTakePlace : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

class ScoreFlyTo : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

class ScoreFabEndState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

}  // namespace Corvane
