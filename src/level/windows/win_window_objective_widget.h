#pragma once

#include "configuration/objective_type.h"
#include "engine/draw/particle_system.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace Corvane {

/// A line of the win window: what was done well, and the coins that it earned. A tap tells how much of it there was.
class WinWindowObjectiveWidget : public engine::Component {
 public:
  static void Describe(engine::Type<WinWindowObjectiveWidget>& type);

  /// What has earned nothing is not there.
  void Init(ObjectiveType type, int coins);
  void ShowCoins();

  // While its coins are counted

  void Begin();
  void End() { particles->Stop(); }

  engine::Ref<engine::SceneObject> icon;

  void OnActivate() override;

 private:
  engine::Ref<engine::Text> coinsCount;
  engine::Ref<engine::ParticleSystem> particles;
};

}  // namespace Corvane
