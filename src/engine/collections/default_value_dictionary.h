#pragma once

#include <functional>
#include <utility>

#include "engine/base/ordered_map.h"

namespace engine {

/// A dictionary that makes a missing value when it is first read.
template <class K, class V>
class DefaultValueDictionary : public OrderedMap<K, V> {
 public:
  explicit DefaultValueDictionary(std::function<V()> getDefaultValue) : getDefaultValue(std::move(getDefaultValue)) {}

  V& operator[](const K& key) {
    if (!this->Contains(key)) this->Add(key, getDefaultValue());
    return *this->Find(key);
  }

 private:
  std::function<V()> getDefaultValue;
};

}  // namespace engine
