#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"
#include "shared/enums/VersionStatus.h"
#include "shared/messages/DeviceFeatures.h"
#include "shared/protocol/Operation.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace tolvex {

// Hears a server's or the client's own error code (CustomErrorCode).
using FailCallback = Delegate<std::int16_t>;
template<class Response>
using OperationResponseHandler = Delegate<const Response&>;

// The game server. An operation ends in exactly one of two ways: its response handler and then its success action, or
// its fail callback; each in a frame of its own, and before the player's state holds what the answer changed. Features ask
// through Ask.h.
class INetworkService {
public:
    virtual ~INetworkService() = default;

    //   network.SendOperationRequest(Operations::StartTrainingOp, request, {this, &X::HandleStarted}, {this, &X::HandleFail});
    template<class Request, class Response>
    void SendOperationRequest(const Operation<Request, Response>& operation, std::type_identity_t<Request> request,
                              OperationResponseHandler<std::type_identity_t<Response>> onResponse = {},
                              FailCallback onFail = {}, Delegate<> onSuccess = {}, Delegate<> onSettled = {}) {
        auto kept = std::make_shared<Request>(std::move(request));
        Send({.code = operation.Code(),
              .writeRequest = [kept] { return ServerOperationMapper::ToDictionary(*kept); },
              .readResponse = [onResponse](const ParameterDictionary& parameters) -> std::function<void()> {
                  if (!onResponse) return {};
                  auto response = std::make_shared<Response>(ServerOperationMapper::Get<Response>(parameters));
                  return [onResponse, response] { onResponse(*response); };
              },
              .onFail = std::move(onFail),
              .onSuccess = std::move(onSuccess),
              .onSettled = std::move(onSettled)});
    }

    // Which features the device that is described may not use. `onFail` hears the HTTP status; nothing when no answer came.
    virtual void GetFeatures(const ClientDeviceInfoRequestV2DTO& deviceInfo,
                             Delegate<const DeviceFeaturesResponseV2&> onSuccess,
                             Delegate<std::optional<int>> onFail) = 0;

    virtual void Connect() = 0;
    // Ends the event connection; the next operation that succeeds opens it again.
    virtual void Disconnect() = 0;
    Event<> OnStartConnecting;
    Event<> OnDisconnected;

    // What the server said about itself with its latest answers. No maintenance is an empty time.
    std::string MaintenanceMessage;
    std::optional<DateTime> MaintenanceUntil;
    tolvex::VersionStatus VersionStatus{};
    bool IsBanned = false;
    std::optional<DateTime> BannedUntil;

    // Of the time operation, which tells how quick the connection is.
    virtual std::int64_t AverageOperationMilliseconds() const = 0;
    virtual std::int64_t LastOperationMilliseconds() const = 0;
    virtual float LoadingStorageProgress() const = 0;
    virtual std::string GetActiveUri() const = 0;

protected:
    struct OperationCall {
        ExtendedOperationCode code;
        std::function<ParameterDictionary()> writeRequest;                             // on a thread of the pool
        std::function<std::function<void()>(const ParameterDictionary&)> readResponse; // gives the call of the handler
        FailCallback onFail;
        Delegate<> onSuccess;
        Delegate<> onSettled;    // after the changes that came with a success were applied
        std::int64_t userId = 0; // who was the player when it was sent
        std::uint64_t turn = 0;  // the later, the more its answer knows
    };
    virtual void Send(OperationCall call) = 0;
};

}
