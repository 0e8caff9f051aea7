/*
 * Swaps what a servant carries for an item from an object pool. OnCreate prepares the pools and
 * hints, CanStart checks what the servant holds, TimedInteractable runs the work, and OnEnd makes
 * the swap only on success. ExchangeStation needs all its ingredients, VariantExchangeStation only
 * one source, whose recipe it keeps in usedRecipe from CanStart to OnEnd.
 */
#include "level/stations/exchange_station.h"

#include "engine/collections/object_pool.h"
#include "level/items/item.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"

namespace Corvane {

using engine::TaskStatus;

// A pool that is null or has no sample hands out nothing, though the items brought are used up by
// then.
static void PickUpFrom(const engine::Ref<engine::ObjectPool>& pool, Servant& servant) {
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
  // Works on a copy from which the items held are struck, so Lacking names only the rest: of flour
  // and egg, a servant with flour lacks egg. Without a servant everything is missing.
  std::vector<ItemType> missing = ingredients;
  std::erase_if(missing, [&](const ItemType& one) { return servant && servant->HasItem(one.key); });
  return missing.empty() ? TimedInteractable::CanStart(servant, hints) : Lacking(missing, servant, hints);
}

void ExchangeStation::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status != TaskStatus::Success || !servant) return;
  // The hands may have changed during the work. All ingredients are checked before the first is
  // used, so none is lost to an incomplete set.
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
    // The pool is kept in the recipe itself, so the copy in usedRecipe brings it along to OnEnd.
    recipe.Pool = Item::AddPool(Object(), recipe.Result);
    Hint::AddTo(Object(), recipe.Result.key);
  }
}

Interactable::CanStartResult VariantExchangeStation::CanStart(Servant* servant, HintList* hints) {
  for (const ItemRecipe& recipe : recipes) {
    if (!servant || !servant->HasItem(recipe.Source.key)) continue;
    // The first recipe in list order wins when several sources are carried. Each call that finds a
    // match overwrites this, so OnEnd goes by the latest one.
    usedRecipe = recipe;
    return TimedInteractable::CanStart(servant, hints);
  }
  std::vector<ItemType> sources;
  for (const ItemRecipe& recipe : recipes) sources.push_back(recipe.Source);
  return Lacking(sources, servant, hints);
}

void VariantExchangeStation::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  // The result is handed out only if the source could still be used.
  if (status == TaskStatus::Success && servant && servant->UseItem(usedRecipe.Source.key, false))
    PickUpFrom(usedRecipe.Pool, *servant);
}

}  // namespace Corvane
