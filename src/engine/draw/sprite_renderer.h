#pragma once

#include <memory>

#include "engine/draw/filling.h"
#include "engine/draw/material.h"
#include "engine/draw/renderable.h"
#include "engine/draw/sprite.h"

namespace engine {

/// Shows a sprite in the world, around its pivot.
class SpriteRenderer : public Renderable {
 public:
  static void Describe(Type<SpriteRenderer>& type);

  Color color;
  bool flipX = false, flipY = false;
  bool additive = false;  ///< Adds its light to what is behind it.
  Filling::Mode mode = Filling::Mode::Stretched;

  const engine::Sprite* Sprite() const { return sprite.get(); }
  void SetSprite(const engine::Sprite* value) { sprite = Lasting(value); }
  /// One that was made while the game runs, which is then kept.
  void SetSprite(std::shared_ptr<const engine::Sprite> value) { sprite = std::move(value); }

  /// What it is drawn in: the sprite's own size unless it was given another.
  Vec2 Size() const;
  void SetSize(Vec2 value) { size = value; }

  /// The material, which other renderers may draw with too; none is the picture as it is.
  const std::shared_ptr<Material>& SharedMaterial() const { return material; }
  void SetSharedMaterial(std::shared_ptr<Material> value) { material = std::move(value); }
  /// A material that nobody else draws with, for values of its own.
  Material& OwnMaterial() { return MakeOwn(material); }

  Rect Area() const override;
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;

 private:
  std::shared_ptr<const engine::Sprite> sprite;
  std::shared_ptr<Material> material;
  Vec2 size;  ///< Nothing stands for the sprite's own.
};

}  // namespace engine
