/*
 * Measures in a started game what creating people costs: how far portraits slow down the frames of
 * a running gym, and how much time and memory another fighter takes. SlowestFrame drives server
 * and game loop for the portraits, while the second benchmark steps the world itself.
 */
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterModelController.h"
#include "client/appearance/IconManager.h"
#include "support/StartedGame.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

namespace tolvex {
namespace {

constexpr int People = 30;

// The slowest frame until a condition is met.
template<class Condition>
double SlowestFrame(StartedGame& game, Condition isDone) {
    double slowest = 0;
    // The condition is checked before each frame, so the result is 0 if it holds at once.
    while (!isDone()) {
        // The server runs before the clock starts, so its work does not count as part of the
        // frame.
        game.server->KeepRunning();
        const auto begin = std::chrono::steady_clock::now();
        game.loop->Step();
        slowest = std::max(slowest,
                           std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    }
    return slowest;
}

// Players must not notice that portraits are taken: compare both slowest frames.
void ThirtyPortraitsWhileTheGymRuns(benchmark::State& state) {
    StartedGame game;
    game.Start();
    int frames = 0;
    // The counter rises with each check, so 60 frames run before the 61st check ends the loop.
    SlowestFrame(game, [&] { return ++frames > 60; }); // everybody has entered the gym
    // Both maxima live outside the loop and so cover all iterations.
    double without = 0;
    double with = 0;
    for (auto _ : state) {
        state.PauseTiming();
        frames = 0;
        // The baseline takes 150 frames with the clock paused. It needs frames reset to 0, as the
        // lambda goes on counting in it.
        without = std::max(without, SlowestFrame(game, [&] { return ++frames > People * 5; }));
        state.ResumeTiming();
        for (int i = 0; i < People; ++i)
            IconManager::Instance().RequestFighterIcon(AppearanceGuru::GetRandomAppearance({.addBlackShirt = true}),
                                                       IconType::FighterFace, {});
        with = std::max(with, SlowestFrame(game, [] { return IconManager::Instance().IsRequestQueueEmpty(); }));
    }
    state.counters["slowestFrameWithout"] = without;
    state.counters["slowestFrameWith"] = with;
}
BENCHMARK(ThirtyPortraitsWhileTheGymRuns)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

// The cost of creating another person, close to the camera or in the gym.
void MakeAndDressSomebody(benchmark::State& state) {
    StartedGame game;
    game.Start();
    const auto make =
        state.range(0) ? &FighterModelController::CreateFighter : &FighterModelController::CreateGymFighter;
    // Read after the start, so that only growth through new people counts. The loop removes
    // nobody, and dividing by their number gives the share of one: 100 MB more after 20 people
    // would be 5.
    const double before = MegabytesInUse();
    std::int64_t people = 0;
    for (auto _ : state) {
        state.PauseTiming();
        const AppearanceData look = AppearanceGuru::GetRandomAppearance({.addBlackShirt = true});
        state.ResumeTiming();
        make(look, nullptr)->SetLocalPosition({0, -50, 0});
        // Timed as well, because a new person also causes work in the first frame.
        game.world->Step(1.0 / 60);
        ++people;
    }
    state.counters["MBeach"] = (MegabytesInUse() - before) / static_cast<double>(people);
}
BENCHMARK(MakeAndDressSomebody)
    ->ArgName("near")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(20);

}
}
