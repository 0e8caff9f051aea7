#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace engine {

/// What a `Ref` can point to: scene objects and components. Each holds a slot; when it is destroyed the slot's
/// generation moves on, and every `Ref` to it reads as empty.
class Referable {
 public:
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;
  virtual ~Referable() { Release(); }

  /// For messages: "MenuCanvas/PlayBtn:Button".
  virtual std::string Where() const { return {}; }

  uint32_t Slot() const { return slot; }
  uint32_t Generation() const { return generation; }

  static bool Lives(uint32_t slot, uint32_t generation) { return generations[slot] == generation; }

 protected:
  Referable();
  /// From here on it counts as destroyed.
  void Release();
  bool Released() const { return !Lives(slot, generation); }

 private:
  friend class Copier;

  static std::vector<uint32_t> generations;
  static std::vector<uint32_t> freeSlots;

  uint32_t slot, generation;
  Referable* copy = nullptr;  ///< Set while a tree is being copied: what stands for this one in the copy.
};

namespace detail {
[[noreturn]] void ThrowEmpty(const std::type_info& target);
}

/// The only way to keep a scene object or a component: reads as empty once its target is destroyed. `T` may also be an
/// interface that components implement. As a key it compares and hashes by identity, also after its target's death.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if (!target) return;
    const auto* referable = dynamic_cast<const Referable*>(target);
    pointer = target;
    slot = referable->Slot();
    generation = referable->Generation();
  }
  Ref(T& target) : Ref(&target) {}
  template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
  Ref(const Ref<U>& other) : pointer(other.pointer), slot(other.slot), generation(other.generation) {
    // Adjusting the pointer of a dead target is fine: bases are never virtual here.
  }

  T* Get() const { return pointer && Referable::Lives(slot, generation) ? pointer : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  /// An empty one throws, which costs only the step that used it.
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* target = Get()) return *target;
    detail::ThrowEmpty(typeid(T));
  }

  /// True when something was set once, whether or not it still lives.
  bool WasSet() const { return pointer != nullptr; }

  template <class U>
  bool operator==(const Ref<U>& other) const {
    return slot == other.slot && generation == other.generation;
  }
  bool operator==(const T* other) const { return Get() == other; }
  bool operator==(std::nullptr_t) const { return Get() == nullptr; }

  size_t Hash() const { return std::hash<uint64_t>{}(uint64_t(slot) << 32 | generation); }

 private:
  template <class U>
  friend class Ref;

  T* pointer = nullptr;
  uint32_t slot = 0, generation = 0;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
  size_t operator()(const engine::Ref<T>& ref) const { return ref.Hash(); }
};
