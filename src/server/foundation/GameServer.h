#pragma once

#include "base/core/DateTime.h"
#include "server/foundation/Clock.h"
#include "server/foundation/Connections.h"
#include "server/foundation/Downloads.h"
#include "server/foundation/FolderLock.h"
#include "server/foundation/HttpServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Levers.h"
#include "server/foundation/WantedVersions.h"
#include "server/store/Store.h"
#include "shared/enums/ExtendedOperationCode.h"
#include "shared/protocol/AuthData.h"
#include "shared/protocol/Operation.h"

#include <chrono>

namespace tolvex {

class Json;

}

namespace tolvex::server {

class Player;
class Transaction;

// The manager who sent the request.
struct Asker {
    std::int64_t manager = 0;
    std::string device = {};
    // Called when the request has changed something, to save the response with it.
    std::function<void()> keepAnswer = {};
    // The request costs or counts something each time. Other requests don't make the responses to earlier ones untrue.
    bool isAction = false;
    // The player has pressed the button again after a lost response; not the game, which also repeats its requests.
    bool triesAgain = false;
    // The change survives even a power cut. Other changes of the last half minute may get lost.
    bool isPayment = false;
};

// The local game server. It keeps its state in `dataFolder` and serves files from `shareFolder`.
class GameServer {
public:
    struct Options {
        int port = 0;
        std::filesystem::path dataFolder;
        std::filesystem::path shareFolder;
        std::string address = HttpServer::ThisMachine;
        std::vector<std::string> administrators = {}; // logins with administrator rights
        bool hasLevers = false;                       // for tests; see Levers.h
        // For tests with the same result in each run: the seed of the random numbers, and a file with the time.
        std::optional<std::int32_t> seed = {};
        std::filesystem::path clock = {};
        RepairProgress progress = {};
        std::function<void(int percent)> catchingUp = {}; // with the time that the server was off, if that takes long
    };

    explicit GameServer(const Options& options);

    int Port() const { return network.Port(); }
    // "Ready on https://localhost:40123", followed by what happened to the saved world:
    //   " | new world": there was none
    //   " | restored: 2026-12-23T20:14:59Z": it was missing or damaged, and continues from this earlier time
    //   " | lost: fighters, letters": not all of it could be restored
    //   " | damaged: server.db.damaged-20261223-201500": the new name of the damaged file
    std::string Greeting() const;
    // Throws if the store is damaged: only a restart can put it aside.
    void Run();
    void Stop() { network.Stop(); }

    // The server's time, which stands still during a transaction.
    DateTime Now() const { return clock.Now(); }
    std::int32_t CustomNow() const { return clock.Seconds(); } // in whole seconds since 2000
    std::int64_t Moment() const { return clock.Moment(); }
    Store& GetStore() { return store; }
    Connections& Online() { return connections; }
    const Levers& Pulled() const { return levers; }
    void Pull(const Levers& pulled) { levers = pulled; }
    // The operator's settings.json; an empty object without the file.
    Json Settings() const;

    // Runs `action` in a transaction: sets the time, at most to `limit`, writes the store, and sends the events to
    // other players if it succeeds. Jobs need no `asker`.
    void Transact(std::int32_t limit, const std::function<void(Transaction&)>& action, const Asker& asker = {});

    // The same for a request, whose response `action` returns. A repeated request with the same id gets the same response
    // and changes nothing more. Without an id, it is carried out again.
    // If the player tries again after doing something else, or much later, the first response may no longer be true. The
    // request is then carried out again, but is refused with `AlreadyDone` if it costs something or is not possible.
    std::string AnswerOnce(const std::string& login, const std::string& requestId, std::int32_t limit,
                           const std::function<std::string(Transaction&)>& action, Asker asker = {});

    // Runs all jobs that are due, for at most this long. True if none is left.
    bool CatchUp(std::chrono::seconds longest);
    // Whether it still runs jobs that it missed while it was off or its machine slept. Until then, requests are answered
    // in the past.
    bool IsCatchingUp();

    // Whether logins such as "veteran" start with a career: only where nobody else can join, and in tests.
    bool GivesCareers() const { return options.address == HttpServer::ThisMachine || options.hasLevers; }
    bool IsAdministrator(std::int64_t manager);
    // Whether the login proves the player's identity. A device's ID is itself the secret, but administrators also need
    // that of the server. An e-mail login needs the token that the address's owner received.
    bool IsGenuine(const AuthData& login);
    // Moves the world's time forward after this request. The response is sent when all jobs due by then have run.
    void SkipTime(std::int32_t seconds) { skippedTime += seconds; }

    // This server sends no mail: it writes the newest letters to mail.txt in its data folder.
    void KeepMail(const std::string& letters) const;
    void ForgetMail() const;

private:
    void HandleRequest(const Request& request, const Responder& respond);
    // The error response, or none if the request may use the test functions.
    std::optional<Answer> RefuseToTest(const Request& request) const;
    void PullLevers(const Request& request, const Responder& respond);
    void Respond(Answer answer, const Responder& respond);
    void RespondWhenAllIsDone(Answer answer, const Responder& respond);
    Answer ListJobs();
    Answer Operate(const Request& request, std::optional<int> forcedCode);
    Answer AskPartner(const Request& request);
    OperationResponse CarryOut(Transaction& tx, const AuthData& login, const std::string& client,
                               ExtendedOperationCode code, const ParameterDictionary& parameters);
    std::optional<std::int64_t> FindAccount(const std::string& authdata);

    // Runs before the first request: creates a new world, or runs the jobs that were due while the server was off.
    void StartWorld();
    void Notice(std::int64_t manager);
    void KeepBackup();
    void HandleStoreError(const StoreError& error);
    void RunJobs();
    void NoticeSleep();
    void WakeForNextJob();

    Options options;
    FolderLock lock;
    std::string secret; // for administrators
    Store store;
    Clock clock;
    Jobs jobs;
    Downloads downloads;
    WantedVersions versions;
    Levers levers;
    Connections connections;
    std::vector<std::function<void()>> whenAllIsDone; // responses that wait until no job is due
    std::int32_t wakesAt = 0;
    std::int32_t caughtUpAt = 0; // jobs before this time were missed, and their news are old; 0 if none is left
    std::int32_t lastLook = clock.Coming() - clock.Skipped(); // when the server last looked for jobs that are due
    std::int32_t skippedTime = 0;
    std::unordered_map<std::int64_t, std::int32_t> seen; // the time of each manager's last request
    std::optional<StoreError> damage;
    HttpServer network;
};

}
