#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/scene/scenes.h"
#include "engine/time/routine.h"

namespace Corvane {

class EventHelper;

/// What the bus keeps for one type of event, whatever the type.
class HandlerBase {
 public:
  virtual ~HandlerBase() = default;
  /// Lets go of the listeners that were unsubscribed.
  virtual void CleanUp() = 0;
  /// The same, and of those whose watcher, a component, was destroyed.
  virtual void FixWatchers() = 0;
  virtual void Drop(const void* object) = 0;
};

/// Who owns a listener.
class Watcher {
 public:
  template <class T>
  Watcher(T* object) : place(PlaceOf(object)) {
    if constexpr (std::is_base_of_v<engine::Component, T>) component = object;
  }
  bool operator==(const void* object) const { return place == object; }
  /// Known of components only.
  bool IsDestroyed() const { return component.WasSet() && !component; }

 private:
  template <class T>
  static const void* PlaceOf(T* object) {
    if constexpr (std::is_polymorphic_v<T>)
      return dynamic_cast<const void*>(object);
    else
      return object;
  }

  const void* place;
  engine::Ref<engine::Component> component;
};

/// The listeners of one type of event in the order of their subscription.
template <class T>
class Handler final : public HandlerBase {
 public:
  using Listener = engine::Listener<const T&>;

  void Subscribe(const Watcher& watcher, const Listener& listener) {
    if (Entry* known = Find(listener)) {
      // An unsubscription that has not taken effect yet is taken back; place and watcher stay.
      if (known->marks > 0 && --known->marks == 0) --marked;
      return;
    }
    snapshot = nullptr;
    entries.push_back(std::make_shared<Entry>(Entry{listener, watcher}));
  }

  void Unsubscribe(const Listener& listener) {
    if (Entry* known = Find(listener)) Mark(*known);
  }

  void Fire(const T& event) {
    if (!snapshot) snapshot = std::make_shared<const Entries>(entries);
    const std::shared_ptr<const Entries> walked = snapshot;
    for (const std::shared_ptr<Entry>& entry : *walked) {
      if (!entry->listener.Lives()) Mark(*entry);
      if (entry->marks) continue;
      const T copy = event;
      entry->listener(copy);
    }
    CleanUp();
  }

  void CleanUp() override {
    if (!marked) return;
    marked = 0;
    snapshot = nullptr;
    // The marks stay, so that a walk that is still under way passes these over.
    std::erase_if(entries, [](const auto& entry) { return entry->marks > 0; });
  }

  void FixWatchers() override {
    for (const auto& entry : entries)
      if (entry->watcher.IsDestroyed()) Mark(*entry);
    CleanUp();
  }

  /// At once, since the object's place in memory may soon be another's.
  void Drop(const void* object) override {
    const auto dropped = [&](const auto& entry) {
      return entry->watcher == object || entry->listener.Target() == object;
    };
    for (const auto& entry : entries)
      if (dropped(entry)) Mark(*entry), snapshot = nullptr;
    if (snapshot) return;
    std::erase_if(entries, dropped);
    marked = int(std::ranges::count_if(entries, [](const auto& entry) { return entry->marks > 0; }));
  }

  size_t Count() const { return entries.size(); }

 private:
  struct Entry {
    Listener listener;
    Watcher watcher;
    int marks = 0;  ///< How often it was unsubscribed since the last clean-up.
  };
  using Entries = std::vector<std::shared_ptr<Entry>>;

  Entry* Find(const Listener& listener) {
    for (const auto& entry : entries)
      if (entry->listener == listener) return entry.get();
    return nullptr;
  }
  void Mark(Entry& entry) {
    if (entry.marks++ == 0) ++marked;
  }

  Entries entries;
  std::shared_ptr<const Entries> snapshot;
  int marked = 0;
};

/// The event bus: components and controllers talk to each other through small records. `Fire` calls every listener of
/// the record's type before it returns, in the order of subscription; what one throws reaches whoever fired.
///
///     EventManager::Subscribe(this, &StageTimer::OnPrepare);   // void OnPrepare(const Level_Prepare&)
///
/// A component that is destroyed need not unsubscribe. One that hears only while it is at work says so by `Hears`.
class EventManager {
 public:
  static constexpr float CleanUpInterval = 10;

  /// Made on first use, together with its upkeep object "[EventHelper]".
  static EventManager& Instance();

  template <class T>
  static void Fire(const T& event) {
    Instance().HandlerOf<T>().Fire(event);
  }

  /// Two listeners are the same when object and method are; subscribing one again changes nothing.
  template <class Target, class Owner, class T>
  static void Subscribe(Target* target, void (Owner::*method)(const T&)) {
    Subscribe(target, target, method);
  }
  /// `watcher` owns the listener: once it is destroyed, the next scene load drops the listener.
  template <class Owning, class Target, class Owner, class T>
  static void Subscribe(Owning* watcher, Target* target, void (Owner::*method)(const T&)) {
    Instance().HandlerOf<T>().Subscribe(watcher, {target, method});
  }
  template <class Target, class Owner, class T>
  static void Unsubscribe(Target* target, void (Owner::*method)(const T&)) {
    if (!instance) return;
    if (Handler<T>* handler = instance->FindHandler<T>()) handler->Unsubscribe({target, method});
  }

  /// `co_await EventManager::WaitFor<Window_Hide>(…)` goes on in the first frame after an event that the filter takes.
  template <class T>
  static auto WaitFor(std::function<bool(const T&)> filter = {});

  /// Ends all that an object listens to or watches over, for objects that are replaced while the game runs.
  static void Drop(const void* object);

  void CleanUp();
  void CheckHandlersOnLoad();

  /// The listeners of a type, or null while it was neither fired nor subscribed to.
  template <class T>
  Handler<T>* FindHandler() const {
    size_t index = IndexOf<T>();
    return index < handlers.size() ? static_cast<Handler<T>*>(handlers[index].get()) : nullptr;
  }

 private:
  friend class EventHelper;

  static size_t NextIndex();
  template <class T>
  static size_t IndexOf() {
    static const size_t index = NextIndex();
    return index;
  }
  template <class T>
  Handler<T>& HandlerOf() {
    size_t index = IndexOf<T>();
    if (index >= handlers.size()) handlers.resize(index + 1);
    if (!handlers[index]) handlers[index] = std::make_unique<Handler<T>>();
    return static_cast<Handler<T>&>(*handlers[index]);
  }

  static std::unique_ptr<EventManager> instance;
  std::vector<std::unique_ptr<HandlerBase>> handlers;  ///< By the index of their type.
};

/// Said where a class describes itself: its components hear these events while they are at work, its tasks while they
/// run.
///
///     Hears(type, &JournalButton::OnCoins, &JournalButton::OnCrystals);
template <class T, class... Methods>
void Hears(engine::Type<T>& type, Methods... methods) {
  type.Alongside([methods...](T& owner, bool begins) {
    if (begins)
      (EventManager::Subscribe(&owner, methods), ...);
    else
      (EventManager::Unsubscribe(&owner, methods), ...);
  });
}

/// Keeps the bus tidy, and starts the game anew when `System_Reload` is fired.
class EventHelper : public engine::Component {
 public:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  void OnReload(const struct System_Reload&);
  void OnSceneLoaded(engine::Scene&, engine::Scenes::Loading);

  float cleanupTimer = 0;
};

/// The wait behind `EventManager::WaitFor`.
template <class T>
class EventWait final : public engine::Wait {
 public:
  explicit EventWait(std::function<bool(const T&)> filter) : ear(std::make_unique<Ear>(std::move(filter))) {}
  bool Ready() override { return ear->heard; }

 private:
  struct Ear {
    explicit Ear(std::function<bool(const T&)> filter) : filter(std::move(filter)) {
      EventManager::Subscribe(this, &Ear::Hear);
    }
    ~Ear() { EventManager::Drop(this); }
    void Hear(const T& event) { heard = heard || !filter || filter(event); }

    std::function<bool(const T&)> filter;
    bool heard = false;
  };
  std::unique_ptr<Ear> ear;
};

template <class T>
auto EventManager::WaitFor(std::function<bool(const T&)> filter) {
  return engine::WaitWith(EventWait<T>(std::move(filter)));
}

}  // namespace Corvane
