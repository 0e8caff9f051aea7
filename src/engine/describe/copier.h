#pragma once

#include <vector>

#include "engine/scene/ref.h"

namespace engine {

class BehaviorTree;

/// Knows, while a tree of objects is being copied, what stands for whom in the copy.
class Copier {
 public:
  Copier() = default;
  Copier(const Copier&) = delete;
  ~Copier() {
    for (Referable* original : originals) original->copy = nullptr;
  }

  void Pair(Referable& original, Referable& copy) {
    original.copy = &copy;
    originals.push_back(&original);
  }

  /// The behaviour tree that copied tasks are for.
  BehaviorTree* tree = nullptr;

  /// A reference into the copied tree points into the copy; any other one stays.
  template <class T>
  Ref<T> Follow(const Ref<T>& ref) const {
    T* target = ref.Get();
    if (!target) return {};
    auto* original = dynamic_cast<Referable*>(target);
    if (!original->copy) return ref;
    if constexpr (std::is_base_of_v<Referable, T>)
      return static_cast<T*>(original->copy);
    else
      return dynamic_cast<T*>(original->copy);
  }

 private:
  std::vector<Referable*> originals;
};

}  // namespace engine
