#pragma once

#include "base/core/Awaited.h"
#include "base/core/DeviceClock.h"
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/link/HttpTransport.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/startup/GameManager.h"
#include "support/Levers.h"
#include "support/LocalServer.h"

#include <chrono>
#include <cmath>
#include <functional>
#include <future>
#include <gtest/gtest.h>
#include <thread>

namespace tolvex {

// A world whose time stands still while it waits for a response. The response therefore always arrives after the same
// number of frames, however busy the machine is.
class PatientWorld : public World {
public:
    bool movesClock = true;

    explicit PatientWorld(std::function<bool()> isPatient) : World(Clock::Device), isPatient(std::move(isPatient)) {}

    void Step(double seconds) {
        if (movesClock) DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
        World::Step(seconds);
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (Awaited::Any() && isPatient() && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    void Run(double seconds) {
        for (int frame = 0; frame < static_cast<int>(std::floor(seconds * 60 + 1e-6)); ++frame)
            Step(1.0 / 60);
    }

private:
    std::function<bool()> isPatient;
};

// A world with its own local server.
struct ServerTest : testing::Test, Trackable {
    LocalServer server;
    std::optional<PatientWorld> world;
    bool standsStillForAnswers = false;
    mutable bool answersLate = false; // the test itself delays responses

    ~ServerTest() override { EndLife(); }

    // Restarts the game; the data on the device is kept.
    void OpenWorld() {
        world.reset();
        world.emplace([this] { return standsStillForAnswers && !answersLate && server.IsRunning(); });
        Application::Get().dataFolder = server.Folder() / (LocalServer::IsOfAnother() ? "other" : "client");
        Application::Get().cacheFolder = Application::Get().dataFolder / "cache";
        std::filesystem::create_directories(Application::Get().cacheFolder);
        DeploymentSettings::Current().UseServer(server.Url(), server.Certificate());
        DeploymentSettings::Current().administratorSecret = server.Secret();
    }

    // Gives up when this many seconds have passed both in real time and in the world, because a busy machine draws few
    // frames per second.
    template<class Condition>
    bool StepUntil(Condition condition, double seconds = 60) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        const double endInWorld = world->GetTime().RealNow() + seconds;
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end && world->GetTime().RealNow() > endInWorld) return false;
            world->Step(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }

    // Moves the server's clock forward, runs all due jobs, and synchronizes the game's clock. `levers` can change the
    // server's behavior during this time.
    void Advance(std::int64_t seconds, const std::string& levers = "") {
        Pull(R"({"pass": )" + std::to_string(seconds) + levers + "}");
        SyncTime();
    }
    void SyncTime() {
        bool synced = false;
        GameManager::Instance().SyncTime({this, [&] { synced = true; }}, {});
        ASSERT_TRUE(StepUntil([&] { return synced; }));
    }

    // Changes the server's behavior; see Levers.h.
    void Pull(const std::string& levers) const {
        answersLate = levers.find("\"delay\"") != std::string::npos || levers.find("\"silent\"") != std::string::npos;
        const HttpAnswer given = PullLevers(server, levers);
        ASSERT_EQ(given.status, 200) << given.error << given.body;
    }
};

}
