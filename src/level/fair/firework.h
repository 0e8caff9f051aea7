#pragma once

#include "engine/animation/clip_player.h"
#include "level/interactables/interactable.h"
#include "level/stations/company.h"

namespace Corvane {

/// Makes everybody in the hotel happier, once in a level.
class Firework : public Interactable {
 public:
  static void Describe(engine::Type<Firework>& type);

  void Reset() override;
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsInstant() const override { return false; }
  void OnFrame() override;

  using Interactable::OnStart;

 private:
  float happinessBonus = 0;
  engine::Ref<engine::ClipPlayer> animation;
  engine::Ref<WorthSign> sign;  ///< How many it would make happy now.
};

}  // namespace Corvane
