#pragma once

#include <cstddef>
#include <vector>

#include "engine/base/random.h"

namespace engine {

/// Any item of a list that is not empty, each as likely as the others.
template <class T>
const T& PickAny(const std::vector<T>& list) {
  return list[size_t(Random::Get().Range(0, int(list.size())))];
}

}  // namespace engine
