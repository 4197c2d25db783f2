#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/FrameLoop.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/LocalGameServer.h"
#include "client/startup/views/Splash.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <fstream>
#include <malloc.h>

namespace tolvex {
namespace {

bool IsInHub() {
    return LoadingManager::Instance().DoneFullLoading() && !Splash::visible() &&
           ScreensManager::Instance().CurrentScreenTypeIs(VekScreen_Type::Main);
}

// The game as a player starts it: with its window, its local server and the pace of its frames.
struct Game {
    TempFolder folder;
    std::optional<World> world;
    std::optional<LocalGameServer> server;
    std::optional<Display> display;
    std::optional<FrameLoop> loop;

    ~Game() { End(); }

    void Start() {
        End();
        world.emplace(World::Clock::Device);
        Application& application = Application::Get();
        application.dataFolder = folder / "client";
        application.cacheFolder = application.dataFolder / "cache";
        std::filesystem::create_directories(application.cacheFolder);
        Preferences::Get().Open(application.dataFolder / "preferences.db");
        server.emplace(folder / "server");
        display.emplace(Window::Options{.width = 1280, .height = 720});
        Preferences::Get().SetInt("UserAgreement", 1);
        Preferences::Get().SetInt("UserAge", 30);
        CredentialsManager::SetShouldForceLogin(false);
        SceneLoader::Load("Start");
        loop.emplace(*display);
        RunToHub();
    }
    void End() {
        loop.reset();
        display.reset();
        server.reset();
        world.reset();
    }
    void ForgetEverything() {
        End();
        std::filesystem::remove_all(folder / "client");
        std::filesystem::remove_all(folder / "server");
    }

    // Until he sees it.
    void RunToHub() {
        for (bool isSeen = false; !isSeen;) {
            isSeen = IsInHub();
            server->KeepRunning();
            loop->Step();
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
        game.ForgetEverything();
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
