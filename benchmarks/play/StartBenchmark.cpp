#include "support/StartedGame.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

void FirstStartToHub(benchmark::State& state) {
    StartedGame game{.login = "veteran"}; // new players start in a fight
    for (auto _ : state) {
        state.PauseTiming();
        game.ForgetEverything();
        state.ResumeTiming();
        game.Start();
    }
}
BENCHMARK(FirstStartToHub)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

void NextStartToHub(benchmark::State& state) {
    StartedGame game{.login = "veteran"}; // new players start in a fight
    game.Start();
    for (auto _ : state)
        game.Start();
}
BENCHMARK(NextStartToHub)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

// Memory leaks of a reload show as growth between the first and the eleventh one.
void MemoryOfReloads(benchmark::State& state) {
    StartedGame game{.login = "veteran"}; // new players start in a fight
    game.Start();
    const auto reload = [&game] {
        LoadingManager::Instance().SplashReloadGame();
        game.world->Step(5); // the pause before it
        game.RunToHub();
    };
    reload();
    const double before = MegabytesInUse();
    for (auto _ : state)
        reload();
    const double after = MegabytesInUse();
    state.counters["MB"] = after;
    state.counters["MBgrownPerReload"] = (after - before) / static_cast<double>(state.iterations());
}
BENCHMARK(MemoryOfReloads)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(10);

}
}
