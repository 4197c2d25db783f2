#include "client/link/VekClientMainThreadDispatcher.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// How long a player waits for the last of many results of the server, by the rate of frames.
void HandleHundredResults(benchmark::State& state) {
    const double frame = 1.0 / static_cast<double>(state.range(0));
    double seconds = 0;
    for (auto _ : state) {
        VekClientMainThreadDispatcher dispatcher;
        int handled = 0;
        for (int i = 0; i < 100; ++i)
            dispatcher.Enqueue([&handled] { ++handled; });
        seconds = 0;
        while (handled < 100) {
            dispatcher.Run(frame);
            seconds += frame;
        }
    }
    state.counters["secondsToWait"] = seconds;
}
BENCHMARK(HandleHundredResults)->ArgName("fps")->Arg(3)->Arg(15)->Arg(60)->Unit(benchmark::kMicrosecond);

}
}
