#include "server/Connections.h"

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

bool IsOn(const EventSocket& socket, const std::string& device) {
    return AuthData::Parse(socket.authdata).DeviceId == device;
}

}

void Connections::Open(const std::shared_ptr<EventSocket>& socket) {
    sockets.emplace(identify(socket->authdata).value_or(Nobody), socket);
}

void Connections::Close(const std::shared_ptr<EventSocket>& socket) {
    std::erase_if(sockets, [&](const auto& entry) { return entry.second == socket; });
}

void Connections::IdentifyAgain() {
    for (const auto& [manager, socket] : std::exchange(sockets, {}))
        Open(socket);
}

bool Connections::HasBeside(std::int64_t manager, const std::string& device) const {
    const auto [first, last] = sockets.equal_range(manager);
    return std::any_of(first, last, [&](const auto& entry) { return !IsOn(*entry.second, device); });
}

void Connections::Send(std::span<const std::int64_t> managers, int code, ParameterDictionary parameters,
                       const std::string& except) const {
    std::string message;
    for (const std::int64_t manager : managers) {
        const auto [first, last] = sockets.equal_range(manager);
        if (manager == Nobody || first == last) continue;
        if (message.empty()) message = Write(code, std::move(parameters));
        for (auto entry = first; entry != last; ++entry)
            if (except.empty() || !IsOn(*entry->second, except)) entry->second->Send(message);
    }
}

void Connections::SendToLogin(const std::string& login, int code, ParameterDictionary parameters) const {
    const std::string message = Write(code, std::move(parameters));
    for (const auto& [manager, socket] : sockets)
        if (login.empty() || AuthData::Parse(socket->authdata).LoginId == login) socket->Send(message);
}

}
