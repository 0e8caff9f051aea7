#include "engine/draw/sprite.h"

#include "engine/draw/window.h"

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

const Sprite::Placement* Sprite::At(float pixelsPerUnit) const {
  const Placement* wanted = nullptr;
  for (const Placement& placement : placements)
    if (!wanted || wanted->page->Scale() * Stretch < pixelsPerUnit) wanted = &placement;
  if (!wanted || wanted->page->Loaded()) return wanted;
  // A closer look would bring in many pages at once, so those that are there serve until it is the new ones' turn.
  // Pictures of a run without a person are to be the same every time, so they wait for the right one.
  if (!Window::Get().Headless())
    for (const Placement& placement : placements)
      if (placement.page->Loaded()) {
        wanted->page->Request();
        return &placement;
      }
  return wanted->page->Ready() || wanted->page->Use() ? wanted : nullptr;
}

std::vector<Vec2> SolidPlaces(const Sprite& sprite) {
  std::vector<Vec2> places;
  if (sprite.placements.empty()) return places;
  const Sprite::Placement& placement = sprite.placements.front();
  std::optional<Picture> picture = placement.page->Read();
  if (!picture) return places;
  for (int i = 1; i <= 1000; ++i) {
    // Multiples of these fractions cover a square evenly, and in no rows.
    Vec2 spot{std::fmod(float(i) * 0.7548777f, 1.0f), std::fmod(float(i) * 0.5698403f, 1.0f)};
    Vec2 at = placement.part.Min() + spot * placement.part.Size();
    int x = std::min(int(at.x * float(picture->width)), picture->width - 1);
    int y = std::min(int(at.y * float(picture->height)), picture->height - 1);
    if (picture->At(x, y)[3] > 127)
      places.push_back(placement.visible.Min() + spot * placement.visible.Size() - sprite.pivot * sprite.Size());
  }
  return places;
}

}  // namespace engine
