#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/backend/Display.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/views/Splash.h"
#include "support/LocalServer.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <malloc.h>
#include <thread>

namespace tolvex {
namespace {

// The game with its window beside a local server, moved as fast as the clock goes.
struct Game {
    using Clock = std::chrono::steady_clock;

    LocalServer server;
    std::optional<World> world;
    std::optional<Display> display;

    void Start() {
        End();
        world.emplace(World::Clock::Device);
        Application& application = Application::Get();
        application.dataFolder = server.Folder() / "client";
        application.cacheFolder = application.dataFolder / "cache";
        std::filesystem::create_directories(application.cacheFolder);
        DeploymentSettings::Current().UseServer(server.Url(), server.Certificate());
        Preferences::Get().Open(application.dataFolder / "preferences.db");
        Preferences::Get().SetInt("UserAgreement", 1);
        Preferences::Get().SetInt("UserAge", 30);
        CredentialsManager::SetShouldForceLogin(false);
        display.emplace(Window::Options{.width = 1280, .height = 720, .hidden = true});
        SceneLoader::Load("Start");
        RunToHub();
    }
    void End() {
        display.reset();
        world.reset();
    }
    void ForgetDevice() {
        End();
        std::filesystem::remove_all(server.Folder() / "client");
    }

    void RunToHub() {
        const auto isInHub = [] {
            return LoadingManager::Instance().DoneFullLoading() && !Splash::visible() &&
                   ScreensManager::Instance().CurrentScreenTypeIs(VekScreen_Type::Main);
        };
        for (auto last = Clock::now(); !isInHub();) {
            const auto now = Clock::now();
            world->Step(std::chrono::duration<double>(now - last).count());
            last = now;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
};

double MegabytesInUse() {
    malloc_trim(0);
    std::size_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return static_cast<double>(resident) * 4096 / 1e6;
}

void FirstStartToHub(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        state.PauseTiming();
        game.ForgetDevice();
        state.ResumeTiming();
        game.Start();
    }
}
BENCHMARK(FirstStartToHub)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

void NextStartToHub(benchmark::State& state) {
    Game game;
    game.Start();
    for (auto _ : state)
        game.Start();
}
BENCHMARK(NextStartToHub)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

// What a reload leaves behind shows as growth from the first to the eleventh.
void MemoryOfReloads(benchmark::State& state) {
    Game game;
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
