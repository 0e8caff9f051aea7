#pragma once

#include <list>

#include "engine/animation/animator.h"
#include "engine/animation/rig_renderer.h"

/// Guests who come in frozen from the cold.
namespace Corvane {

/// The icy look of a person's rig.
class FreezeController : public engine::Component {
 public:
  static void Describe(engine::Type<FreezeController>& type);

  void SetFreezedMaterial();
  /// So much of the ice is gone, unless it was more before; with 1 nothing icy is left.
  void Melt(float share);

  bool IsFrozen = false;

 private:
  engine::RigRenderer& Skeleton() const { return Needed(Get<engine::RigRenderer>()); }

  float melted = 0;
  std::shared_ptr<engine::Material> FreezedMaterial;
  std::shared_ptr<engine::Material> usual;  ///< What it is drawn with when it is warm.
};

/// Somebody who may be frozen.
class AlpsGuest : public engine::Component {
 public:
  static void Describe(engine::Type<AlpsGuest>& type);

  static const std::list<AlpsGuest*>& EnabledGuests() { return Enabled; }
  static int EnabledCount() { return int(Enabled.size()); }
  static int EnabledFrozenCount();

  bool IsFrozen() const { return Needed(Freeze()).IsFrozen; }
  void FreezeGuest();
  /// Has the guest thaw, which takes as long as its clip.
  void WarmGuest();
  FreezeController* Freeze() const { return InChildren<FreezeController>(engine::Inactive::Include); }

  void OnActivate() override { thisNode = Enabled.insert(Enabled.end(), this); }
  void OnDeactivate() override { Enabled.erase(thisNode); }

 private:
  engine::Animator& Moves() const { return Needed(InChildren<engine::Animator>(engine::Inactive::Include)); }

  static inline std::list<AlpsGuest*> Enabled;
  std::list<AlpsGuest*>::iterator thisNode;
};

/// Lets the icy look fade while the clip is played. Whoever leaves before its end stays frozen.
class CharacterWarm : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnUpdate(engine::Animator& animator, const engine::AnimatorState& state) override;

 private:
  engine::Ref<FreezeController> freeze;
};

}  // namespace Corvane
