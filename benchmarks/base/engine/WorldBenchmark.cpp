/*
 * Measures engine work that needs no display: stepping many components, carrying suspended
 * routines, building objects from a template and raising an event. The benchmarks that make scene
 * objects put a World on the stack first, and setup stays ahead of the timed loop.
 * BenchmarkCounter serves them all, as a component, as a template's type and as an event's
 * subscriber.
 */
#include "base/engine/Component.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"

#include <benchmark/benchmark.h>

namespace tolvex {

struct BenchmarkCounter : Component {
    int frames = 0;
    std::string text;
    float size = 0;
    Color color;
    void Frame() override { ++frames; }
    DESCRIBED(BenchmarkCounter)
};
DESCRIBE(BenchmarkCounter, Component) {
    FIELDS(text, size, color);
}

namespace {

void TenThousandComponents(benchmark::State& state) {
    World world;
    for (int i = 0; i < 10'000; ++i)
        SceneObject::Make("object")->AddComponent<BenchmarkCounter>();
    for (auto _ : state)
        world.Step(1.0 / 60);
}
BENCHMARK(TenThousandComponents)->Unit(benchmark::kMicrosecond);

void ThousandWaitingRoutines(benchmark::State& state) {
    World world;
    auto* host = SceneObject::Make("host")->AddComponent<BenchmarkCounter>();
    for (int i = 0; i < 1000; ++i) {
        // At 1/60 second per step this wait would take 6e10 steps, so the routines stay suspended
        // and the loop measures only the cost of waiting.
        host->StartRoutine([]() -> Routine { co_await Seconds(1e9); });
    }
    for (auto _ : state)
        world.Step(1.0 / 60);
}
BENCHMARK(ThousandWaitingRoutines)->Unit(benchmark::kMicrosecond);

void TemplateOfTwoHundredObjects(benchmark::State& state) {
    World world;
    std::string yaml = "Root:\n  children:\n";
    // 199 children and the root make the 200 objects.
    for (int i = 0; i < 199; ++i)
        yaml += "    child" + std::to_string(i) +
                ": { is: BenchmarkCounter, text: Some text, size: 12.5, color: FFC24B }\n";
    const auto made = Template::Parse("Benchmark.yaml", yaml);
    for (auto _ : state) {
        made->Make()->Destroy();
        state.PauseTiming();
        world.Step(0);
        state.ResumeTiming();
    }
}
BENCHMARK(TemplateOfTwoHundredObjects)->Unit(benchmark::kMicrosecond);

void EventWithHundredSubscribers(benchmark::State& state) {
    // The event gets plain pointers. Growth of the vector moves the unique_ptrs but not the
    // counters, so those pointers stay valid.
    std::vector<std::unique_ptr<BenchmarkCounter>> subscribers;
    Event<> event;
    for (int i = 0; i < 100; ++i) {
        subscribers.push_back(std::make_unique<BenchmarkCounter>());
        event += {subscribers.back().get(), &BenchmarkCounter::Frame};
    }
    for (auto _ : state)
        event();
}
BENCHMARK(EventWithHundredSubscribers)->Unit(benchmark::kNanosecond);

}
}
