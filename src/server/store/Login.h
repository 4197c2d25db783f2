#pragma once

#include "shared/enums/LoginInfoKind.h"

#include <string>
#include <string_view>

namespace tolvex::server {

// The stored form of a login: it identifies the login, but nobody can sign in with it.
struct KeptLogin {
    std::string digest;
    LoginInfoKind kind = LoginInfoKind::Guest;
    std::string start; // "veteran" or "captain" if the login starts with it; see GameServer::Begin

    // Whether the login is lost with the device.
    bool DependsOnDevice() const { return kind == LoginInfoKind::DeviceId || kind == LoginInfoKind::Guest; }

    // Hashes a secret that gives access to an account, such as a device's ID.
    static std::string DigestOf(std::string_view secret);
    // `login` has the format of AuthData::CacheKey.
    static KeptLogin Of(std::string_view login);
};

}
