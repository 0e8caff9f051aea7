#pragma once

#include "configuration/objective_type.h"
#include "engine/animation/rig_player.h"
#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Window_Show;

/// Says for a moment why the level cannot be won any more.
class LevelFailedWindow : public engine::Component {
 public:
  static void Describe(engine::Type<LevelFailedWindow>& type);

  void OnActivate() override;

 private:
  void SetGoals();
  /// The guest beside the reason is the one who has waited in vain or missed the room it dreamed of, if that was it.
  void ShowWhoIsUnhappy();
  void OnShown(const Window_Show& event);
  engine::Routine HideAfterReading();

  engine::Ref<engine::SceneObject> scoreObj, buildObj, noExpired, noTrash, noBanished;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::RigPlayer> guest;
  float DisappearTime = 3;
};

}  // namespace Corvane
