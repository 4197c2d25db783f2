/*
 * This login type keeps the inherited defaults, so it counts as logged in from the start and its
 * login succeeds at once.
 */
#pragma once

#include "client/startup/ICredential.h"

namespace tolvex {

// Identifies the player by this device.
class DeviceIdCredential : public ICredential {
public:
    tolvex::LoginInfoKind LoginInfoKind() const override { return tolvex::LoginInfoKind::DeviceId; }
    std::string Token() const override;
    std::string LoginId() const override { return "User"; }
    AuthData Auth() const override;
};

}
