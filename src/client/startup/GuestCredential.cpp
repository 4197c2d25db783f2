/*
 * Fills the login data of a guest account. The legacy token from LocalUserData serves as both
 * login ID and access token, while the device ID is sent beside it.
 */
#include "client/startup/GuestCredential.h"

#include "client/player/UserController.h"
#include "client/startup/LocalUserData.h"

namespace tolvex {

std::string GuestCredential::Token() const {
    return LocalUserData::legacyGUIDToken();
}

AuthData GuestCredential::Auth() const {
    return {.LoginInfoKind = LoginInfoKind(),
            .DeviceId = LocalUserData::deviceID(),
            .LoginId = Token(),
            .AccessToken = Token(),
            .Uuid{AuthData::Empty},
            .AdditionalData{AuthData::Empty},
            .World = UserController::AuthWorld()};
}

}
