#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Corvane {

/// Its guest is to be photographed while it smiles. What the picture pays can be read at the bubble, and no wish of
/// such a guest is golden: the smile would last for ever.
class Newsworthy : public engine::Component {
 public:
  static void Describe(engine::Type<Newsworthy>& type) {
    type.Field("coins", &Newsworthy::coins).Call("Coins", &Newsworthy::Coins);
  }

  int Coins() const { return coins; }
  /// The part of it that has not melted yet.
  float Left() const { return atFirst > 0 ? float(coins) / float(atFirst) : 0; }

  void OnActivate() override { atFirst = coins; }

  /// What hangs on its object can be read whichever way the guest looks.
  void OnLateFrame() override {
    const engine::SceneObject* bearer = Object().Parent();
    Object().SetLocalScale({bearer && bearer->LocalScale().x < 0 ? -1.0f : 1.0f, 1});
  }

  int coins = 0;  ///< Clips may let them melt.

 private:
  int atFirst = 0;
};

}  // namespace Corvane
