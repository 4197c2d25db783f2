#pragma once

#include "base/core/Completion.h"
#include "shared/protocol/AuthData.h"

#include <string>

namespace tolvex {

// One way to be known to the server. What a way does not say otherwise holds for one that needs nothing but this device.
class ICredential : public Trackable {
public:
    virtual tolvex::LoginInfoKind LoginInfoKind() const = 0;
    virtual bool IsLoggedIn() const { return true; }
    virtual bool IsAvailable() const { return true; }
    virtual void Init(Completion<> onInit) { onInit(); }
    virtual void Login(Completion<bool> onLogin) { onLogin(true); }
    virtual void Logout() {}
    // Without asking the player where that is possible.
    virtual void RegenerateToken(Completion<bool> onGetToken) { onGetToken(true); }

    virtual std::string Token() const = 0;
    virtual std::string LoginId() const = 0;
    // What goes to the server with every request.
    virtual AuthData Auth() const = 0;
};

}
