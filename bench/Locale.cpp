#include "engine/base/Locale.h"

#include <benchmark/benchmark.h>

static void GroupNumber(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Locale::GroupDigits(1234567));
}
BENCHMARK(GroupNumber);

static void WriteDecimal(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Locale::FormatDecimal(97.25, 0, 1));
}
BENCHMARK(WriteDecimal);
