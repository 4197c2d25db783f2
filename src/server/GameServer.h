#pragma once

#include "base/core/DateTime.h"
#include "server/Clock.h"
#include "server/Connections.h"
#include "server/Downloads.h"
#include "server/HttpServer.h"
#include "server/Jobs.h"
#include "server/Levers.h"
#include "server/store/Store.h"
#include "shared/enums/ExtendedOperationCode.h"
#include "shared/protocol/AuthData.h"
#include "shared/protocol/Operation.h"

#include <chrono>

namespace tolvex::server {

class Player;
struct AccountStart;
class Transaction;

// For whom a piece of work is done.
struct Asker {
    std::int64_t manager = 0;
    // Called when his request has changed something, to remember the answer with it.
    std::function<void()> keepAnswer;
};

// The local game server: it answers the same messages as the one that players meet, keeps its state in `dataFolder`
// and finds what it serves in `shareFolder`.
class GameServer {
public:
    struct Options {
        int port = 0;
        std::filesystem::path dataFolder;
        std::filesystem::path shareFolder;
        std::string address = HttpServer::ThisMachine;
        std::vector<std::string> administrators = {}; // the logins of those who may do what players may not
        bool hasLevers = false;                       // for tests; see Levers.h
    };

    explicit GameServer(const Options& options);

    int Port() const { return network.Port(); }
    // "Ready on https://localhost:40123 | new world | damaged: server.db.damaged-20261223-201500", the last two only when
    // the world had to be made, and when a damaged one was put aside. "| restored: 2026-12-23T20:14:59Z" tells up to when a
    // world was restored that was damaged or gone.
    std::string Greeting() const;
    // Throws when the store turns out to be damaged: only a new start can put it aside.
    void Run();
    void Stop() { network.Stop(); }

    // The server's time, which stands still while a piece of work runs.
    DateTime Now() const { return clock.Now(); }
    std::int32_t CustomNow() const { return clock.Seconds(); } // in whole seconds since 2000
    Store& GetStore() { return store; }
    const Connections& Online() const { return connections; }
    const Levers& Pulled() const { return levers; }
    void Pull(const Levers& pulled) { levers = pulled; }
    // What a new account of this player begins with.
    AccountStart StartOf(const Player& player);
    // Fills a new account. The login "veteran" begins with a career behind him, "captain" leads a team besides, and all
    // others begin with an empty gym, unless the settings say that their first lessons are behind them.
    void Begin(Player& player);

    // Carries out a piece of work with all that belongs to it: the time, which does not pass `limit`, the store's
    // transaction, and the events for others when it has succeeded. `asker` needs none.
    void Work(std::int32_t limit, const std::function<void(Transaction&)>& work, const Asker& asker = {});

    // Runs what is due until nothing is left, or for so long. True when nothing is.
    bool CatchUp(std::chrono::seconds longest);

    bool IsAdministrator(std::int64_t manager);
    // Whether the login proves who it says it is. Administrators need the server's secret as well.
    bool IsGenuine(const AuthData& login);
    // The world's time jumps ahead after this piece of work, and who asked hears the answer when all that was due has happened.
    void SkipTime(std::int32_t seconds) { skippedTime += seconds; }

    // This server sends no mail: the newest one lies in mail.txt in its data folder.
    void SendMail(const std::string& address, const std::string& text) const;
    void ForgetMail() const;

private:
    void HandleRequest(const Request& request, const Responder& respond);
    // None when the request may do what is for tests only.
    std::optional<Answer> RefuseToTest(const Request& request) const;
    void PullLevers(const Request& request, const Responder& respond);
    void Respond(Answer answer, const Responder& respond);
    void RespondWhenAllIsDone(Answer answer, const Responder& respond);
    Answer ListJobs();
    Answer Operate(const Request& request, std::optional<int> forcedCode);
    Answer AskPartner(const Request& request);
    OperationResponse CarryOut(Transaction& work, const AuthData& login, ExtendedOperationCode code,
                               const ParameterDictionary& parameters);
    std::optional<std::int64_t> FindAccount(const std::string& authdata);

    // What happens before anybody asks: a new world is made, and what was due while the server was off is made up.
    void StartWorld();
    void Notice(std::int64_t manager);
    void KeepBackup();
    void HandleStoreError(const StoreError& error);
    void RunJobs();
    void WakeForNextJob();

    Options options;
    std::string secret; // of the administrators
    Store store;
    Clock clock;
    Jobs jobs;
    Downloads downloads;
    Levers levers;
    Connections connections;
    std::vector<std::function<void()>> whenAllIsDone; // answers to those who wait until nothing is due any more
    std::int32_t wakesAt = 0;
    std::int32_t skippedTime = 0;
    std::unordered_map<std::int64_t, std::int32_t> seen; // managers and when they last asked for something
    std::optional<StoreError> damage;
    HttpServer network;
};

}
