/*
 * Times frames of a gym with animated members, first as world steps alone and then with a Display.
 * FillGym works on World::Current(), so both benchmarks make their World before they call it.
 */
#include "base/engine/SceneLoader.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/backend/Display.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// The gym with as many members as the player sees at most.
void FillGym() {
    SceneLoader::Load("Gym_1");
    constexpr std::size_t wanted = 12;
    const char* const moves[] = {"Walk", "Squat", "ShadowBoxing", "Stretching"};
    // Counts the animators that the scene brings and adds only the rest: with 5 present, i runs
    // from 5 to 11. The index also picks the looks, place and move, so i = 5 is a GymMan at x =
    // -5.5 who does squats.
    for (std::size_t i = World::Current().FindComponents<Animator>().size(); i < wanted; ++i) {
        SceneObject* const member = Template::Get(i % 2 ? "Fighters/GymMan" : "Fighters/GymWoman")->Make();
        member->SetPosition({float(i) * 1.1F - 11, 0, -2.5F});
        auto* const animator = member->GetComponent<Animator>();
        animator->SetController(AnimatorController::Get("Animators/Fighter"));
        animator->Play(moves[i % 4]);
    }
}

// What the main thread does without drawing.
void MoveTwelveMembers(benchmark::State& state) {
    World world;
    FillGym();
    for (auto _ : state)
        world.Step(1.0 / 60);
}
BENCHMARK(MoveTwelveMembers)->Unit(benchmark::kMillisecond);

void DrawGymWithTwelveMembers(benchmark::State& state) {
    World world;
    Display display({.width = static_cast<int>(state.range(0)), .height = static_cast<int>(state.range(1))});
    FillGym();
    world.Step(1.0 / 60);
    for (auto _ : state)
        world.Step(1.0 / 60);
}
BENCHMARK(DrawGymWithTwelveMembers)
    ->Args({1280, 720})
    ->Args({1920, 1080})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}
}
