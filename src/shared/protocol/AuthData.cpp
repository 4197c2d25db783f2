#include "shared/protocol/AuthData.h"

#include "base/core/Text.h"
#include "base/core/ValueText.h"

#include <stdexcept>

namespace tolvex {

AuthData AuthData::Parse(std::string_view text) {
    auto parts = Text::Split(text, '|');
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
    World = std::string(Text::Trim(World));
}

std::string AuthData::CacheKey() const {
    return LoginId + Enumeration::Name(LoginInfoKind);
}

}
