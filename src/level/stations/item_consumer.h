#pragma once

#include "level/guests/guest.h"
#include "level/interactables/timed_interactable.h"
#include "level/items/item_source.h"
#include "level/orders/service.h"

namespace Corvane {

class GuestBubble;
class Item;

/// Takes one kind of thing out of a servant's hands.
class ItemConsumer : public TimedInteractable, public IItemConsumer {
 public:
  static void Describe(engine::Type<ItemConsumer>& type);

  bool CanConsume(const ItemType& type) const override { return type == itemType; }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnPointerDown(engine::PointerEvent& event) override;
  /// A bed is made once, however often it is tapped.
  bool IsDoneOnce() const override { return !onTappedMeanwhile.Empty(); }
  /// Linen, for that bed.
  bool HasWish() const override { return IsDoneOnce(); }

  using TimedInteractable::OnStart;

  ItemType itemType;
  engine::Signal<> onDone;             ///< The thing was taken.
  engine::Signal<> onTappedMeanwhile;  ///< In place of another errand, while somebody is at work there, or
                                       ///< sent there and the tap is for a guest in line.

 protected:
  virtual void Take(Servant& servant);

 private:
  bool isAtWork = false;
};

/// Calls for its thing with a bubble as soon as the hotel has one.
class ItemConsumerNotifier : public ItemConsumer {
 public:
  static void Describe(engine::Type<ItemConsumerNotifier>& type);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void Available();
  void OnItemAppeared(const std::string& key);

  engine::Signal<> OnAvailable, OnUnavailable;
  engine::Ref<GuestBubble> bubble;
};

/// Takes the first of several kinds that the servant carries.
class ItemConsumerVariant : public TimedInteractable, public IItemConsumer {
 public:
  static void Describe(engine::Type<ItemConsumerVariant>& type);

  bool CanConsume(const ItemType& type) const override { return type && variants.Contains(type); }
  /// From now on it takes these kinds alone.
  void Accept(const std::vector<ItemType>& types);
  std::vector<ItemType> Accepted() const;
  /// Takes at once what the servant who has just been here, or at another seat that is served from the same place, has
  /// in the other hand, however much there is to do elsewhere, unless a neighbour would take what others were tapped
  /// for.
  void TakeAlong();
  /// What the meal is made of here; nothing when it is not.
  ItemType IngredientOf(const std::string& meal) const;

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  bool IsDoneOnce() const override;
  bool HasWish() const override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool ServeAtOnce(Guest& guest) override;

  using TimedInteractable::OnStart;

  /// What was taken, and the thing itself if it is kept.
  engine::Signal<ItemType, engine::Ref<Item>> onDone;
  bool dontConsume = false;  ///< Whoever listens keeps what was taken.

 private:
  const std::pair<ItemType, engine::Signal<>>* Carried(const Servant* servant) const;
  void Take(Servant& servant, const ItemType& type);
  /// Those that become what guests are waiting for, or the first while there are none.
  std::vector<ItemType> Useful() const;

  engine::OrderedMap<ItemType, engine::Signal<>> variants;  ///< What happens when each is taken.
  engine::OrderedMap<ItemType, ItemType> becomes;           ///< What guests order of it.
  ItemType consumed;
  Service service;
};

}  // namespace Corvane
