#include "base/core/Log.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// What a log call costs that no subscriber shows.
void LogEntryNobodyShows(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(Log::d("Fighter 12 finished his training", LogGroup::Gym));
}
BENCHMARK(LogEntryNobodyShows);
BENCHMARK(LogEntryNobodyShows)->Threads(4);

}
}
