#pragma once

#include "base/core/DateTime.h"
#include "server/Downloads.h"
#include "server/HttpServer.h"
#include "server/Levers.h"
#include "server/Store.h"
#include "shared/enums/CustomEventCode.h"
#include "shared/enums/ExtendedOperationCode.h"
#include "shared/protocol/AuthData.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <map>
#include <set>

namespace tolvex::server {

class Player;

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

    DateTime Now() const;
    std::int32_t CustomNow() const; // in whole seconds since 2000
    Store& GetStore() { return store; }
    std::string WorldName() const { return "Local"; }
    // Fills a new account. The login "veteran" begins with a career behind him, all others with their first lessons
    // behind them, unless a file settings.json in the data folder says {"tutorialDone": false}.
    void Begin(Player& player);

    // This server sends no mail: the newest one lies in mail.txt in its data folder.
    void SendMail(const std::string& address, const std::string& text) const;

    // An event for one player, on all his connections, when the request that causes it has succeeded.
    template<Described T>
    void Push(std::int64_t account, CustomEventCode code, const T& record) {
        pushes.push_back({account, code, ServerOperationMapper::ToDictionary(record)});
    }

private:
    struct PendingPush {
        std::int64_t account;
        CustomEventCode code;
        ParameterDictionary parameters;
    };

    void HandleRequest(const Request& request, const Responder& respond);
    void PullLevers(const Request& request, const Responder& respond);
    void Respond(Answer answer, const Responder& respond);
    Answer Operate(const Request& request, std::optional<int> forcedCode);
    OperationResponse CarryOut(const AuthData& login, ExtendedOperationCode code,
                               const ParameterDictionary& parameters);
    void SendPushes();
    void SendEvent(const std::string& login, int code, const ParameterDictionary& parameters);

    Options options;
    Store store;
    Downloads downloads;
    Levers levers;
    std::vector<PendingPush> pushes;
    std::set<std::shared_ptr<EventSocket>> sockets;
    HttpServer network;
};

}
