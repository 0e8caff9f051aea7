#pragma once

#include <algorithm>
#include <list>

namespace engine {

/// What others see of a list that a class keeps of its own objects.
template <class T>
class LinkedListReadonly {
 public:
  explicit LinkedListReadonly(const std::list<T>& list) : list(list) {}

  auto begin() const { return list.begin(); }
  auto end() const { return list.end(); }

  template <class Predicate>
  bool Any(Predicate predicate) const {
    return std::ranges::any_of(list, predicate);
  }
  template <class Predicate>
  T FirstOrDefault(Predicate predicate) const {
    auto found = std::ranges::find_if(list, predicate);
    return found == list.end() ? T() : *found;
  }

 private:
  const std::list<T>& list;
};

}  // namespace engine
