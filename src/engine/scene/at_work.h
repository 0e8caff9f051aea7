#pragma once

#include <vector>

#include "engine/scene/ref.h"

namespace engine {

/// The components of one class that are at work just now, in the order in which they began to be. Each adds itself in
/// `OnActivate` and removes itself in `OnDeactivate`.
template <class T>
class AtWork {
 public:
  static void Add(T& one) { list.emplace_back(one); }
  static void Remove(T& one) { std::erase(list, Ref<T>(one)); }

  /// A copy, since whoever walks it may well change the list.
  static std::vector<T*> All() {
    std::vector<T*> all;
    all.reserve(list.size());
    for (const Ref<T>& one : list)
      if (T* living = one.Get()) all.push_back(living);
    return all;
  }
  /// The first one that the condition holds for, or null.
  template <class Condition>
  static T* First(const Condition& condition) {
    for (const Ref<T>& one : list)
      if (T* living = one.Get(); living && condition(*living)) return living;
    return nullptr;
  }

 private:
  static inline std::vector<Ref<T>> list;
};

}  // namespace engine
