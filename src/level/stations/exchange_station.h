/*
 * Declares two timed stations that are item source and item consumer at once, so others can ask
 * what they give and take. One needs a whole set of ingredients for a single result, the other a
 * single source for the result of its recipe. What they trade is set up through Describe, while
 * the pools exist only after OnCreate, which has to come before any OnEnd that hands something
 * out.
 */
#pragma once

#include <vector>

#include "level/interactables/timed_interactable.h"
#include "level/items/item_source.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

/// Makes one thing out of all its ingredients, which a servant brings.
class ExchangeStation : public TimedInteractable, public IItemSource, public IItemConsumer {
 public:
  static void Describe(engine::Type<ExchangeStation>& type);

  const std::vector<ItemType>& Ingredients() const { return ingredients; }
  ItemType SourceType() const override { return result; }
  // Tells only whether the type is among the ingredients, not whether a servant already holds one.
  bool CanConsume(const ItemType& type) const override { return std::ranges::count(ingredients, type) > 0; }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnCreate() override;

 private:
  std::vector<ItemType> ingredients;
  ItemType result;
  engine::Ref<engine::ObjectPool> pool;
};

/// Turns each of several things into another one.
class VariantExchangeStation : public TimedInteractable, public IItemSource, public IItemConsumer {
 public:
  struct ItemRecipe {
    static void Describe(engine::Type<ItemRecipe>& type);

    ItemType Source, Result;
    // Filled by the station's OnCreate and not described as a field, unlike the two types.
    engine::Ref<engine::ObjectPool> Pool;
  };

  static void Describe(engine::Type<VariantExchangeStation>& type);

  const std::vector<ItemRecipe>& ExchangeVariants() const { return recipes; }
  // Names just the first result, or an empty type without recipes. Ask CanProduce about the
  // others.
  ItemType SourceType() const override { return recipes.empty() ? ItemType() : recipes.front().Result; }
  bool CanProduce(const ItemType& type) const override {
    return std::ranges::count(recipes, type, &ItemRecipe::Result);
  }
  bool CanConsume(const ItemType& type) const override {
    return std::ranges::count(recipes, type, &ItemRecipe::Source);
  }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnCreate() override;

 private:
  std::vector<ItemRecipe> recipes;
  // A copy of the recipe matched in CanStart, needed in OnEnd once the work is done.
  ItemRecipe usedRecipe;
};

}  // namespace Corvane
