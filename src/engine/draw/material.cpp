/*
 * Keeps an effect's values by slot: a name is looked up in the effect, and its index there leads
 * to the material's own value.
 */
#include "engine/draw/material.h"

#include <fmt/format.h>

#include <stdexcept>

namespace engine {

namespace {

const Effect& Named(std::string_view name) {
  if (const Effect* effect = Effect::Find(name)) return *effect;
  throw std::invalid_argument(fmt::format("there is no effect \"{}\" to draw with", name));
}

}  // namespace

Material::Material(const engine::Effect& effect) : effect(&effect) {
  for (size_t i = 0; i < values.size(); ++i) values[i] = effect.values[i].start;
}

Material::Material(std::string_view name) : Material(Named(name)) {}

void Material::Set(std::string_view name, const Color& value) {
  if (int index = effect->IndexOf(name); index >= 0) values[size_t(index)] = value;
}

Color Material::Get(std::string_view name) const {
  int index = effect->IndexOf(name);
  return index >= 0 ? values[size_t(index)] : Color{0, 0, 0, 0};
}

Material& MakeOwn(std::shared_ptr<Material>& material) {
  // A count of 1 means that this pointer is the only owner, so the material may change in place;
  // otherwise the others keep the old one.
  if (!material || material.use_count() > 1) material = std::make_shared<Material>(material ? *material : Material());
  return *material;
}

}  // namespace engine
