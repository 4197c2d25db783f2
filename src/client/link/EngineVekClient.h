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
    struct Options {
        DeploymentSettings deployment;
        tolvex::Branch branch = Branch::Live;
        std::filesystem::path dataFolder;
        std::string clientBranch;
        std::string clientVersion;
        VekHttpHandler::Times times;

        static Options OfThisProgram();
    };
    // Above this average, screens show a slow connection.
    static constexpr float LongOperationThresholdMilliseconds = 500;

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
    float LoadingStorageProgress() const override { return loadingStorageProgress; }
    std::string GetActiveUri() const override { return handler->ServerSetup()->ActiveUrl(); }
    // The server of the developer settings, or else of this build.
    static tolvex::Branch ChosenServer();
    void SetServer(tolvex::Branch branch) { handler->SetServerSetup(setups->Find(branch)); }

    // Called on the main thread when a request starts; empty while no player is logged in.
    Question<std::string> AuthStringFactory;

    // The newest version of a whole resource: from the server, or the cached copy if the server says that it is
    // current. `decode` runs on a thread of the pool; when it throws, the resource is fetched again, once.
    template<class T>
    struct Loaded {
        std::shared_ptr<T> value; // null after a failure
        std::string version;
    };
    template<class T>
    void LoadVersionedResource(const std::string& name, const std::string& url,
                               std::function<T(const std::string&)> decode, Delegate<Loaded<T>> done,
                               std::function<void(std::uint64_t, std::uint64_t)> progress = {}) {
        LoadResource(
            name, url,
            [decode = std::move(decode)](const std::string& bytes) -> std::shared_ptr<void> {
                return std::make_shared<T>(decode(bytes));
            },
            [this, done = std::move(done)](const std::shared_ptr<void>& value, std::string version) {
                QueueForegroundTask([=] { done({std::static_pointer_cast<T>(value), version}); });
            },
            std::move(progress));
    }
    void SetLoadingStorageProgress(float progress) { loadingStorageProgress = progress; }
    ResponseCache& Cache() { return cache; }

    // Sends one plain request to the server; `done` is called on the main thread.
    void SendPlain(VekHttpHandler::Exchange exchange, Delegate<const HttpAnswer&> done);

    void QueueForegroundTask(std::function<void()> action) { dispatcher.Enqueue(std::move(action)); }

protected:
    void Send(OperationCall call) override;

private:
    using Decode = std::function<std::shared_ptr<void>(const std::string&)>;
    using Decoded = std::function<void(const std::shared_ptr<void>&, std::string version)>;
    struct Download;

    bool RefreshAuthString();
    HttpHeaders StandardHeaders();
    void Start(const std::shared_ptr<OperationCall>& call);
    OperationResponse ReadAnswer(ExtendedOperationCode code, const std::string& path, const HttpAnswer& answer);
    OperationResponse Failed(ExtendedOperationCode operation, std::int16_t code, const std::string& kind,
                             const std::string& detail) const;
    void Complete(const std::shared_ptr<OperationCall>& call, const OperationResponse& response, bool isNews);
    void HandleFailure(const OperationCall& call, const OperationResponse& response);
    static std::function<void()> ChangesOf(const ParameterDictionary& parameters);

    // False for an outdated response: a later exchange ended before it.
    bool ProcessHeaders(const HttpHeaders& headers, std::uint64_t turn);
    void ProcessBan(const OperationResponse& response);
    void ReportExchange(const std::string& path, bool answered, double seconds);
    void HandleReturn(bool resync);
    void HandleEvents(bool arrive, TimeSpan at);
    void CheckEventHeartBeat();
    void PostEventData(const std::string& message);

    void LoadResource(std::string name, std::string url, Decode decode, Decoded done,
                      std::function<void(std::uint64_t, std::uint64_t)> progress);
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
    std::atomic<float> loadingStorageProgress{0};
    std::atomic<std::uint64_t> lastTurn{0}; // numbers the exchanges in the order of their start

    std::atomic<int> connectionErrorsCount{0}; // in a row

    mutable std::mutex durationsLock;
    std::deque<std::int64_t> timeOperationResponseDurations{0};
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
    std::shared_ptr<VekClientEventConnection> eventConnection;
    std::mutex poolLock;
    std::unique_ptr<ThreadPool> pool;
    std::unique_ptr<HttpTransport> transport;
    std::unique_ptr<VekHttpHandler> handler;
    std::unique_ptr<WebSocketClient> webSockets;
};

}
