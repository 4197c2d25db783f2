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

namespace tolvex::server {

class Player;
class Transaction;

// The local game server: it answers the same messages as the one that players meet, keeps its state in `dataFolder`
// and finds what it serves in `shareFolder`.
class GameServer {
public:
    struct Options {
        int port = 0;
        std::filesystem::path dataFolder;
        std::filesystem::path shareFolder;
    };

    explicit GameServer(const Options& options);

    int Port() const { return network.Port(); }
    void Run() { network.Run(); }
    void Stop() { network.Stop(); }

    // The server's time, which stands still while a piece of work runs.
    DateTime Now() const { return clock.Now(); }
    std::int32_t CustomNow() const { return clock.Seconds(); } // in whole seconds since 2000
    Store& GetStore() { return store; }
    const Connections& Online() const { return connections; }
    std::string WorldName() const { return "Local"; }
    // Fills a new account. The login "veteran" begins with a career behind him, all others with their first lessons
    // behind them, unless a file settings.json in the data folder says {"tutorialDone": false}.
    void Begin(Player& player);

    // Carries out a piece of work with all that belongs to it: the time, which does not pass `limit`, the store's
    // transaction, and the events for others when it has succeeded. `asker` needs none.
    void Work(std::int32_t limit, const std::function<void(Transaction&)>& work,
              const std::optional<std::int64_t>& asker = {});

    // This server sends no mail: the newest one lies in mail.txt in its data folder.
    void SendMail(const std::string& address, const std::string& text) const;

private:
    void HandleRequest(const Request& request, const Responder& respond);
    void PullLevers(const Request& request, const Responder& respond);
    void Respond(Answer answer, const Responder& respond);
    Answer ListJobs();
    Answer Operate(const Request& request, std::optional<int> forcedCode);
    OperationResponse CarryOut(Transaction& work, const AuthData& login, ExtendedOperationCode code,
                               const ParameterDictionary& parameters);
    std::optional<std::int64_t> FindAccount(const std::string& authdata);

    // What happens before anybody asks: a new world is made, and what was due while the server was off is made up.
    void StartWorld();
    void RunJobs();
    void WakeForNextJob();

    Options options;
    Store store;
    Clock clock;
    Jobs jobs;
    Downloads downloads;
    Levers levers;
    Connections connections;
    std::vector<std::function<void()>> whenAllIsDone; // answers to those who wait until nothing is due any more
    std::int32_t wakesAt = 0;
    HttpServer network;
};

}
