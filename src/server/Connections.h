#pragma once

#include "server/HttpServer.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <unordered_map>

namespace tolvex::server {

// The open event connections, by the manager at their other end.
class Connections {
public:
    // Tells who signed in so; nothing as long as nobody has that login, or when it is none that can be trusted.
    using Identify = std::function<std::optional<std::int64_t>(const std::string& authdata)>;

    explicit Connections(Identify identify) : identify(std::move(identify)) {}

    void Open(const std::shared_ptr<EventSocket>& socket);
    void Close(const std::shared_ptr<EventSocket>& socket);
    // After a login has got another owner.
    void IdentifyAgain();

    bool Has(std::int64_t manager) const { return sockets.contains(manager); }
    // The message is written once for all of them.
    void Send(std::span<const std::int64_t> managers, int code, ParameterDictionary parameters) const;
    // To a login, or to everybody when it is empty.
    void SendToLogin(const std::string& login, int code, ParameterDictionary parameters) const;

private:
    static constexpr std::int64_t Nobody = 0;

    Identify identify;
    std::unordered_multimap<std::int64_t, std::shared_ptr<EventSocket>> sockets;
};

}
