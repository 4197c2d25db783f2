#include "base/engine/Camera.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"
#include "client/fights/views/CrowdEnvironment.h"
#include "support/FullGym.h"
#include "support/Tally.h"

#include <algorithm>
#include <array>
#include <benchmark/benchmark.h>
#include <chrono>
#include <cmath>
#include <vector>

namespace tolvex {
namespace {

double AllThreadsMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

double Median(std::vector<double> values) {
    std::ranges::nth_element(values, values.begin() + std::ssize(values) / 2);
    return values[values.size() / 2];
}

// An arena at quality LOW from the fight's cameras, alternately with and without its crowd. Median milliseconds per
// frame: `full` and `empty` in real time, and as the CPU time of all threads.
void DrawCrowd(benchmark::State& state) {
    World world;
    Display display({.width = 1280, .height = 720});
    SceneLoader::Load("Arena" + std::to_string(state.range(0)));
    SetQuality(1);
    CrowdEnvironment* const crowd = world.FindComponent<CrowdEnvironment>();
    SceneObject& camera = world.FindComponent<Camera>()->Object();
    crowd->hype = float(state.range(2)) / 100;
    const Vector3 middle(0, 2.04F, 0);
    float turn = 0;
    const auto step = [&] {
        // The camera moves slowly around the fighters, as in a fight, or stands still.
        if (state.range(1)) turn += 0.004F;
        camera.SetPosition(middle + Vector3(std::sin(turn) * 2.7F, 0.38F, -std::cos(turn) * 2.7F));
        camera.LookAt(middle);
        world.Step(1.0 / 30);
    };
    std::array<std::vector<double>, 2> clock;
    std::array<std::vector<double>, 2> work;
    for (auto _ : state)
        for (const bool full : {true, false}) {
            crowd->Object().SetActive(full);
            for (int frame = 0; frame < 40; ++frame) {
                const auto began = std::chrono::steady_clock::now();
                const double before = AllThreadsMilliseconds();
                step();
                if (frame < 10) continue; // skip frames after the crowd was shown or hidden
                clock[full].push_back(
                    std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count());
                work[full].push_back(AllThreadsMilliseconds() - before);
            }
        }
    state.counters["full"] = Median(clock[1]);
    state.counters["empty"] = Median(clock[0]);
    state.counters["more"] = Median(clock[1]) - Median(clock[0]);
    state.counters["fullWork"] = Median(work[1]);
    state.counters["emptyWork"] = Median(work[0]);
    crowd->Object().SetActive(true);
    step();
    Tally tally;
    step();
    tally.Finish(state);
}
BENCHMARK(DrawCrowd)
    ->ArgNames({"arena", "moving", "hype"})
    ->ArgsProduct({benchmark::CreateDenseRange(1, 13, 1), {0, 1}, {30}})
    ->Args({1, 0, 100}) // a knockout
    ->Args({1, 1, 100})
    ->Iterations(4)
    ->Unit(benchmark::kMillisecond);

}
}
