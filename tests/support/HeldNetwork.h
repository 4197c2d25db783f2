/*
 * Takes the place of the network service and keeps sent operations instead of passing them on. The
 * test calls Start, lets the game send, looks at the latest request with Last and ends it with
 * Fail or Answer, newest first. Resource loads and posts are completed at once, with an empty
 * result.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/link/HttpTransport.h"
#include "client/link/INetworkService.h"

#include <vector>

namespace tolvex {

// A server whose responses are what the test says, and when.
struct HeldNetwork : INetworkService, IServiceBase {
    std::vector<OperationCall> sent;

    static HeldNetwork& Start() {
        Service::RegisterService<INetworkService>().ServiceClass<HeldNetwork>().Register();
        return static_cast<HeldNetwork&>(Service::Get<INetworkService>());
    }

    void Initialise() override {}
    void GetFeatures(const ClientDeviceInfoRequestV2DTO&, Delegate<const DeviceFeaturesResponseV2&>,
                     Delegate<std::optional<int>>) override {}
    void Connect() override {}
    void Disconnect() override {}
    std::int64_t AverageOperationMilliseconds() const override { return 0; }
    std::int64_t LastOperationMilliseconds() const override { return 0; }
    std::string GetActiveUri() const override { return ""; }
    void SetServer(tolvex::Branch) override {}
    void DeleteCachedResource(const std::string&) override {}
    void DeleteCachedResources() override {}
    void LoadResource(std::string, std::string, Decode, Decoded done, Progress) override { done(nullptr, "0"); }
    void Post(const std::string&, std::string, Delegate<const HttpAnswer&> done) override { done({}); }
    void Send(OperationCall call) override { sent.push_back(std::move(call)); }

    // Writes the request out and parses it again, without ending it. Request must be the type that
    // was sent, and there must be a request.
    template<class Request>
    Request Last() const {
        return ServerOperationMapper::Get<Request>(sent.back().writeRequest());
    }
    // These end the latest request.
    void Fail(CustomErrorCode code) {
        const OperationCall call = Take();
        call.onFail(static_cast<std::int16_t>(code));
    }
    void Answer() {
        const OperationCall call = Take();
        call.onSettled();
    }

private:
    // Removes the call before its callback runs, since the callback may send another one, which
    // would then be the last in the list.
    OperationCall Take() {
        OperationCall call = std::move(sent.back());
        sent.pop_back();
        return call;
    }
};

}
