#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Its guest is to be photographed while it smiles. What the picture pays can be read at the bubble, and no wish of
/// such a guest is golden: the smile would last for ever.
class Newsworthy : public engine::Component {
 public:
  static void Describe(engine::Type<Newsworthy>& type);

  int Coins() const { return coins; }
  /// The part of it that has not melted yet.
  float Left() const { return atFirst > 0 ? float(coins) / float(atFirst) : 0; }

  void OnActivate() override;
  void OnFrame() override;
  /// What hangs on its object can be read whichever way the guest looks.
  void OnLateFrame() override;

  int coins = 0;

 private:
  int melting = 0;  ///< Coins a second, while the guest stands in line and a suite is free.
  int least = 0;    ///< So many stay.
  int atFirst = 0;
  float kept = 0;  ///< For how many seconds a suite was free in vain.
};

}  // namespace Corvane
