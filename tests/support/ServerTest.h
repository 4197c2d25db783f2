#pragma once

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/link/HttpTransport.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/startup/GameManager.h"
#include "support/LocalServer.h"

#include <chrono>
#include <future>
#include <gtest/gtest.h>
#include <thread>

namespace tolvex {

// A world beside a local server of the test's own.
struct ServerTest : testing::Test, Trackable {
    LocalServer server;
    std::optional<World> world;

    ~ServerTest() override { EndLife(); }

    // The program ends and starts again; what the device keeps stays.
    void OpenWorld() {
        world.reset();
        world.emplace(World::Clock::Device);
        Application::Get().dataFolder = server.Folder() / (LocalServer::IsOfAnother() ? "other" : "client");
        Application::Get().cacheFolder = Application::Get().dataFolder / "cache";
        std::filesystem::create_directories(Application::Get().cacheFolder);
        DeploymentSettings::Current().UseServer(server.Url(), server.Certificate());
        DeploymentSettings::Current().administratorSecret = server.Secret();
    }

    template<class Condition>
    bool StepUntil(Condition condition, double seconds = 60) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            world->Step(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }

    // The server's clock goes on, all that is due happens, and the game hears what time it is. Other levers can be pulled
    // for what happens meanwhile.
    void Advance(std::int64_t seconds, const std::string& levers = "") {
        Pull(R"({"pass": )" + std::to_string(seconds) + levers + "}");
        bool synced = false;
        GameManager::Instance().SyncTime({this, [&] { synced = true; }}, {});
        ASSERT_TRUE(StepUntil([&] { return synced; }));
    }

    // What the server does from now on; see Levers.h.
    void Pull(const std::string& levers) const {
        HttpTransport transport({.trusted = server.Certificate()});
        std::promise<HttpAnswer> answer;
        transport.Send({.method = "POST",
                        .url = server.Url() + "/levers",
                        .headers = {{"Authdata", server.Secret()}},
                        .body = levers},
                       [&](HttpAnswer given) { answer.set_value(std::move(given)); });
        const HttpAnswer given = answer.get_future().get();
        ASSERT_EQ(given.status, 200) << given.error << given.body;
    }
};

}
