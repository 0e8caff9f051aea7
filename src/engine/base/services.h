#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/single.h"

namespace engine {

/// The container of the application's services: one instance of each, made when first asked for. Scene components
/// receive them through the method that their description names with `Inject`.
class Services : public Single<Services> {
 public:
  Services() = default;
  ~Services();

  /// `make` may ask for other services.
  template <class T>
  void Bind(std::function<std::shared_ptr<T>()> make) {
    entries[typeid(T)].make = [make = std::move(make)]() -> std::shared_ptr<void> { return make(); };
  }
  template <class T>
  void Bind(std::shared_ptr<T> instance) {
    Keep(entries[typeid(T)], std::move(instance));
  }
  template <class T>
  bool Has() const {
    return entries.contains(typeid(T));
  }
  /// Throws when nothing is bound, or when services need each other in a circle.
  template <class T>
  T& Find() {
    return *Share<T>();
  }
  template <class T>
  std::shared_ptr<T> Share() {
    return std::static_pointer_cast<T>(Find(typeid(T)));
  }

 private:
  struct Entry {
    std::function<std::shared_ptr<void>()> make;
    std::shared_ptr<void> instance;
    bool making = false;
  };
  const std::shared_ptr<void>& Find(std::type_index type);
  void Keep(Entry& entry, std::shared_ptr<void> instance);

  std::unordered_map<std::type_index, Entry> entries;
  std::vector<std::shared_ptr<void>> kept;  ///< In the order of making; let go in the reverse one.
};

}  // namespace engine
