#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "player/money/balance_widget.h"

namespace Corvane {

/// Shows the upgrade that is recommended next, and how many coins the purse still lacks.
class SavingUp : public engine::Component {
 public:
  static void Describe(engine::Type<SavingUp>& type);

  void OnActivate() override;
  void OnLateFrame() override;

 private:
  engine::Ref<engine::SceneObject> card;  ///< Hidden while nothing is recommended.
  engine::Ref<engine::SceneObject> picture;
  engine::Ref<engine::SceneObject> enough;  ///< Stamped on it by the card's own clip.
  engine::Ref<engine::Text> name, coins;
  engine::Ref<engine::Image> bar;
  engine::Ref<BalanceWidget> purse;
  int price = 0;
  int saved = -1;  ///< What the card says.
  engine::Tween filling;
};

}  // namespace Corvane
