#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/content.h"

namespace engine {
class Sprite;
class Template;
}  // namespace engine

namespace Corvane {

/// A kind of thing that can be carried, such as "coffee". What it looks like stands in the hotel's configuration.
struct ItemType {
  std::string key;  ///< Empty for none.

  bool operator==(const ItemType&) const = default;
  explicit operator bool() const { return !key.empty(); }

  /// Null when there is no hotel, or it does not know the key; so are the next two.
  engine::Template* Template() const;
  /// What marks the place where such a thing is awaited.
  engine::Template* Ghost() const;
  const engine::Sprite* Icon() const;
  /// A new one, or null.
  engine::SceneObject* Instantiate(engine::SceneObject* parent = nullptr) const;
};

/// A set of such kinds.
struct ItemTypeMask {
  std::vector<std::string> keys;

  bool Contains(std::string_view key) const { return std::ranges::count(keys, key) > 0; }
  void Add(const std::string& key) {
    if (!Contains(key)) keys.push_back(key);
  }
  void Clear() { keys.clear(); }
};

}  // namespace Corvane

template <>
struct engine::Content<Corvane::ItemType> {
  static constexpr const char* expected = "the key of an item";
  static bool Text(Corvane::ItemType& value, std::string_view text, const ContentPlace&) {
    return value.key = text, true;
  }
};
template <>
struct engine::Content<Corvane::ItemTypeMask> {
  static constexpr const char* expected = "the keys of items";
  static bool Text(Corvane::ItemTypeMask& value, std::string_view text, const ContentPlace&) {
    value.Clear();
    for (std::string_view word : Words(text)) value.Add(std::string(word));
    return true;
  }
};
