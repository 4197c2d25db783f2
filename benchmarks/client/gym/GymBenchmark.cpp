/*
 * Measures a filled gym, once by its movement alone and once drawn at several qualities and sizes,
 * with a still or a panning camera. The drawing benchmark uses the same step for its warm-up and
 * for MeasureFrames, so the camera's path goes on without a jump.
 */
#include "base/engine/animation/SkinnedRenderer.h"
#include "base/engine/backend/Display.h"
#include "support/FullGym.h"
#include "support/Tally.h"

#include <benchmark/benchmark.h>
#include <cmath>

namespace tolvex {
namespace {

// The main thread's time without drawing, including all bone positions.
void MoveFullGym(benchmark::State& state) {
    World world;
    FillGym();
    const auto bending = world.FindComponents<SkinnedRenderer>();
    for (auto _ : state) {
        world.Step(1.0 / 60);
        // Asked for after the step, so that the matrices belong to the new pose.
        for (const auto& renderer : bending)
            benchmark::DoNotOptimize(renderer->BoneMatrices());
    }
}
BENCHMARK(MoveFullGym)->Unit(benchmark::kMillisecond);

void DrawFullGym(benchmark::State& state) {
    World world;
    // Height follows from width at 16:9: 1280 gives 720 and 1920 gives 1080.
    Display display({.width = static_cast<int>(state.range(2)), .height = static_cast<int>(state.range(2) * 9 / 16)});
    FillGym();
    SetQuality(state.range(0));
    SceneObject* const camera = world.FindWithTag("GymCamera");
    const Vector3 place = camera->Position();
    int frame = 0;
    const auto step = [&] {
        // Swings at most one unit to either side of the starting place, so the view does not drift
        // away during long runs.
        if (state.range(1)) camera->SetPosition(place + Vector3(std::sin(float(++frame) * 0.05F), 0, 0));
        world.Step(1.0 / 60);
    };
    for (int i = 0; i < 310; ++i) // until all resting objects count as static
        step();
    MeasureFrames(state, step);
}
BENCHMARK(DrawFullGym)
    ->ArgNames({"quality", "panning", "width"})
    ->ArgsProduct({{1, 2, 3}, {0, 1}, {1280}})
    ->Args({1, 0, 1920})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}
}
