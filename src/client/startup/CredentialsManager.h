#pragma once

#include "client/link/FailCallback.h"
#include "client/startup/ICredential.h"

#include <optional>
#include <span>
#include <vector>

namespace tolvex {

struct GetAccountInfoResponse;

// The login types of this device, one of which is active. Each request contains ActiveCredential().Auth(). Results
// arrive in a later frame.
class CredentialsManager {
public:
    // Call this once per program. Calls back when all login types are ready, or after 5 seconds without the others.
    static void Init(Delegate<> onInit);

    static std::vector<ICredential*> AvailableCredentials();
    // Null when this device doesn't have this type. The result may be unavailable now.
    static ICredential* GetCredentialKind(LoginInfoKind kind);
    static ICredential& ActiveCredential();
    static LoginInfoKind ActiveInfoKind();
    static void SetActiveInfoKind(LoginInfoKind kind);
    // Needs no action by the player.
    static LoginInfoKind GetDeviceOrGuestLoginKind();
    static bool ActiveLoginInfoKindIsDeviceOrGuest();

    // The login types that were used on this device.
    static bool IsLocalLoginned(LoginInfoKind kind);
    static void SetLocalLoginned(LoginInfoKind kind, bool state);
    static std::optional<LoginInfoKind> GetLocalFirstLoginned(std::span<const LoginInfoKind> exclude = {});

    // Whether a guest must choose a login type at the start.
    static bool ShouldForceLogin();
    static void SetShouldForceLogin(bool value);
    // Shows the choice over the splash screen. It ends only after a successful login, which becomes the active one.
    static void ChooseLoginType(const Delegate<LoginInfoKind>& onSelected);
    // The same choice during the game, where the player can also cancel. The login doesn't become the active one.
    static void ChooseOtherLogin(const Delegate<LoginInfoKind>& onSelected);

    // Only one login runs at a time; `activate` makes it the active one on success.
    static void Login(LoginInfoKind kind, Delegate<bool> loginCallback, bool activate);
    static void LogOut(LoginInfoKind kind, bool setNonSocialCredential);
    static void RegenerateToken(LoginInfoKind kind, Delegate<bool> completeAction);

    // Call these when the server has rejected the auth data: the player continues as this device's guest.
    static void ReauthenticateAsDeviceOrGuest();
    static void InvalidAuthHandle(std::int16_t errorCode);

    // Loads the account of a login; null when it has none yet.
    static void GetAccountInfo(const ICredential& credential,
                               const Delegate<const GetAccountInfoResponse*>& successCallback,
                               const FailCallback& failCallback);
    // Links this login to the current account. On failure the player sees an error.
    static void SyncAccount(LoginInfoKind kind, const Delegate<bool>& syncResult);

    // Loading is blocked: the version is too old, or there is maintenance.
    static bool IsConnectionBlocked();
    static void SetConnectionBlocked(bool value);
    // A forced update can't be skipped. An optional one is offered once per version.
    static void ShowVersionUpdatePopup(bool forced);
};

}
