#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/LoginInfoKind.h"
#include "shared/messages/Account.h"

namespace tolvex {

// A login already has another account: the player must keep one of the two.
struct ProgressChoice {
    GetAccountInfoResponse other;
    Delegate<> chooseCurrent;
    Delegate<> chooseOther;
    Delegate<> cancel;
};

// The logins linked to the player's account, which let the player use it on another device.
class AccountLink {
public:
    // Whether this device supports this login type.
    static bool IsOffered(LoginInfoKind kind);
    static bool IsLinked(LoginInfoKind kind);
    static bool IsAccountSynced();

    // `result` gets true when the login is linked to this account; on failure the player sees the reason.
    static void Login(LoginInfoKind kind, const Delegate<bool>& result);
    // Asks first. Afterwards only this login opens the account, and not the device by itself.
    static void Logout(LoginInfoKind kind, const Delegate<>& loggedOut);
    // Logs out everywhere after the player's last account was deleted. Another login would create a new account with
    // the same address.
    static void ForgetAll();

    // Tells the player that the game reloads, and then opens the account of this login.
    static void Open(LoginInfoKind kind);
    // Reloads the game and starts in the gym.
    static void Reauthenticate();
};

}
