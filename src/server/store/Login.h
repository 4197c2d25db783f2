#pragma once

#include "shared/enums/LoginInfoKind.h"

#include <string>
#include <string_view>

namespace tolvex::server {

// The stored form of a login: it identifies the login, but nobody can sign in with it.
struct KeptLogin {
    std::string digest;
    LoginInfoKind kind = LoginInfoKind::Guest;
    std::string start; // "veteran" or "captain" when the login begins so; see GameServer::Begin

    // Of a text that whoever knows it can play with, such as the id of a device.
    static std::string DigestOf(std::string_view secret);
    // Of a login as AuthData::CacheKey writes it.
    static KeptLogin Of(std::string_view login);
};

}
