/*
 * Measures the main screen over the gym, idle, while an amount of money changes, and with drawing.
 * Hub starts the services, announces a player, loads the scene and opens the screen. The first two
 * benchmarks call Hub's Frame, which steps and paints; the third has a Display and steps the world
 * only.
 */
#include "base/engine/Application.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/backend/Display.h"
#include "base/ui/BBCodeProcessor.h"
#include "base/ui/UICamera.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Login.h"
#include "support/FullGym.h"
#include "support/Tally.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// The main screen over a gym with training fighters.
struct Hub {
    // Taken from the current World, so each benchmark makes its World before the Hub.
    World& world = World::Current();
    std::vector<ui::UICamera*> cameras;

    Hub() {
        // Services are registered before the player's message is published, so that they can
        // already receive it.
        VekServiceRegistar::RegisterAndRunAllServices();
        VekServiceRegistar::RegisterAndRunNetworkServices();
        UserController::HasUserData();
        UserInfoResponse player;
        player.Id = 7;
        player.ManagerName = "Rosa Keller";
        MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, player));
        SceneLoader::Load("Gym_1");
        ScreensManager::Instance().OpenNewBundleScreenWithoutBackground(Screens::Main);
        // A second of world time and the pending texts are dealt with here, outside the
        // measurement. The cameras are collected last, when the screen is open.
        world.Run(1);
        ui::BBCodeProcessor::ProcessAll();
        cameras = ScreensManager::Instance().uiRoot().GetComponentsInChildren<ui::UICamera>();
    }
    void Frame() {
        world.Step(1.0 / 60);
        for (ui::UICamera* camera : cameras)
            benchmark::DoNotOptimize(&camera->Paint());
    }
};

// The main thread's time for a frame, including the data for the back end but without drawing.
void HubFrame(benchmark::State& state) {
    World world;
    // Without a Display the size of the screen is set by hand, and before the Hub lays out its
    // widgets. DrawHub states its size through the Display instead.
    Application::Get().SetScreen({1920, 1080});
    Hub hub;
    for (auto _ : state)
        hub.Frame();
}
BENCHMARK(HubFrame)->Unit(benchmark::kMicrosecond);

void HubFrameWhileMoneyRuns(benchmark::State& state) {
    World world;
    Application::Get().SetScreen({1920, 1080});
    Hub hub;
    std::int32_t cash = 0;
    for (auto _ : state) {
        // The assignment inside the initializer yields the raised sum: 1000 in the first
        // iteration, 2000 in the second. Thus every frame reports a new amount, and the money
        // shown has to change again.
        UserController::UserEconomy().UpdateCountableItem(
            std::array{CountableItemDTO{.BaseItemId = 1000, .Count = cash += 1000}});
        hub.Frame();
    }
}
BENCHMARK(HubFrameWhileMoneyRuns)->Unit(benchmark::kMicrosecond);

// The same over a full gym, with drawing.
void DrawHub(benchmark::State& state) {
    World world;
    Display display({.width = 1280, .height = 720});
    Hub hub;
    FillGym();
    SetQuality(state.range(0));
    for (int i = 0; i < 310; ++i) // until all resting objects count as static
        world.Step(1.0 / 60);
    // Calls no Paint of its own, unlike Hub's Frame, which would add a second painting to the
    // measured frame.
    MeasureFrames(state, [&world] { world.Step(1.0 / 60); });
}
BENCHMARK(DrawHub)
    ->ArgName("quality")
    ->DenseRange(1, 3)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}
}
