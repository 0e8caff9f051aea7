#pragma once

#include <stdexcept>

namespace engine {

/// Base of the services of which a run has exactly one. `Engine` owns them; everyone reaches them with `T::Get()`.
template <class T>
class Single {
 public:
  static T& Get() { return *instance; }
  static bool Exists() { return instance != nullptr; }

  Single(const Single&) = delete;
  Single& operator=(const Single&) = delete;

 protected:
  /// A service with virtual methods is no full one yet here, which is why the sanitizer is told to look away.
  __attribute__((no_sanitize("vptr"))) Single() {
    if (instance) throw std::logic_error("a second engine service of one kind was made");
    instance = static_cast<T*>(this);
  }
  ~Single() { instance = nullptr; }

 private:
  static inline T* instance = nullptr;
};

}  // namespace engine
