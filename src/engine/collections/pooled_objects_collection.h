#pragma once

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

namespace engine {

/// Objects in use and spare ones, for lists whose length changes often. It only keeps account: showing, hiding and
/// destroying them is up to whoever hears the events. `T` is a reference that may read as empty.
template <class T>
class PooledObjectsCollection {
 public:
  std::function<void(T)> OnPlacedIntoPool = [](T) {};
  std::function<void(T)> OnActiveObjectAdded = [](T) {};
  std::function<void(T)> OnObjectInstantiated = [](T) {};

  explicit PooledObjectsCollection(std::function<T()> createFunc) : createFunc(std::move(createFunc)) {}

  int Count() const { return int(activeObjects.size()); }
  const T& operator[](int index) const { return activeObjects.at(size_t(index)); }

  /// Takes the spare object returned last, or makes one.
  T AddActiveObject() {
    T object{};
    while (!object && !pool.empty()) {
      object = pool.back();
      pool.pop_back();
    }
    if (!object) {
      object = createFunc();
      OnObjectInstantiated(object);
    }
    activeObjects.push_back(object);
    OnActiveObjectAdded(object);
    return object;
  }

  void SetActiveObjectsCount(int count) {
    while (Count() < count) AddActiveObject();
    while (Count() > std::max(count, 0)) MoveObjToPool(Count() - 1);
  }

  bool TryGetActiveObject(const std::function<bool(const T&)>& predicate, T& result) const {
    auto found = std::ranges::find_if(activeObjects, predicate);
    result = found == activeObjects.end() ? T() : *found;
    return bool(result);
  }

  void MoveObjToPool(int index) {
    T object = activeObjects.at(size_t(index));
    activeObjects.erase(activeObjects.begin() + index);
    pool.push_back(object);
    OnPlacedIntoPool(object);
  }

  void AddObjToPool(T object) {
    if (std::ranges::find(pool, object) != pool.end()) return;
    std::erase(activeObjects, object);
    pool.push_back(object);
    OnPlacedIntoPool(object);
  }

 private:
  std::vector<T> pool, activeObjects;
  std::function<T()> createFunc;
};

}  // namespace engine
