#pragma once

#include <functional>

#include "configuration/objective_type.h"
#include "engine/animation/animator.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"

namespace Corvane {

class ObjWidget;

/// Tells the goals before a level begins, and lets them fly to their places in the heads-up display.
class ObjectivesWindow : public engine::Component {
 public:
  static void Describe(engine::Type<ObjectivesWindow>& type);

  /// `closed` is called when everything has landed.
  void Show(std::function<void()> closed);
  void ShowObjectives();
  /// The player has read enough.
  void Hurry();
  void CloseWindow();

 private:
  void InitOnce();
  void NameGoal();
  engine::Image& IconOf(const engine::SceneObject& row) const;
  void ShowRow(engine::SceneObject& row, bool isActive) const;
  /// Where dream rooms count.
  void ShowHearts();
  void LetFly();
  /// Lets the element fly to its place, which then shows it itself.
  engine::Tween GetObjFlySeq(engine::Graphic& element, const engine::SceneObject& target, ObjWidget& widget);

  engine::Ref<engine::SceneObject> scoreObj;         ///< The goal's row, with icon and label.
  engine::Ref<engine::SceneObject> blueScoreSample;  ///< The goal's number once more, highlighted.
  engine::Vec2 _soloObjectiveOffset;                 ///< Left and top padding of a goal that stands alone.
  engine::Ref<engine::LayoutGroup> _objectivesLayout;
  engine::Ref<engine::Text> _objectiveText;
  engine::OrderedMap<ObjectiveType, engine::Ref<engine::SceneObject>> limits;
  engine::Ref<engine::SceneObject> hearts;  ///< In a row of their own, as many as the display will show.
  engine::Ref<engine::SceneObject> delimeter;

  std::function<void()> callback;
  engine::Tween reading;
  bool hurried = false;  ///< Tapped before there was anything to read.
  engine::Ref<engine::Text> scoreLabel, blueScoreText;
  int activedLimitsCount = 0;
  engine::Padding _layoutPadding, _soloPadding;
  bool initialized = false;
};

/// Begins the flight when the window's animator gets there.
class ObjectiveWindowShowObjsState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

}  // namespace Corvane
