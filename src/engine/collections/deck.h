#pragma once

#include <algorithm>
#include <deque>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/base/random.h"

namespace engine {

/// Shuffles a list in place. Each item changes places with any other one, so not all orders are equally likely.
struct Shuffler {
  template <class T>
  void Shuffle(std::vector<T>& list) const {
    const int count = int(list.size());
    for (int i = 0; i < count; ++i) std::swap(list[size_t(i)], list[size_t(Random::Get().Range(0, count))]);
  }
};

/// A draw pile that hands out every option once before it begins anew, shuffled unless `DontShuffle` is set.
template <class T>
class Deck {
 public:
  bool DontShuffle = false;

  void SetOptions(std::vector<T> list) {
    options = std::move(list);
    pile.clear();
  }
  const std::vector<T>& GetOptions() const {
    static const std::vector<T> none;
    return options ? *options : none;
  }

  /// An empty value when there are no options; throws when they were never set.
  T GetOption() {
    if (!options) throw std::invalid_argument("Options aren't initialized, use SetOptions first!");
    if (options->empty()) return T();
    if (pile.empty()) Refill();
    T option = std::move(pile.front());
    pile.pop_front();
    return option;
  }

  /// Another one than this, which stays on the pile for the next draw. Where there is nothing else, the same.
  template <class Other>
  T GetOptionBut(const Other& unwanted) {
    T option = GetOption();
    if (option != unwanted || std::ranges::count(*options, unwanted) == std::ssize(*options)) return option;
    T other = GetOptionBut(unwanted);
    pile.push_front(std::move(option));
    return other;
  }

 private:
  void Refill() {
    if (!DontShuffle) shuffler.Shuffle(*options);
    pile.assign(options->begin(), options->end());
  }

  Shuffler shuffler;
  std::optional<std::vector<T>> options;
  std::deque<T> pile;
};

}  // namespace engine
