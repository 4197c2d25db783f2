#pragma once

#include "base/core/Files.h"
#include "base/engine/World.h"
#include "client/foundation/Service.h"
#include "client/link/EngineVekClient.h"
#include "client/player/UserController.h"
#include "client/player/UserOperations.h"
#include "shared/data/Storage.h"
#include "support/LocalServer.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

namespace tolvex {

// The game without a window, linked to a server of its own. `Login` makes a name the player: "veteran" has a career
// behind him, any other name begins anew.
struct GameClient : Trackable {
    GameClient() {
        Storage::LoadStorageData(Files::Read(BUILD_FOLDER "/share/data/storage.blob").value(), 1);
        server = &localServer;
        Service::Register({.serviceInterface = &typeid(INetworkService),
                           .serviceClass = ServiceFactory::For<INetworkService, Link>()});
        Network().AuthStringFactory = {this, [this] { return "0|device|" + login + "|token|||"; }};
    }

    void Login(const std::string& name) {
        login = name;
        RefreshUserInfo();
    }
    void RefreshUserInfo() {
        bool updated = false;
        const Delegate<UserData&> hear(this, [&](UserData&) { updated = true; });
        UserController::OnUserUpdated() += hear;
        UserOperations::RefreshUserInfo(false);
        ASSERT_TRUE(StepUntil([&] { return updated; }));
        UserController::OnUserUpdated() -= hear;
        ApplyChanges();
    }

    template<class Condition>
    bool StepUntil(Condition condition, double seconds = 60) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            world.Step(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }
    // What an answer changes comes some frames after it.
    void ApplyChanges() {
        for (int frame = 0; frame < 5; ++frame)
            world.Step(1.0 / 60);
    }
    void Pull(const std::string& levers) {
        bool done = false;
        Network().SendPlain({.method = "POST", .uri = "levers", .body = levers}, {this, [&](const HttpAnswer& answer) {
                                                                                      EXPECT_EQ(answer.status, 200)
                                                                                          << answer.body;
                                                                                      done = true;
                                                                                  }});
        ASSERT_TRUE(StepUntil([&] { return done; }));
    }

    EngineVekClient& Network() { return dynamic_cast<EngineVekClient&>(Service::Get<INetworkService>()); }

    LocalServer localServer;
    World world{World::Clock::Device};
    std::string login;

private:
    static inline LocalServer* server = nullptr;

    struct Link : EngineVekClient, IServiceBase {
        Link() : EngineVekClient(Settings()) {}
        void Initialise() override {}

        static Options Settings() {
            Options options;
            options.deployment.localHost = server->Url();
            options.deployment.trustFile = server->Certificate();
            options.branch = Branch::LocalHost;
            options.dataFolder = server->Folder() / "client";
            return options;
        }
    };
};

}
