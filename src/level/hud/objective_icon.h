#pragma once

#include "configuration/objective_type.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace engine {
class Template;
}

namespace Corvane {

/// The picture of an objective, wherever the interface names one.
class ObjectiveIcon : public engine::Component {
 public:
  static void Describe(engine::Type<ObjectiveIcon>& type);

  ObjectiveType Type() const { return type; }
  void SetType(ObjectiveType value);
  /// From now on shown in place of the type's own.
  void SetCustomSprite(const engine::Sprite* value);
  void UpdateSprite();
  void ShowTrail();

  void OnCreate() override;
  void OnActivate() override { UpdateSprite(); }

 private:
  ObjectiveType type = ObjectiveType::None;
  engine::Template* trail = nullptr;
  engine::Ref<engine::SceneObject> _trail;  ///< The icon's own copy of it.
  engine::Ref<engine::Image> img;           ///< The one on the same object when none is set.
  const engine::Sprite* customSprite = nullptr;
};

/// An objective that was met or missed, beside an `ObjectiveIcon`.
class ObjectiveToggle : public engine::Component {
 public:
  static void Describe(engine::Type<ObjectiveToggle>& type);

  bool Completed() const { return _completed; }
  void SetCompleted(bool value);
  void SetScore(int earned, int goal);

  void OnActivate() override { ChangeSprite(); }

 private:
  void ChangeSprite();

  engine::Ref<engine::Text> earnedScore, goalScore;
  engine::Ref<engine::SceneObject> check, cross;
  bool _completed = false;
};

}  // namespace Corvane
