#pragma once

#include <memory>

#include "engine/draw/filling.h"
#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace engine {

/// A picture in its object's rectangle. The borders of a sprite that has some keep their size.
class Image : public Graphic, public SizeWisher {
 public:
  static void Describe(Type<Image>& type);

  const engine::Sprite* Sprite() const { return sprite.get(); }
  void SetSprite(const engine::Sprite* value);
  /// One that was made while the game runs, which the image then keeps.
  void SetSprite(std::shared_ptr<const engine::Sprite> value);
  /// Shown in place of the sprite until it is taken back with none.
  void SetOverride(const engine::Sprite* value) { replacement = value; }

  /// Makes the rectangle as large as the sprite.
  void SetNativeSize();

  float FillAmount() const { return amount; }
  void SetFillAmount(float value) { amount = value; }

  Filling::Mode mode = Filling::Mode::Sliced;
  Filling::From fillFrom = Filling::From::Left;
  bool keepProportions = false;  ///< As large as the rectangle allows, undistorted, in its middle.

  Wish Wanted(Axis axis) const override;

 protected:
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;

 private:
  std::shared_ptr<const engine::Sprite> sprite;
  const engine::Sprite* replacement = nullptr;
  float amount = 1;
};

}  // namespace engine
