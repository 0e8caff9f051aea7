#include "engine/draw/sprite.h"

namespace engine {

namespace {

std::shared_ptr<Sprite> Whole(std::shared_ptr<SpritePage> page, float width, float height, Rect part) {
  auto sprite = std::make_shared<Sprite>("", Vec2{width, height});
  sprite->placements.push_back({std::move(page), {0, 0, width, height}, part});
  return sprite;
}

}  // namespace

std::shared_ptr<Sprite> Sprite::Of(Picture picture) {
  float width = float(picture.width), height = float(picture.height);
  return Whole(std::make_shared<SpritePage>(std::move(picture)), width, height, {0, 1, 1, -1});
}

std::shared_ptr<Sprite> Sprite::Of(std::shared_ptr<Target> target) {
  float width = float(target->Width()), height = float(target->Height());
  return Whole(std::make_shared<SpritePage>(std::move(target)), width, height, {0, 0, 1, 1});
}

const Sprite::Placement& Sprite::At(float pixelsPerUnit) const {
  for (const Placement& placement : placements)
    if (placement.page->Scale() * Stretch >= pixelsPerUnit) return placement;
  return placements.back();
}

}  // namespace engine
