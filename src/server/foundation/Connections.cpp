/*
 * Delivers events to the devices of each manager and bridges short interruptions. Open files a
 * socket under its manager, and Close turns it into a Lost entry that collects messages while it
 * is recent. If the same login returns in time, Open sends it what was collected; otherwise it
 * tells the game that the server was offline.
 */
#include "server/foundation/Connections.h"

#include "shared/enums/CustomEventCode.h"
#include "shared/protocol/AuthData.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <algorithm>
#include <utility>

namespace tolvex::server {

namespace {

std::string Write(int code, ParameterDictionary parameters) {
    const auto bytes =
        WireBinaryByteProtocolV16::Serialize(EventData{static_cast<std::uint8_t>(code), std::move(parameters)});
    return {bytes.begin(), bytes.end()};
}

bool IsOn(const std::string& authdata, const std::string& device) {
    return AuthData::Parse(authdata).DeviceId == device;
}

}

// Exactly 15 seconds still count. Older entries may remain in the map until the next Open, so
// whoever reads it must check this.
bool Connections::IsRecent(const Lost& lost) const {
    constexpr std::int32_t longest = 15; // a bit longer than the time after which the game reloads its data
    return now() - lost.when <= longest;
}

bool Connections::Reaches(std::int64_t manager) const {
    const auto [first, last] = interrupted.equal_range(manager);
    return !isMuted && (sockets.contains(manager) ||
                        std::any_of(first, last, [this](const auto& entry) { return IsRecent(entry.second); }));
}

void Connections::Open(const std::shared_ptr<EventSocket>& socket) {
    const std::int64_t manager = identify(socket->authdata).value_or(Nobody);
    sockets.emplace(manager, socket);
    bool isKnown = false;
    // Entries of other logins only go when they are too old. Those of this login go in any case,
    // but their messages are sent only if they are recent and the login still belongs to the same
    // manager.
    std::erase_if(interrupted, [&](const auto& entry) {
        const Lost& lost = entry.second;
        if (lost.authdata != socket->authdata) return !IsRecent(lost);
        if (entry.first == manager && IsRecent(lost)) {
            isKnown = true;
            for (const std::string& message : lost.messages)
                socket->Send(message);
        }
        return true;
    });
    // After a restart, the server doesn't know what the device has missed.
    if (!isKnown) socket->Send(Write(static_cast<int>(CustomEventCode::GameServerOffline), {}));
}

// Searches by socket and not by manager, because IdentifyAgain may have filed it under another
// one. After Renew, the socket isn't found and leaves no Lost entry.
void Connections::Close(const std::shared_ptr<EventSocket>& socket) {
    const auto closed = std::ranges::find(sockets, socket, [](const auto& entry) { return entry.second; });
    if (closed == sockets.end()) return;
    const std::int64_t manager = closed->first;
    sockets.erase(closed);
    const auto isSame = [&](const auto& entry) { return entry.second->authdata == socket->authdata; };
    // The device may have connected again before its old socket closes. It then misses nothing.
    if (manager != Nobody && std::ranges::none_of(sockets, isSame))
        interrupted.emplace(manager, Lost{.authdata = socket->authdata, .when = now()});
}

void Connections::Renew() {
    interrupted.clear();
    // The map is emptied before the sockets close, so a Close that follows finds nothing to keep.
    for (const auto& [manager, socket] : std::exchange(sockets, {}))
        socket->Close();
}

void Connections::IdentifyAgain() {
    // The manager is the key of the map, so every socket must be filed anew. Lost entries keep
    // their old manager, and Open then drops their messages.
    for (const auto& [manager, socket] : std::exchange(sockets, {}))
        sockets.emplace(identify(socket->authdata).value_or(Nobody), socket);
}

// A device that was lost a moment ago still counts as playing. Muting makes no difference here.
bool Connections::HasBeside(std::int64_t manager, const std::string& device) const {
    const auto [first, last] = sockets.equal_range(manager);
    const auto [firstLost, lastLost] = interrupted.equal_range(manager);
    return std::any_of(first, last, [&](const auto& entry) { return !IsOn(entry.second->authdata, device); }) ||
           std::any_of(firstLost, lastLost, [&](const auto& entry) {
               return IsRecent(entry.second) && !IsOn(entry.second.authdata, device);
           });
}

void Connections::Send(std::span<const std::int64_t> managers, int code, ParameterDictionary parameters,
                       const std::string& except) {
    std::string message;
    const auto isMeant = [&](const std::string& authdata) { return except.empty() || !IsOn(authdata, except); };
    for (const std::int64_t manager : managers) {
        if (manager == Nobody || !Reaches(manager)) continue;
        // Written only when the first reachable manager is found, and only once, because the
        // parameters are moved away.
        if (message.empty()) message = Write(code, std::move(parameters));
        const auto [first, last] = sockets.equal_range(manager);
        for (auto entry = first; entry != last; ++entry)
            if (isMeant(entry->second->authdata)) entry->second->Send(message);
        const auto [firstLost, lastLost] = interrupted.equal_range(manager);
        // Recently lost devices get the message later, from Open.
        for (auto entry = firstLost; entry != lastLost; ++entry)
            if (isMeant(entry->second.authdata) && IsRecent(entry->second)) entry->second.messages.push_back(message);
    }
}

// Compares the login and not the manager, so sockets without a known manager are reached too.
void Connections::SendToLogin(const std::string& login, int code, ParameterDictionary parameters) {
    if (isMuted) return;
    const std::string message = Write(code, std::move(parameters));
    const auto isMeant = [&](const std::string& authdata) {
        return login.empty() || AuthData::Parse(authdata).LoginId == login;
    };
    for (const auto& [manager, socket] : sockets)
        if (isMeant(socket->authdata)) socket->Send(message);
    for (auto& [manager, lost] : interrupted)
        if (isMeant(lost.authdata) && IsRecent(lost)) lost.messages.push_back(message);
}

}
