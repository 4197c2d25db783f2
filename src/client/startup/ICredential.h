#pragma once

#include "base/core/Completion.h"
#include "shared/protocol/AuthData.h"

#include <string>

namespace tolvex {

// One login type. The defaults are for types that need only this device.
class ICredential : public Trackable {
public:
    virtual tolvex::LoginInfoKind LoginInfoKind() const = 0;
    virtual bool IsLoggedIn() const { return true; }
    virtual bool IsAvailable() const { return true; }
    virtual void Init(Completion<> onInit) { onInit(); }
    virtual void Login(Completion<bool> onLogin) { onLogin(true); }
    virtual void Logout() {}
    // Gets a new token, if possible without asking the player.
    virtual void RegenerateToken(Completion<bool> onGetToken) { onGetToken(true); }

    virtual std::string Token() const = 0;
    virtual std::string LoginId() const = 0;
    // The auth data for every request.
    virtual AuthData Auth() const = 0;
};

}
