#include "client/arena/Screens.h"
#include "client/campaign/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/RosterScreens.h"
#include "client/gym/Gym.h"
#include "client/hub/views/MainScreen.h"
#include "client/shop/Screens.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "support/StartedGame.h"
#include "support/Tally.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

namespace tolvex {
namespace {

constexpr double SecondsOnAScreen = 1.5;

double Milliseconds(std::chrono::steady_clock::time_point since) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - since).count();
}

// In milliseconds. `work` is the main thread's CPU time, which other programs hardly affect.
struct Frame {
    double duration = 0;
    double work = 0;
};

// A veteran who repeatedly opens a screen from the hub and returns.
struct Visitor {
    StartedGame game;

    Visitor() {
        game.login = "veteran";
        game.Start();
        SpecialOffersController::SetOffersWanted(false);
        Longest([] {});
        ReturnToHub(); // the day's news may have opened over it
    }

    // The longest frame until the screen stops changing.
    Frame Longest(const std::function<void()>& open) {
        const auto begin = std::chrono::steady_clock::now();
        Frame longest;
        for (bool isOpen = false; Milliseconds(begin) < SecondsOnAScreen * 1000; isOpen = true) {
            const double work = MainThreadMilliseconds();
            const auto frame = std::chrono::steady_clock::now();
            if (!isOpen) open();
            game.server->KeepRunning();
            game.loop->Step();
            longest = {std::max(longest.duration, Milliseconds(frame)),
                       std::max(longest.work, MainThreadMilliseconds() - work)};
        }
        return longest;
    }
    void ReturnToHub() {
        // The presentation of the champions may open over the hub while the machine is busy.
        do
            Longest([] { ScreensManager::Instance().OpenMainScreen(); });
        while (!IsInHub());
    }
    Frame Visit(const std::string& name) {
        ScreensManager& screens = ScreensManager::Instance();
        if (name == "city") {
            const auto toggle = [&] { dynamic_cast<MainScreen*>(screens.CurrentScreen())->ToggleCityMapView(); };
            const Frame longest = Longest(toggle);
            ReturnToHub(); // the first visit presents the champions
            Longest(toggle);
            return longest;
        }
        const Frame longest = Longest([&] {
            if (name == "fighter")
                NavigationBundlesHelper::OpenFighterInfoBundleScreens(Gym::Current()->OwnedFighters().front());
            else if (name == "roster")
                screens.Open(Screens::Roster_Index);
            else if (name == "campaign")
                screens.Open(Screens::Fight_Campaign_Index);
            else if (name == "shop")
                screens.Open(Screens::Shop_Bank);
            else
                screens.Open(Screens::Fight_ArenaFightMode_ArenaLandingScreen);
        });
        ReturnToHub();
        return longest;
    }
};

constexpr std::array screens{"fighter", "roster", "campaign", "shop", "arena", "city"};

// The longest frame of the first and the second visit.
void OpenScreen(benchmark::State& state) {
    Visitor visitor;
    const std::string name = screens.at(static_cast<std::size_t>(state.range(0)));
    state.SetLabel(name);
    for (auto _ : state) {
        for (const char* visit : {"first", "second"}) {
            const Frame longest = visitor.Visit(name);
            state.counters[visit] = longest.duration;
            state.counters[visit + std::string("Work")] = longest.work;
        }
    }
}
BENCHMARK(OpenScreen)->DenseRange(0, screens.size() - 1)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

// Memory use after long play, not only after the start.
void MemoryOfSevenRounds(benchmark::State& state) {
    Visitor visitor;
    state.counters["MBstart"] = MegabytesResident();
    for (auto _ : state)
        for (const char* name : screens)
            visitor.Visit(name);
    state.counters["MB"] = MegabytesResident();
    state.counters["MBinUse"] = MegabytesInUse();
}
BENCHMARK(MemoryOfSevenRounds)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(7);

}
}
