#pragma once

#include <vector>

#include "engine/animation/animator.h"

namespace Corvane {

/// A mascot of which several copies may stand in different places, but only the one called last is seen; when that one
/// goes the one before it comes back.
class MascotScript : public engine::Component {
 public:
  static void Describe(engine::Type<MascotScript>& type);

  /// The one that is seen; null when there is none.
  static MascotScript* Mascot();

  void Show();
  void Hide();
  void Tap();

  void OnActivate() override;
  void OnDestroy() override { Leave(); }

 private:
  void ShowMascot();
  void HideMascot();
  void Leave();

  static inline std::vector<engine::Ref<MascotScript>> Stack;

  engine::Ref<engine::Animator> animator;
};

}  // namespace Corvane
