/*
 * Starts and stops a whole game for benchmarks, and measures the memory of the process. Start
 * builds the world, the local server, the display and the frame loop in this order, then runs
 * frames until the main screen is visible. End takes them down in reverse. The folder outlives
 * both, so a second Start finds the data of the first unless ForgetEverything is called between
 * them.
 */
#pragma once

#include "base/core/Memory.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/FrameLoop.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/LocalGameServer.h"
#include "client/startup/QuickStart.h"
#include "client/startup/views/Splash.h"
#include "support/TempFolder.h"

#include <fstream>
#include <malloc.h>

namespace tolvex {

// Finished loading is not enough, because the splash can still cover the screen or another screen
// can be current.
inline bool IsInHub() {
    return LoadingManager::Instance().DoneFullLoading() && !Splash::visible() &&
           ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main);
}

// The game as players start it: with a window, a local server and the normal frame rate.
struct StartedGame {
    // Declared first and therefore destroyed last, after the destructor has ended everything that
    // uses its files.
    TempFolder folder;
    std::string login; // empty: a new player; "veteran" has a career
    std::optional<World> world;
    std::optional<LocalGameServer> server;
    std::optional<Display> display;
    std::optional<FrameLoop> loop;

    ~StartedGame() { End(); }

    void Start() {
        // Lets Start also restart a running game.
        End();
        Memory::ReturnLargeBlocks();
        world.emplace(World::Clock::Device);
        Application& application = Application::Get();
        application.dataFolder = folder / "client";
        application.cacheFolder = application.dataFolder / "cache";
        // This creates the data folder too, as the parent of the cache folder, before the
        // preferences database is opened in it.
        std::filesystem::create_directories(application.cacheFolder);
        Preferences::Get().Open(application.dataFolder / "preferences.db");
        server.emplace(folder / "server");
        display.emplace(Window::Options{.width = 1280, .height = 720});
        Preferences::Get().SetInt("UserAgreement", 1);
        Preferences::Get().SetInt("UserAge", 30);
        CredentialsManager::SetShouldForceLogin(false);
        if (!login.empty()) QuickStart::LogInAs(login);
        SceneLoader::Load("Start");
        loop.emplace(*display);
        RunToHub();
    }
    // The frame loop is built from the display, so it has to go first. Resetting an empty optional
    // does nothing, so End may be called before Start or twice.
    void End() {
        loop.reset();
        display.reset();
        server.reset();
        world.reset();
    }
    // The game is ended before its folders are deleted. The login stays set, so the next Start
    // uses it again.
    void ForgetEverything() {
        End();
        std::filesystem::remove_all(folder / "client");
        std::filesystem::remove_all(folder / "server");
    }

    // Runs until the player sees the main screen.
    void RunToHub() {
        for (bool isSeen = false; !isSeen;) {
            // Checked before the step, so one more frame runs after the main screen is first
            // found.
            isSeen = IsInHub();
            server->KeepRunning();
            loop->Step();
        }
    }
};

// Includes free memory that the allocator keeps.
inline double MegabytesResident() {
    // The first two numbers in statm are the total and the resident size in pages. With pages of
    // 4,096 bytes, 25,000 resident pages give 102.4 megabytes.
    std::size_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return static_cast<double>(resident) * 4096 / 1e6;
}

// Returns free heap memory to the system first, so that it is not counted.
inline double MegabytesInUse() {
    malloc_trim(0);
    return MegabytesResident();
}

}
