#pragma once

#include <benchmark/benchmark.h>

/// For what draws pictures: without a graphics card other threads do most of the work, so their time counts, too.
inline void AsPicture(benchmark::internal::Benchmark* measurement) {
  measurement->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
