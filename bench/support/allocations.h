#pragma once

#include <benchmark/benchmark.h>

#include <cstddef>

/// How often the program has asked for memory so far.
size_t Allocations();

/// Reports how many allocations each round of a measurement made.
class CountAllocations {
 public:
  explicit CountAllocations(benchmark::State& state) : state(state), before(Allocations()) {}
  ~CountAllocations() { state.counters["allocations"] = double(Allocations() - before) / double(state.iterations()); }

 private:
  benchmark::State& state;
  size_t before;
};
