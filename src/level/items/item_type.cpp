/*
 * Finds what belongs to a kind of thing by its key in the hotel's configuration; every getter goes
 * through DataOf and so gives null for a missing configuration or an unknown key.
 */
#include "level/items/item_type.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "hotel/hotel_config.h"

namespace Corvane {

static const HotelConfig::ItemTypeData* DataOf(const ItemType& type) {
  const HotelConfig* config = type ? HotelConfig::Instance() : nullptr;
  return config ? config->itemTypes.Find(type.key) : nullptr;
}

engine::Template* ItemType::Template() const {
  const auto* data = DataOf(*this);
  return data ? data->item : nullptr;
}

engine::Template* ItemType::Ghost() const {
  const auto* data = DataOf(*this);
  // Warns only about a known kind that lacks a ghost; an unknown key gives null silently.
  if (data && !data->ghost)
    engine::Log::Warning("Item type {} does not have a ghost object. Please set in HotelConfig!", key);
  return data ? data->ghost : nullptr;
}

const engine::Sprite* ItemType::Icon() const {
  const auto* data = DataOf(*this);
  return data ? data->Icon() : nullptr;
}

engine::SceneObject* ItemType::Instantiate(engine::SceneObject* parent) const {
  engine::Template* sample = Template();
  return sample ? &sample->Copy(parent) : nullptr;
}

}  // namespace Corvane
