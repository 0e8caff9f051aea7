#pragma once

#include "configuration/objective_type.h"
#include "engine/draw/particle_system.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace Corvane {

/// One goal in the win window: how much of it there was, and the coins that it earned.
class WinWindowObjectiveWidget : public engine::Component {
 public:
  static void Describe(engine::Type<WinWindowObjectiveWidget>& type);

  void Init(ObjectiveType type, bool active, int score, int coins);
  /// Nobody is shown a zero: the medal of what earned nothing grows pale.
  void ShowCoins();

  // While its coins are counted

  void Begin();
  void End() { particles->Stop(); }
  void BeginWithNothing();
  void EndWithNothing();

  engine::Ref<engine::SceneObject> icon;

  void OnActivate() override;

 private:
  engine::Ref<engine::Text> scoresCount, coinsCount;
  engine::Ref<engine::ParticleSystem> particles;
  engine::Ref<engine::ParticleSystem> zeroParticles;  ///< For one that earned nothing; optional.
  bool earned = false;
};

}  // namespace Corvane
