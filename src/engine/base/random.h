#pragma once

#include <cstdint>
#include <random>
#include <utility>

#include "engine/base/single.h"

namespace engine {

/// The one source of chance. The same seed gives the same run.
class Random : public Single<Random> {
 public:
  explicit Random(uint64_t seed = 1) { Seed(seed); }
  void Seed(uint64_t seed) { engine.seed(seed); }

  /// A whole number from `from` up to, but never, `to`; `from` when the range is empty.
  int Range(int from, int to) { return to <= from ? from : from + int(Next() % uint64_t(int64_t(to) - from)); }
  /// A number from `from` to `to`, both possible.
  float Range(float from, float to) { return from + (to - from) * (float(Next() >> 40) / float((1 << 24) - 1)); }
  /// A number from 0 up to, but never, 1.
  float Unit() { return float(Next() >> 40) / float(1 << 24); }
  bool Chance() { return Unit() < 0.5f; }

  template <class List>
  void Shuffle(List& list) {
    for (int i = int(list.size()) - 1; i > 0; --i) std::swap(list[size_t(i)], list[size_t(Range(0, i + 1))]);
  }

 private:
  uint64_t Next() { return engine(); }
  std::mt19937_64 engine;
};

}  // namespace engine
