#include "base/core/Log.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// The cost of a log call without subscribers.
void LogEntryNobodyShows(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(Log::d("Fighter 12 finished his training", LogGroup::Gym));
}
BENCHMARK(LogEntryNobodyShows);
BENCHMARK(LogEntryNobodyShows)->Threads(4);

}
}
