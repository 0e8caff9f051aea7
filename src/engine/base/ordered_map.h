#pragma once

#include <deque>
#include <initializer_list>
#include <stdexcept>
#include <utility>

namespace engine {

/// A map that is visited in the order in which its keys first came. Meant for the tens of entries that content and
/// rules hold; entries stay in place in memory, so that it may grow while it is walked by index.
template <class K, class V>
class OrderedMap {
 public:
  using value_type = std::pair<K, V>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> list) {
    for (const auto& [key, value] : list) (*this)[key] = value;
  }

  V* Find(const K& key) {
    for (auto& entry : entries)
      if (entry.first == key) return &entry.second;
    return nullptr;
  }
  const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  bool Contains(const K& key) const { return Find(key) != nullptr; }

  V& operator[](const K& key) {
    if (V* found = Find(key)) return *found;
    return entries.emplace_back(key, V{}).second;
  }
  const V& At(const K& key) const {
    if (const V* found = Find(key)) return *found;
    throw std::out_of_range("no entry of that key");
  }
  /// False, and nothing changes, when the key is there already.
  bool Add(const K& key, V value) {
    if (Find(key)) return false;
    entries.emplace_back(key, std::move(value));
    return true;
  }
  bool Remove(const K& key) {
    for (auto it = entries.begin(); it != entries.end(); ++it)
      if (it->first == key) return entries.erase(it), true;
    return false;
  }

  void Clear() { entries.clear(); }
  size_t Size() const { return entries.size(); }
  bool Empty() const { return entries.empty(); }
  auto begin() { return entries.begin(); }
  auto end() { return entries.end(); }
  auto begin() const { return entries.begin(); }
  auto end() const { return entries.end(); }
  bool operator==(const OrderedMap&) const = default;

 private:
  std::deque<value_type> entries;
};

}  // namespace engine
