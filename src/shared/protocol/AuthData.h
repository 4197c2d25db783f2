#pragma once

#include "shared/enums/LoginInfoKind.h"

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// The credentials that identify the player to the server. Every request contains their text form in the "Authdata"
// header: the seven members joined by '|', with the kind as a number.
struct AuthData {
    static constexpr std::string_view Empty = "empty";

    tolvex::LoginInfoKind LoginInfoKind = tolvex::LoginInfoKind::Guest;
    std::string DeviceId;
    std::string LoginId;
    std::string AccessToken{Empty};
    std::string Uuid;
    std::string AdditionalData;
    std::string World;

    // A text with fewer than four parts gives default values; throws when the kind is not a number.
    static AuthData Parse(std::string_view text);
    // Throws when a member contains '|' or a line break, because it could fake other members.
    std::string ToString() const;
    // Throws when the login id is empty; normalizes the world.
    void Validate();
    std::string CacheKey() const;
};

}
