#pragma once

#include <array>
#include <memory>
#include <string_view>

#include "engine/draw/effect.h"

namespace engine {

class Sprite;

/// An effect with values of its own. It is a small value: whoever draws with one keeps a copy.
class Material {
 public:
  Material() : Material(Effect::Plain()) {}
  explicit Material(const Effect& effect);
  /// By the effect's name; throws when there is none.
  explicit Material(std::string_view effect);

  const engine::Effect& Effect() const { return *effect; }

  /// Names that the effect does not know are ignored, and read as nothing.
  void Set(std::string_view name, const Color& value);
  void Set(std::string_view name, float value) { Set(name, Color{value, 0, 0, 0}); }
  Color Get(std::string_view name) const;

  const std::array<Color, Effect::MostValues>& Values() const { return values; }

  /// The picture that a cross-fade leads to.
  const Sprite* second = nullptr;

 private:
  const engine::Effect* effect;
  std::array<Color, Effect::MostValues> values;
};

/// Makes the material one that nobody else draws with, for values of its own.
Material& MakeOwn(std::shared_ptr<Material>& material);

}  // namespace engine
