#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"
#include "client/link/FailCallback.h"
#include "shared/enums/Branch.h"
#include "shared/enums/VersionStatus.h"
#include "shared/messages/DeviceFeatures.h"
#include "shared/protocol/Operation.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace tolvex {

struct HttpAnswer;

template<class Response>
using OperationResponseHandler = Delegate<const Response&>;

// The game server. An operation ends in one of two ways: with its response handler and then its success action, or with
// its fail callback. Each runs in its own frame, before the player's state contains the response's changes. Features
// use Ask.h.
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

    // Requests the features that are blocked on the described device. `onFail` gets the HTTP status, or nothing without
    // a response.
    virtual void GetFeatures(const ClientDeviceInfoRequestV2DTO& deviceInfo,
                             Delegate<const DeviceFeaturesResponseV2&> onSuccess,
                             Delegate<std::optional<int>> onFail) = 0;

    virtual void Connect() = 0;
    // Closes the event connection; the next successful operation opens it again.
    virtual void Disconnect() = 0;
    Event<> OnStartConnecting;
    Event<> OnDisconnected;

    // The server's state according to its latest responses. MaintenanceUntil is empty when there is no maintenance.
    std::string MaintenanceMessage;
    std::optional<DateTime> MaintenanceUntil;
    tolvex::VersionStatus VersionStatus{};
    bool IsBanned = false;
    std::optional<DateTime> BannedUntil;

    // Called on the main thread when a request starts; empty while no player is logged in.
    Question<std::string> AuthStringFactory;

    // Durations of the Time operation, which show how fast the connection is.
    virtual std::int64_t AverageOperationMilliseconds() const = 0;
    virtual std::int64_t LastOperationMilliseconds() const = 0;
    // Above this average, screens show a slow connection.
    static constexpr float LongOperationThresholdMilliseconds = 500;

    virtual std::string GetActiveUri() const = 0;
    virtual void SetServer(tolvex::Branch branch) = 0;

    // The newest version of a whole resource: from the server, or the cached copy if the server says that it is
    // current. `decode` runs on a thread of the pool; when it throws, the resource is fetched again, once.
    template<class T>
    struct Loaded {
        std::shared_ptr<T> value; // null after a failure
        std::string version;
    };
    using Progress = std::function<void(std::uint64_t received, std::uint64_t total)>;
    template<class T>
    void LoadVersionedResource(const std::string& name, const std::string& url,
                               std::function<T(const std::string&)> decode, Delegate<Loaded<T>> done,
                               Progress progress = {}) {
        LoadResource(
            name, url,
            [decode = std::move(decode)](const std::string& bytes) -> std::shared_ptr<void> {
                return std::make_shared<T>(decode(bytes));
            },
            [done = std::move(done)](const std::shared_ptr<void>& value, const std::string& version) {
                done({std::static_pointer_cast<T>(value), version});
            },
            std::move(progress));
    }
    std::atomic<float> LoadingStorageProgress{0}; // of the static data, from 0 to 1
    virtual void DeleteCachedResource(const std::string& name) = 0;
    virtual void DeleteCachedResources() = 0;

    // Sends JSON to a path that is no operation; `done` is called on the main thread.
    virtual void Post(const std::string& path, std::string json, Delegate<const HttpAnswer&> done) = 0;

protected:
    using Decode = std::function<std::shared_ptr<void>(const std::string&)>;
    using Decoded = std::function<void(const std::shared_ptr<void>&, const std::string& version)>;
    // `done` is called on the main thread, with null after a failure.
    virtual void LoadResource(std::string name, std::string url, Decode decode, Decoded done, Progress progress) = 0;

    struct OperationCall {
        ExtendedOperationCode code;
        std::function<ParameterDictionary()> writeRequest; // on a thread of the pool
        // Reads the response on a thread of the pool, and returns the call of its handler for the main thread.
        std::function<std::function<void()>(const ParameterDictionary&)> readResponse;
        FailCallback onFail;
        Delegate<> onSuccess;
        Delegate<> onSettled;    // after the changes of a successful response were applied
        std::int64_t userId = 0; // the player when it was sent
        std::uint64_t turn = 0;  // the response with the higher turn is newer
    };
    virtual void Send(OperationCall call) = 0;
};

}
