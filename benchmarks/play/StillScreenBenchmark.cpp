/*
 * Measures how much processor time the whole process takes while a started game shows one screen
 * and nobody touches it. A benchmark starts the game, turns offers off, opens its screen or takes
 * away the focus, and hands over to MeasureCores. That function steps the local server and the
 * game loop in turn on the same thread, first for a while without measuring, then for the measured
 * span.
 */
#include "client/campaign/Screens.h"
#include "client/fighters/RosterScreens.h"
#include "client/gym/Screens.h"
#include "client/settings/Screens.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/startup/QuickStart.h"
#include "support/StartedGame.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace tolvex {
namespace {

double ProcessSeconds() {
    timespec time;
    // This clock adds up all threads of the process. Two cores busy for 10 seconds give 20
    // seconds, which MeasureCores reports as 2 cores.
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// How many cores are busy while the player only looks at a screen, and the steps of the game per second.
void MeasureCores(benchmark::State& state, StartedGame& game) {
    constexpr double seconds = 10;
    const auto run = [&game](double duration) {
        const double end = game.world->GetTime().RealNow() + duration;
        int steps = 0;
        // The world's real time ends the loop, not a number of steps, so the count tells how fast
        // the loop turns. The server needs its turn in each step because it has to answer the game
        // meanwhile.
        for (; game.world->GetTime().RealNow() < end; ++steps) {
            game.server->KeepRunning();
            game.loop->Step();
        }
        return steps;
    };
    run(5); // until it is loaded and opened
    for (auto _ : state) {
        const double before = ProcessSeconds();
        const int steps = run(seconds);
        state.counters["cores"] = (ProcessSeconds() - before) / seconds;
        state.counters["steps"] = steps / seconds;
    }
}

void LookAtScreen(benchmark::State& state, VekScreen_Type screen) {
    StartedGame game;
    game.login = "veteran";
    game.Start();
    SpecialOffersController::SetOffersWanted(false);
    if (screen != Screens::Main) ScreensManager::Instance().Open(screen);
    MeasureCores(state, game);
}
BENCHMARK_CAPTURE(LookAtScreen, Hub, Screens::Main.type)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(LookAtScreen, Roster, Screens::Roster_Index.type)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(LookAtScreen, Campaign, Screens::Fight_Campaign_Index.type)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(LookAtScreen, Shop, Screens::Shop_IndexFirst.type)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(LookAtScreen, Settings, Screens::Settings_Settings.type)->Unit(benchmark::kSecond)->Iterations(1);

void HubWithoutFocus(benchmark::State& state) {
    StartedGame game;
    game.login = "veteran";
    game.Start();
    SpecialOffersController::SetOffersWanted(false);
    // Only after the start, so that loading still happens with focus.
    Application::Get().SetFocused(false);
    MeasureCores(state, game);
}
BENCHMARK(HubWithoutFocus)->Unit(benchmark::kSecond)->Iterations(1);

}
}
