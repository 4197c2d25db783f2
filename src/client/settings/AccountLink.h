#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/LoginInfoKind.h"
#include "shared/messages/Account.h"

namespace tolvex {

// What a way to sign in leads to when it already has an account: the player keeps one of both.
struct ProgressChoice {
    GetAccountInfoResponse other;
    Delegate<> chooseCurrent;
    Delegate<> chooseOther;
    Delegate<> cancel;
};

// The ways to sign in that lead to the player's account, so that he finds it again on another device.
class AccountLink {
public:
    // Whether this device offers it at all.
    static bool IsOffered(LoginInfoKind kind);
    static bool IsLinked(LoginInfoKind kind);
    static bool IsAccountSynced();

    // `result` hears whether it leads to this account now; the player is told why not.
    static void Login(LoginInfoKind kind, const Delegate<bool>& result);
    // This device signs in another way from then on.
    static void Logout(LoginInfoKind kind, const Delegate<>& loggedOut);
    // Signs out everywhere after the account is deleted. A sign-in would begin a new account with the same address.
    static void ForgetAll();

    // Loads the game anew and begins in the gym.
    static void Reauthenticate();
};

}
