#pragma once

#include "base/core/Files.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/Service.h"
#include "client/link/EngineVekClient.h"
#include "client/player/UserController.h"
#include "client/player/UserOperations.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/Folders.h"
#include "support/ServedWorld.h"

namespace tolvex {

// A game with its static data and a player. The login "veteran" has an advanced account, all others start new.
struct GameClient : ServedWorld {
    std::string login;

    GameClient() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        Service::Get<INetworkService>().AuthStringFactory = {this,
                                                             [this] { return "0|device|" + login + "|token|||"; }};
    }

    void Login(const std::string& name) {
        login = name;
        RefreshUserInfo();
    }
    // Other updates can arrive at any time, so this waits for the response to its own request.
    void RefreshUserInfo() {
        const auto updated = std::make_shared<bool>(false); // a late response finds it after a failure
        Service::Get<INetworkService>().SendOperationRequest(
            Operations::UserInfoOp, UserOperations::GetUserRequest(false),
            {this,
             [this, updated](const UserInfoResponse& response) {
                 MessageHub::Instance().Publish(UserInformationReceivedGM(this, response));
                 *updated = true;
             }},
            {this, [](std::int16_t code) { ADD_FAILURE() << code; }});
        ASSERT_TRUE(StepUntil([&] { return *updated; }));
        ApplyChanges();
    }

    // Returns the response after all its changes were applied.
    template<class Request, class Response>
    Response Ask(const Operation<Request, Response>& operation, std::type_identity_t<Request> request = {}) {
        const auto answer = std::make_shared<std::optional<Response>>();
        Service::Get<INetworkService>().SendOperationRequest(
            operation, request, {this, [answer](const Response& response) { *answer = response; }},
            {this, [&operation, answer](std::int16_t code) {
                 ADD_FAILURE() << operation.CodeName() << ": " << code;
                 answer->emplace();
             }});
        EXPECT_TRUE(StepUntil([&] { return answer->has_value(); }));
        ApplyChanges();
        return answer->value_or(Response());
    }
    // Changes are applied some frames after their response.
    void ApplyChanges() {
        const auto applied = std::make_shared<bool>(false);
        dynamic_cast<EngineVekClient&>(Service::Get<INetworkService>()).QueueForegroundTask([applied] {
            *applied = true;
        });
        ASSERT_TRUE(StepUntil([&] { return *applied; }));
    }
};

}
