#include "base/engine/Template.h"
#include "base/engine/backend/Display.h"
#include "client/startup/TemplatePreview.h"
#include "support/FullGym.h"
#include "support/Tally.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// A replayed fight with moving cameras, after its first seconds.
void DrawFight(benchmark::State& state) {
    World world;
    Display display({.width = 1280, .height = 720});
    TemplatePreview::Show("Studio/Fight");
    SetQuality(state.range(0));
    const auto step = [&] { world.Step(1.0 / 30); };
    for (int i = 0; i < 310; ++i) // until all resting objects count as static
        step();
    MeasureFrames(state, step);
}
BENCHMARK(DrawFight)
    ->ArgName("quality")
    ->DenseRange(1, 3)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}
}
