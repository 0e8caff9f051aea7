#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "level/guests/guest.h"
#include "level/interactables/interactable.h"
#include "level/staff/servant.h"

namespace Corvane {

class InteractableHandler;

/// Idle handlers, all of one class.
using HandlerPool = std::vector<std::unique_ptr<InteractableHandler>>;
struct BackToPool {
  void operator()(InteractableHandler* handler) const;
};
/// A handler in use. It goes back to its pool by itself.
using HandlerPtr = std::unique_ptr<InteractableHandler, BackToPool>;

/// What the bot knows of one kind of station: whether it can be used now, what has to be done before, which taps that
/// takes, and when it is done. It only ever taps; the rest is the game's.
class InteractableHandler {
 public:
  virtual ~InteractableHandler() = default;

  virtual Interactable* GetInteractable() const = 0;
  virtual void SetInteractable(Interactable& value) = 0;

  virtual bool GetCanStart() = 0;
  virtual bool GetIsDone() = 0;
  /// One step, which is one tap at most.
  virtual void HandleUpdate() = 0;
  /// What that tap is for; null when there is nothing to tap just now.
  virtual engine::SceneObject* NextTap() const;
  /// What has to be used first; null when nothing has.
  virtual HandlerPtr GetBlocker() { return {}; }
  /// The wish is taken for another one, as far as something else is there for it.
  virtual void Misread() {}
  /// From now on more is fetched on the same way, as far as guests wait for it and hands are free.
  virtual void ThinkAhead() {}
  /// How many seconds the servant is busy there.
  virtual float GetTimeCost() { return 0; }

  /// The handler, or that of what has to be done first.
  static HandlerPtr FirstStep(HandlerPtr handler);
  /// The first thing to do on the way to this one; null when it can be used at once, or when things wait for each
  /// other.
  HandlerPtr Blocker();

  /// Who works there, or null.
  Corvane::Servant* Servant() const;
  Guest* Customer() const { return customer.Get(); }
  void SetCustomer(Guest* guest);
  /// The station has closed, or the guest has stopped waiting for it.
  bool IsPointless() const;
  /// Whether the game lets the servant begin there.
  bool StationCanStart() const;

 protected:
  virtual void HandleCustomerUpdated() {}
  bool ServantIsBusy() const;
  virtual void Tap() const;

 private:
  friend class HandlerCreator;
  friend struct BackToPool;

  HandlerPool* home = nullptr;
  engine::Ref<Guest> customer;
  bool hasCustomer = false;
};

template <class T>
class InteractableHandlerBase : public InteractableHandler {
 public:
  Interactable* GetInteractable() const override { return interactable.Get(); }
  void SetInteractable(Interactable& value) override {
    interactable = static_cast<T*>(&value);
    HandleReset();
  }

 protected:
  /// Begins anew, with another station.
  virtual void HandleReset() {}

  engine::Ref<T> interactable;
};

/// Finds the right handler for a station by its exact class.
class HandlerCreator {
 public:
  HandlerCreator();

  /// Null for a station that the bot does not know.
  HandlerPtr Create(Interactable& interactable);

 private:
  struct Kind {
    std::unique_ptr<InteractableHandler> (*make)(HandlerCreator& creator);
    HandlerPool pool;
  };
  template <class Station, class Handler>
  void Register();

  std::unordered_map<std::type_index, Kind> kinds;
};

}  // namespace Corvane
