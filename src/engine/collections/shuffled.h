#pragma once

#include <cstddef>
#include <iterator>
#include <utility>
#include <vector>

#include "engine/base/random.h"

namespace engine {

/// The items of a list in a random order, drawn one by one while it is walked; each walk draws anew.
template <class T>
class Shuffled {
 public:
  explicit Shuffled(std::vector<T> source) : source(std::move(source)) {}

  class Iterator {
   public:
    using value_type = T;
    using difference_type = std::ptrdiff_t;

    explicit Iterator(std::vector<T> items) : items(std::move(items)) { Draw(); }
    const T& operator*() const { return items.back(); }
    Iterator& operator++() {
      items.pop_back();
      Draw();
      return *this;
    }
    void operator++(int) { ++*this; }
    bool operator==(std::default_sentinel_t) const { return items.empty(); }

   private:
    void Draw() {
      if (!items.empty()) std::swap(items.back(), items[size_t(Random::Get().Range(0, int(items.size())))]);
    }
    std::vector<T> items;  ///< The last one is next.
  };

  Iterator begin() const { return Iterator(source); }
  std::default_sentinel_t end() const { return {}; }

 private:
  std::vector<T> source;
};

template <class T>
Shuffled<T> Shuffle(std::vector<T> source) {
  return Shuffled<T>(std::move(source));
}

}  // namespace engine
