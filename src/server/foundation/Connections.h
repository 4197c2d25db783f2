#pragma once

#include "server/foundation/HttpServer.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

namespace tolvex::server {

// The open event connections by manager. If a device loses its connection for a moment, it gets the events when it
// returns. After longer interruptions, the game reloads its data.
class Connections {
public:
    // Returns the manager of a login; empty if the login is unknown or invalid.
    using Identify = std::function<std::optional<std::int64_t>(const std::string& authdata)>;

    // `now` returns the time in seconds.
    Connections(Identify identify, std::function<std::int32_t()> now)
        : identify(std::move(identify)), now(std::move(now)) {}

    void Open(const std::shared_ptr<EventSocket>& socket);
    void Close(const std::shared_ptr<EventSocket>& socket);
    // Call this after a login has moved to another account.
    void IdentifyAgain();

    // While muted, players get no events. Used for overdue jobs: what they do should have happened long ago.
    void Mute(bool muted) { isMuted = muted; }
    // Lets all games connect again. They then load their data anew, as after a restart.
    void Renew();

    bool Has(std::int64_t manager) const { return !isMuted && sockets.contains(manager); }
    // Whether events for the manager arrive, now or when the connection returns.
    bool Reaches(std::int64_t manager) const;
    // Whether the manager also plays on another device than this one.
    bool HasBeside(std::int64_t manager, const std::string& device) const;
    // Serializes the message once for all recipients. Skips the device `except`, if it isn't empty.
    void Send(std::span<const std::int64_t> managers, int code, ParameterDictionary parameters,
              const std::string& except = {});
    // Sends to one login, or to everybody if it is empty.
    void SendToLogin(const std::string& login, int code, ParameterDictionary parameters);

private:
    static constexpr std::int64_t Nobody = 0;

    // A device whose connection was lost a moment ago.
    struct Lost {
        std::string authdata;
        std::int32_t when = 0;
        std::vector<std::string> messages;
    };
    bool IsRecent(const Lost& lost) const;

    Identify identify;
    std::function<std::int32_t()> now;
    bool isMuted = false;
    std::unordered_multimap<std::int64_t, std::shared_ptr<EventSocket>> sockets;
    std::unordered_multimap<std::int64_t, Lost> interrupted;
};

}
