#pragma once

#include "bot/stations/interactable_handler.h"
#include "level/interactables/custom_interactable.h"
#include "level/items/item_heap.h"
#include "level/stations/exchange_station.h"
#include "level/stations/fireplace.h"
#include "level/stations/item_consumer.h"
#include "level/stations/manual_producer.h"
#include "level/stations/routine_station.h"

namespace Corvane {

/// Frees a hand if need be, and fetches what the station gives.
template <class T>
class CommonProducerHandler : public InteractableHandlerBase<T> {
 public:
  bool GetCanStart() override;
  bool GetIsDone() override;
  void HandleUpdate() override;
  void ThinkAhead() override { thinksAhead = true; }
  float GetTimeCost() override;

 protected:
  void HandleReset() override { thinksAhead = false; }

 private:
  /// Another guest waits for what it gives, and a hand is free.
  bool IsMoreWanted() const;

  bool thinksAhead = false;
};

class ItemHeapHandler : public CommonProducerHandler<ItemHeap> {
 public:
  bool GetCanStart() override;
  void Misread() override;
  void HandleUpdate() override;
};

/// One tap after which the servant is busy; it is done when that is over.
template <class T>
class SingleTapHandler : public InteractableHandlerBase<T> {
 public:
  bool GetCanStart() override { return !this->ServantIsBusy() && this->StationCanStart(); }
  bool GetIsDone() override { return clicked && !this->ServantIsBusy(); }
  void HandleUpdate() override;

 protected:
  void HandleReset() override { clicked = false; }

  bool clicked = false;
};

class ScratchStationHandler : public SingleTapHandler<ScratchStation> {
 public:
  float GetTimeCost() override { return interactable->OperationTime(); }
};
class RoutineStationHandler : public SingleTapHandler<RoutineStation> {};
class CustomInteractableHandler : public SingleTapHandler<CustomInteractable> {
 public:
  float GetTimeCost() override { return interactable->OwnOperationTime().Value(); }
};

/// Handlers of stations that need something which the servant has to fetch first.
template <class T>
class SuppliedHandler : public SingleTapHandler<T> {
 public:
  explicit SuppliedHandler(HandlerCreator& creator) : handlerCreator(creator) {}

 protected:
  /// For the first station that can give such a thing; null when none can.
  HandlerPtr SourceOf(const ItemType& type);

 private:
  HandlerCreator& handlerCreator;
};

class ItemConsumerHandler : public SuppliedHandler<ItemConsumer> {
 public:
  using SuppliedHandler::SuppliedHandler;
  HandlerPtr GetBlocker() override;
};

class ItemConsumerVariantHandler : public SuppliedHandler<ItemConsumerVariant> {
 public:
  using SuppliedHandler::SuppliedHandler;
  HandlerPtr GetBlocker() override;

 protected:
  /// On the suite's guest, since one beside them is for whoever waits in line.
  void Tap() const override;
};

class ExchangeStationHandler : public SuppliedHandler<ExchangeStation> {
 public:
  using SuppliedHandler::SuppliedHandler;
  bool GetCanStart() override;
  HandlerPtr GetBlocker() override;
  float GetTimeCost() override { return interactable->OperationTime(); }
};

class VariantExchangeStationHandler : public SuppliedHandler<VariantExchangeStation> {
 public:
  using SuppliedHandler::SuppliedHandler;
  bool GetCanStart() override;
  HandlerPtr GetBlocker() override;
  float GetTimeCost() override { return interactable->OwnOperationTime().Value(); }
};

}  // namespace Corvane
