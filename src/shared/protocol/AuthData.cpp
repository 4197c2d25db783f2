#include "shared/protocol/AuthData.h"

#include "base/core/ValueText.h"

#include <array>
#include <stdexcept>
#include <vector>

namespace tolvex {

AuthData AuthData::Parse(std::string_view text) {
    std::vector<std::string> parts;
    for (std::size_t begin = 0; begin <= text.size();) {
        const std::size_t end = std::min(text.find('|', begin), text.size());
        parts.emplace_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    AuthData data;
    if (parts.size() < 4) return data;
    std::uint8_t kind = 0;
    if (!ReadText(TypeOf<std::uint8_t>, &kind, parts[0]))
        throw std::invalid_argument("The kind of the login is not a number.");
    data.LoginInfoKind = static_cast<tolvex::LoginInfoKind>(kind);
    parts.resize(7);
    data.DeviceId = parts[1];
    data.LoginId = parts[2];
    data.AccessToken = parts[3];
    data.Uuid = parts[4];
    data.AdditionalData = parts[5];
    data.World = parts[6];
    return data;
}

std::string AuthData::ToString() const {
    std::string text = std::to_string(static_cast<int>(LoginInfoKind));
    for (const std::string* member : {&DeviceId, &LoginId, &AccessToken, &Uuid, &AdditionalData, &World}) {
        if (member->find_first_of("|\r\n") != std::string::npos)
            throw std::invalid_argument("A login cannot contain a separator or a line break.");
        text += "|" + *member;
    }
    return text;
}

void AuthData::Validate() {
    if (LoginId.empty()) throw std::invalid_argument("Empty login id");
    if (World == Empty) World.clear();
    const auto first = World.find_first_not_of(" \t");
    World = first == std::string::npos ? "" : World.substr(first, World.find_last_not_of(" \t") - first + 1);
}

std::string AuthData::CacheKey() const {
    return LoginId + Enumeration::Name(LoginInfoKind);
}

}
