#pragma once

#include "server/HttpServer.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <unordered_map>

namespace tolvex::server {

// The open event connections by manager.
class Connections {
public:
    // Returns the manager of a login; empty if the login is unknown or invalid.
    using Identify = std::function<std::optional<std::int64_t>(const std::string& authdata)>;

    explicit Connections(Identify identify) : identify(std::move(identify)) {}

    void Open(const std::shared_ptr<EventSocket>& socket);
    void Close(const std::shared_ptr<EventSocket>& socket);
    // Call this after a login has moved to another account.
    void IdentifyAgain();

    bool Has(std::int64_t manager) const { return sockets.contains(manager); }
    // Whether the manager also plays on another device than this one.
    bool HasBeside(std::int64_t manager, const std::string& device) const;
    // Serializes the message once for all recipients. Skips the device `except`, if it isn't empty.
    void Send(std::span<const std::int64_t> managers, int code, ParameterDictionary parameters,
              const std::string& except = {}) const;
    // Sends to one login, or to everybody if it is empty.
    void SendToLogin(const std::string& login, int code, ParameterDictionary parameters) const;

private:
    static constexpr std::int64_t Nobody = 0;

    Identify identify;
    std::unordered_multimap<std::int64_t, std::shared_ptr<EventSocket>> sockets;
};

}
