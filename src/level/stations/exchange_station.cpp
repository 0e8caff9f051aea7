#include "level/stations/exchange_station.h"

#include "core/collections/object_pool.h"
#include "level/characters/servant.h"
#include "level/items/item.h"
#include "level/work/hint.h"

namespace Corvane {

using engine::TaskStatus;

static void PickUpFrom(const engine::Ref<ObjectPool>& pool, Servant& servant) {
  if (pool && pool->sample) servant.PickUpItem(pool->Get());
}

void ExchangeStation::Describe(engine::Type<ExchangeStation>& type) {
  type.Base<TimedInteractable>()
      .Field("ingredients", &ExchangeStation::ingredients)
      .Field("result", &ExchangeStation::result);
}

void ExchangeStation::OnCreate() {
  TimedInteractable::OnCreate();
  pool = Item::AddPool(Object(), result);
  Hint::Ensure(Object(), result.key);
}

Interactable::CanStartResult ExchangeStation::CanStart(Servant* servant, HintList* hints) {
  if (hints) hints->clear();
  std::string missing;
  for (const ItemType& one : ingredients) {
    if (servant && servant->HasItem(one.key)) continue;
    // The first one appears over the servant; of the others only the places flash.
    AddHintToBuffer(one.key, missing.empty() ? servant : nullptr, hints);
    if (missing.empty()) missing = one.key;
  }
  return missing.empty() ? TimedInteractable::CanStart(servant, hints) : Refused(missing, servant);
}

void ExchangeStation::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status != TaskStatus::Success || !servant) return;
  if (!std::ranges::all_of(ingredients, [&](const ItemType& one) { return servant->HasItem(one.key); })) return;
  for (const ItemType& one : ingredients) servant->UseItem(one.key, false);
  PickUpFrom(pool, *servant);
}

void VariantExchangeStation::ItemRecipe::Describe(engine::Type<ItemRecipe>& type) {
  type.Field("source", &ItemRecipe::Source).Field("result", &ItemRecipe::Result);
}

void VariantExchangeStation::Describe(engine::Type<VariantExchangeStation>& type) {
  type.Base<TimedInteractable>().Field("recipes", &VariantExchangeStation::recipes);
}

void VariantExchangeStation::OnCreate() {
  TimedInteractable::OnCreate();
  for (ItemRecipe& recipe : recipes) {
    recipe.Pool = Item::AddPool(Object(), recipe.Result);
    Hint::AddTo(Object(), recipe.Result.key);
  }
}

Interactable::CanStartResult VariantExchangeStation::CanStart(Servant* servant, HintList* hints) {
  for (const ItemRecipe& recipe : recipes) {
    if (!servant || !servant->HasItem(recipe.Source.key)) continue;
    usedRecipe = recipe;
    return TimedInteractable::CanStart(servant, hints);
  }
  if (hints) hints->clear();
  Character* over = servant;
  for (const ItemRecipe& recipe : recipes) AddHintToBuffer(recipe.Source.key, std::exchange(over, nullptr), hints);
  return recipes.empty() ? Refused() : Refused(recipes.front().Source.key, servant);
}

void VariantExchangeStation::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status == TaskStatus::Success && servant && servant->UseItem(usedRecipe.Source.key, false))
    PickUpFrom(usedRecipe.Pool, *servant);
}

}  // namespace Corvane
