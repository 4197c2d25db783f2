#pragma once

#include "base/core/Hooks.h"
#include "client/startup/ICredential.h"

#include <optional>
#include <span>
#include <vector>

namespace tolvex {

struct GetAccountInfoResponse;

// Loads everything anew behind the splash screen, with whoever is active then.
HOOK(ReloadWithNewLogin, startup, void());

// The ways to sign in that this device offers, and which of them is active. Each request carries
// ActiveCredential().Auth(). Outcomes come in a later frame.
class CredentialsManager {
public:
    // Once per program: calls back when all ways are ready, or after 5 seconds without those that are not.
    static void Init(Delegate<> onInit);

    static std::vector<ICredential*> AvailableCredentials();
    // Null when this device has no such way; it may not be available now.
    static ICredential* GetCredentialKind(LoginInfoKind kind);
    static ICredential& ActiveCredential();
    static LoginInfoKind ActiveInfoKind();
    static void SetActiveInfoKind(LoginInfoKind kind);
    // Needs nothing of the player.
    static LoginInfoKind GetDeviceOrGuestLoginKind();
    static bool ActiveLoginInfoKindIsDeviceOrGuest();

    // Who once signed in on this device.
    static bool IsLocalLoginned(LoginInfoKind kind);
    static void SetLocalLoginned(LoginInfoKind kind, bool state);
    static std::optional<LoginInfoKind> GetLocalFirstLoginned(std::span<const LoginInfoKind> exclude = {});

    // Whether a start asks the player how he wants to sign in, as long as he is a guest.
    static bool ShouldForceLogin();
    static void SetShouldForceLogin(bool value);
    // Asks him, over the splash screen. It ends only with a login that worked, which is then the active one.
    static void ChooseLoginType(const Delegate<LoginInfoKind>& onSelected);
    // The same while he plays, when he may also leave it as it is.
    static void ChooseOtherLogin(const Delegate<LoginInfoKind>& onSelected);

    // One at a time; `activate` makes it the active one when it worked.
    static void Login(LoginInfoKind kind, Delegate<bool> loginCallback, bool activate);
    static void LogOut(LoginInfoKind kind, bool setNonSocialCredential);
    static void RegenerateToken(LoginInfoKind kind, Delegate<bool> completeAction);

    // For auth data that the server refused: the player goes on as this device's guest.
    static void ReauthenticateAsDeviceOrGuest();
    static void InvalidAuthHandle(std::int16_t errorCode);

    // Which account is behind a way to sign in; null when there is none yet.
    static void GetAccountInfo(const ICredential& credential,
                               const Delegate<const GetAccountInfoResponse*>& successCallback,
                               const Delegate<std::int16_t>& failCallback);
    // From now on it leads to the account that is playing. The player is told of a failure.
    static void SyncAccount(LoginInfoKind kind, const Delegate<bool>& syncResult, bool shouldRegenerateAuth);

    // Nobody may go on loading: the version is too old, or the game is being worked on.
    static bool IsConnectionBlocked();
    static void SetConnectionBlocked(bool value);
    // A forced update leaves no other way. An optional one is offered once per version; `cancelCallback` hears no.
    static void ShowVersionUpdatePopup(bool forced, const Delegate<>& cancelCallback);
};

}
