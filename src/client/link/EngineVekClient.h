/*
 * Carries operation calls, JSON posts and resource loads to the game server and brings the
 * outcomes back. An operation runs from Send() through Start() and ReadAnswer() to Complete(), and
 * Failed() gives errors the same response form as answers. Blocking work goes to the pool through
 * OnPool(), while the dispatcher carries steps back to the main thread. State falls into three
 * groups: atomics, values behind a mutex, and values that belong to the main thread and have no
 * lock.
 */
#pragma once

#include "base/core/ThreadPool.h"
#include "client/foundation/Service.h"
#include "client/link/HttpTransport.h"
#include "client/link/INetworkService.h"
#include "client/link/LostActions.h"
#include "client/link/ResponseCache.h"
#include "client/link/VekClientEventConnection.h"
#include "client/link/VekClientMainThreadDispatcher.h"
#include "client/link/VekHttpHandler.h"
#include "client/link/WebSocketClient.h"

#include <deque>
#include <exception>
#include <filesystem>

namespace tolvex {

// The connection to the game server. Requests are written, sent, unpacked and read on other threads. Results reach the
// game on the main thread, one step per frame.
class EngineVekClient : public INetworkService, public IServiceBase, public Trackable {
public:
    // Plain values, so a caller can supply its own set; left untouched, it selects Branch::Live
    // and an empty dataFolder.
    struct Options {
        DeploymentSettings deployment;
        tolvex::Branch branch = Branch::Live;
        std::filesystem::path dataFolder;
        std::string clientBranch;
        std::string clientVersion;
        VekHttpHandler::Times times;

        static Options OfThisProgram();
    };

    EngineVekClient() : EngineVekClient(Options::OfThisProgram()) {}
    explicit EngineVekClient(Options options);
    ~EngineVekClient() override;

    void Initialise() override {}
    void GetFeatures(const ClientDeviceInfoRequestV2DTO& deviceInfo,
                     Delegate<const DeviceFeaturesResponseV2&> onSuccess, Delegate<std::optional<int>> onFail) override;
    void Connect() override;
    void Disconnect() override;
    std::int64_t AverageOperationMilliseconds() const override;
    std::int64_t LastOperationMilliseconds() const override;
    // Asks the handler on each call, so the result follows SetServer(); handler must already be
    // set.
    std::string GetActiveUri() const override { return handler->ServerSetup()->ActiveUrl(); }
    // Swaps the handler's whole set-up; options.branch and the cache are not changed here.
    void SetServer(tolvex::Branch branch) override { handler->SetServerSetup(setups->Find(branch)); }
    void DeleteCachedResource(const std::string& name) override { cache.Delete(name); }
    void DeleteCachedResources() override { cache.Clear(); }
    void Post(const std::string& path, std::string json, Delegate<const HttpAnswer&> done) override;

    // The action runs later, so whatever it captures must still be alive then.
    void QueueForegroundTask(std::function<void()> action) { dispatcher.Enqueue(std::move(action)); }

protected:
    void Send(OperationCall call) override;
    void LoadResource(std::string name, std::string url, Decode decode, Decoded done, Progress progress) override;

private:
    // Only declared here, which is enough for the shared_ptr that Fetch() takes.
    struct Download;

    bool RefreshAuthString();
    HttpHeaders StandardHeaders();
    void Start(const std::shared_ptr<OperationCall>& call);
    OperationResponse ReadAnswer(ExtendedOperationCode code, const std::string& path, const HttpAnswer& answer);
    OperationResponse Failed(ExtendedOperationCode operation, std::int16_t code, const std::string& kind,
                             const std::string& detail) const;
    void Complete(const std::shared_ptr<OperationCall>& call, const OperationResponse& response, bool isNews);
    void HandleFailure(const OperationCall& call, const OperationResponse& response);
    // Being static, it works from the parameters alone. The returned function runs later, so it
    // must own what it uses and not refer to parameters.
    static std::function<void()> ChangesOf(const ParameterDictionary& parameters);

    // False for an outdated response: a later exchange ended before it.
    bool ProcessHeaders(const HttpHeaders& headers, std::uint64_t turn);
    void ProcessBan(const OperationResponse& response);
    void ReportExchange(const std::string& path, bool answered, double seconds);
    void HandleReturn(bool resync);
    void HandleEvents(bool arrive, TimeSpan at);
    void CheckEventHeartBeat();
    void PostEventData(const std::string& message);

    void Fetch(const std::shared_ptr<Download>& download, const std::string& version);
    void Keep(const std::string& name, const HttpAnswer& answer);
    void HandlePause(bool paused);
    void HandleFrame();
    void HandleAbsence(TimeSpan time);
    static void WriteLog(std::string message, bool isError);
    // Does nothing when the client is ending.
    void OnPool(std::function<void()> work);

    Options options;
    std::shared_ptr<const VekServerSetupFactory> setups;
    VekClientMainThreadDispatcher dispatcher;
    ResponseCache cache;
    LostActions lostActions;
    // If exchanges 6 and 7 start in that order and 7 ends first, newestTurnHeard is already 7 when
    // 6 arrives, so ProcessHeaders() returns false for 6.
    std::atomic<std::uint64_t> lastTurn{0}; // numbers the exchanges in the order of their start

    std::atomic<int> connectionErrorsCount{0}; // in a row

    // Mutable so that the const duration getters can lock it.
    mutable std::mutex durationsLock;
    // The braces make one element of value 0, not an empty deque, so there is a last value and a
    // non-zero count before the first operation ends.
    std::deque<std::int64_t> timeOperationResponseDurations{0};
    // Guards authString, since a string must not be read while another thread assigns it.
    mutable std::mutex authLock;
    std::string authString;

    // Main thread only.
    std::uint64_t newestTurnHeard = 0;
    bool mayHaveMissedChanges = false;
    std::optional<TimeSpan> withoutEventsSince; // when the event connection was lost; empty after Disconnect()
    bool hasReturned = false;                   // whether the event connection was lost before
    std::optional<DateTime> applicationPauseDateTime;
    DateTime lastFrame = DateTime::UtcNow();

    std::mutex eventLock;
    // Copy the pointer under eventLock and use the copy; it keeps the connection alive if this
    // member is replaced meanwhile.
    std::shared_ptr<VekClientEventConnection> eventConnection;
    std::mutex poolLock;
    std::unique_ptr<ThreadPool> pool;
    // Members are destroyed in reverse order: webSockets, handler, transport, then pool. Pool work
    // that uses the first three must therefore have ended before the destructor's body returns.
    std::unique_ptr<HttpTransport> transport;
    std::unique_ptr<VekHttpHandler> handler;
    std::unique_ptr<WebSocketClient> webSockets;
};

}
