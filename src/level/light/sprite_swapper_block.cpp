/*
 * Shows one sprite, the other, or a cross-fade of both. A set first sprite marks the block as
 * running: OnActivate stores it and joins the cycler, OnDeactivate puts it back and leaves.
 */
#include "level/light/sprite_swapper_block.h"

#include "level/light/day_night_cycler.h"

namespace Corvane {

void SpriteSwapperBlock::Describe(engine::Type<SpriteSwapperBlock>& type) {
  type.Field("renderer", &SpriteSwapperBlock::renderer)
      .Field("sprite", &SpriteSwapperBlock::sprite)
      .Field("swapAlpha", &SpriteSwapperBlock::swapAlpha);
}

void SpriteSwapperBlock::SetSprite(const engine::Sprite* second) {
  // Puts the first sprite back, or OnActivate could take the old second one for it.
  OnDeactivate();
  sprite = second;
  if (ActiveAndEnabled()) OnActivate();
}

void SpriteSwapperBlock::OnActivate() {
  if (!renderer) renderer = Get<engine::SpriteRenderer>();
  if (!renderer || !renderer->Sprite() || !sprite) return;
  first = renderer->Sprite();
  defMat = renderer->SharedMaterial();
  // Before Join, which may sample at once with the current light and so overrides this.
  Sample(swapAlpha);
  if (DayNightCycler* cycler = DayNightCycler::Instance()) cycler->Join(*this);
}

void SpriteSwapperBlock::OnDeactivate() {
  if (!first) return;
  // Has to precede the clearing of the first sprite, without which Sample does nothing.
  if (renderer) Sample(0);
  first = nullptr;
  if (DayNightCycler* cycler = DayNightCycler::Instance()) cycler->Leave(*this);
}

// Only on the way from one to the other does it need a material, which costs a piece of its own.
void SpriteSwapperBlock::Sample(float alpha) {
  if (!renderer || !first) return;
  renderer->SetSprite(alpha < 1 ? first : sprite);
  renderer->SetSharedMaterial(defMat);
  if (alpha <= 0 || alpha >= 1) return;
  auto blend = std::make_shared<engine::Material>("cross-fade");
  blend->second = sprite;
  blend->Set("_TexOffset", {0, 0, 0, alpha});
  renderer->SetSharedMaterial(std::move(blend));
}

}  // namespace Corvane
