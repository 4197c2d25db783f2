/*
 * Fills the login data of a device account from LocalUserData. The device ID serves as token,
 * login ID and access token alike, and the alternative device IDs go along as Uuid.
 */
#include "client/startup/DeviceIdCredential.h"

#include "client/player/UserController.h"
#include "client/startup/LocalUserData.h"

namespace tolvex {

std::string DeviceIdCredential::Token() const {
    return LocalUserData::deviceID();
}

AuthData DeviceIdCredential::Auth() const {
    const std::string id = LocalUserData::deviceID();
    return {.LoginInfoKind = LoginInfoKind(),
            .DeviceId = id,
            .LoginId = id,
            .AccessToken = id,
            .Uuid = LocalUserData::AlternativeDeviceIDsString,
            .AdditionalData{AuthData::Empty},
            .World = UserController::AuthWorld()};
}

}
