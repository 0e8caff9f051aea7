#include "shop/open_shop.h"

#include "engine/describe/assets.h"
#include "engine/scene/template.h"
#include "engine/time/moves.h"
#include "engine/ui/canvas.h"
#include "sound/sound_manager.h"
#include "windows/tooltips/tooltip.h"

namespace Corvane {

void OpenShop(engine::SceneObject& price, int missingCrystals) {
  Sound::Play(AudioEvent::ErrorFullHands);
  engine::ShakeScale(price, 0.4f, {.strength = 0.3f}).Play();
  auto* tooltip = engine::Assets::Get().Load<engine::Template>("ui/Tooltip");
  auto* canvas = price.InParents<engine::Canvas>();
  if (!tooltip || !canvas) return;
  price.GetOrAdd<engine::TermParameters>().Set("COUNT", missingCrystals);
  // Above everything, and not shaken with the price.
  tooltip->Copy(&canvas->Object())
      .Get<TooltipScript>()
      ->Show(*price.InterfaceRectangle(), "Tooltips/MissingCrystals", &price);
}

}  // namespace Corvane
