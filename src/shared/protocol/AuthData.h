#pragma once

#include "shared/enums/LoginInfoKind.h"

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// The credentials with which the client names the player to the server. Their text form travels in the "Authdata"
// header of every request: the seven members joined by '|', the kind as its number.
struct AuthData {
    static constexpr std::string_view Empty = "empty";

    tolvex::LoginInfoKind LoginInfoKind = tolvex::LoginInfoKind::Guest;
    std::string DeviceId;
    std::string LoginId;
    std::string AccessToken{Empty};
    std::string Uuid;
    std::string AdditionalData;
    std::string World;

    // Fewer than four parts leave everything at its default; a kind that is no number throws.
    static AuthData Parse(std::string_view text);
    // Throws when a member holds a '|' or a line break, since it would forge the others.
    std::string ToString() const;
    // Throws without a login id; brings the world into its plain form.
    void Validate();
    std::string CacheKey() const;
};

}
