/*
 * Links logins to the player's account, moves the game to another account and signs out. Login
 * signs in and fetches the account behind that login; HandleAccount then either links it at once
 * or opens a screen where the player picks one of two accounts. A change of account sets the
 * active login first and then goes through Reauthenticate, which reloads the game. The steps are
 * asynchronous, so their callbacks are bound to one process-wide receiver, which also remembers
 * the previous login across the reload.
 */
#include "client/settings/AccountLink.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/ui/Markup.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/AccountHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/settings/Screens.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/GameManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/LocalUserData.h"
#include "texts/Account.h"
#include "texts/Popups.h"
#include "texts/Settings.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Receives the responses, whichever screen is open by then.
struct Receiver : Trackable {
    // The login that was active when TakeOther began. HandleOtherLoaded reads it after the reload,
    // when the active login is already the new one.
    LoginInfoKind before{};

    // After the switch to the other account, links the previous login to it as well.
    void HandleOtherLoaded() {
        // Unsubscribes first, since the event fires for later loadings too, and those must not
        // link the login again.
        LoadingManager::Instance().OnFinishFullLoading -= {this, &Receiver::HandleOtherLoaded};
        const auto log = [this](bool result) {
            Log::i(Format("Syncing result from {0} to {1} {2}", before, CredentialsManager::ActiveInfoKind(), result),
                   LogGroup::Login);
        };
        CredentialsManager::SyncAccount(before, {this, log});
    }
};
Receiver* GetReceiver() {
    return &Process::Get<Receiver>();
}

// These kinds don't make an account count as synced, and ForgetAll leaves them signed in.
constexpr bool NeedsNothing(LoginInfoKind kind) {
    return kind == LoginInfoKind::DeviceId || kind == LoginInfoKind::Guest;
}

void Activate(LoginInfoKind kind) {
    CredentialsManager::SetActiveInfoKind(kind);
    CredentialsManager::SetLocalLoginned(kind, true);
}

// Links the account to `kind`, so that it no longer depends only on the device.
void Bind(LoginInfoKind kind, const Delegate<bool>& result) {
    // The caller learns the result before the reload popup appears. Open follows only if the
    // device or guest login is still active; a player who already uses another login keeps it as
    // the active one, and the new login is just added.
    const auto bound = [kind, result](bool succeeded) {
        result(succeeded);
        if (succeeded && CredentialsManager::ActiveLoginInfoKindIsDeviceOrGuest()) AccountLink::Open(kind);
    };
    CredentialsManager::SyncAccount(kind, {GetReceiver(), bound});
}

void TakeOther(LoginInfoKind kind, const std::string& world) {
    Receiver* const receiver = GetReceiver();
    // Must be read before Activate, which overwrites the active kind.
    receiver->before = CredentialsManager::ActiveInfoKind();
    Activate(kind);
    UserController::ChangeAuthWorld(world); // the login may have stayed in another one
    // Subscribes before the reload starts, so that the end of this loading isn't missed.
    LoadingManager::Instance().OnFinishFullLoading += {receiver, &Receiver::HandleOtherLoaded};
    AccountLink::Reauthenticate();
}

// Calls back with whether this login opens the current player's account. If the server can't tell, the player sees why,
// and stays signed in.
void IsOwn(LoginInfoKind kind, const Delegate<bool>& done) {
    // The player's id is taken now and compared when the response arrives, so a change in between
    // doesn't alter the question.
    const std::int64_t player = UserController::CurrentOrLastUserID();
    // Both callbacks hold the cover, so it outlasts this function while the request is pending.
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const auto failed = [done, cover](std::int16_t code) {
        const auto error = static_cast<CustomErrorCode>(code);
        // These two codes are an answer, namely that the login doesn't open this account. With
        // another code the question stays open: a popup shows the error and `done` isn't called,
        // so a sign-out stops here.
        if (error == CustomErrorCode::AppAuthSecretExpired || error == CustomErrorCode::LinkDeviceFailed)
            return done(false);
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    CredentialsManager::GetAccountInfo(
        *CredentialsManager::GetCredentialKind(kind),
        {GetReceiver(),
         [player, done, cover](const GetAccountInfoResponse* account) { done(account && account->UserId == player); }},
        {GetReceiver(), failed});
}

// The player chooses a login again, as at the first start. The old gym is closed first: its requests would fail.
void ForgetLogin(LoginInfoKind kind) {
    CredentialsManager::LogOut(kind, true);
    CredentialsManager::SetLocalLoginned(kind, false);
    // Stays set until the player has chosen a login; the callback below clears it before
    // authentication starts.
    CredentialsManager::SetShouldForceLogin(true);
    LoadingManager::Instance().LeaveGame();
    CredentialsManager::ChooseLoginType({GetReceiver(), [](LoginInfoKind) {
                                             CredentialsManager::SetShouldForceLogin(false);
                                             LoadingManager::Instance().Authentiate();
                                         }});
}

// For a login that may not open this account again.
void UseOtherLogin(LoginInfoKind kind, const Delegate<>& loggedOut) {
    CredentialsManager::LogOut(kind, true);
    CredentialsManager::SetLocalLoginned(kind, false);
    const std::array guests{LoginInfoKind::DeviceId, LoginInfoKind::Guest};
    // Prefers a device or guest login already used here, and falls back to the default one of the
    // two kinds if neither was.
    const LoginInfoKind next =
        CredentialsManager::GetLocalFirstLoginned(guests).value_or(CredentialsManager::GetDeviceOrGuestLoginKind());
    Log::i(Format("First login found - {0}", next), LogGroup::Login);
    const auto switched = [loggedOut](bool succeeded) {
        if (succeeded)
            PopupSystem::Instance().ShowMessagePopup(Screens_Popup::game_reloadConfirm, &AccountLink::Reauthenticate);
        else
            PopupSystem::Instance().ShowMessagePopup(Screens_Popup::game_logoutError);
        // Runs after a failed login too, because the old login is already logged out by then.
        loggedOut();
    };
    CredentialsManager::Login(next, {GetReceiver(), switched}, true);
}

void HandleAccount(LoginInfoKind kind, const Delegate<bool>& result, const GetAccountInfoResponse* account) {
    // Without an account behind the login, or with the current one, there is nothing to choose
    // between, and the login is linked directly.
    if (!account || account->UserId == UserController::CurrentOrLastUserID()) return Bind(kind, result);
    PopupSystem::Instance().HidePopup(Popups::SettingsAccountPanel);
    // The screen and its callbacks get copies of the account and its world, because they are used
    // long after this response was handled.
    ScreensManager::Instance().Open(
        Screens::ChooseProgressScreen,
        ProgressChoice{.other = *account,
                       .chooseCurrent = {GetReceiver(), [=] { Bind(kind, result); }},
                       .chooseOther = {GetReceiver(), [=, world = account->World] { TakeOther(kind, world); }},
                       .cancel = {GetReceiver(), [=] { result(false); }}});
}

}

bool AccountLink::IsOffered(LoginInfoKind kind) {
    const ICredential* const credential = CredentialsManager::GetCredentialKind(kind);
    return credential && credential->IsAvailable();
}

// A login counts as linked if it is the active one or was marked as signed in on this device.
// Activate sets both marks, and signing out clears the local one.
bool AccountLink::IsLinked(LoginInfoKind kind) {
    return IsOffered(kind) &&
           (CredentialsManager::ActiveInfoKind() == kind || CredentialsManager::IsLocalLoginned(kind));
}

bool AccountLink::IsAccountSynced() {
    // A player with just a device or guest login isn't synced; one further linked login is enough.
    return std::ranges::any_of(CredentialsManager::AvailableCredentials(), [](const ICredential* credential) {
        return !NeedsNothing(credential->LoginInfoKind()) && IsLinked(credential->LoginInfoKind());
    });
}

void AccountLink::Login(LoginInfoKind kind, const Delegate<bool>& result) {
    if (!IsOffered(kind)) return PopupSystem::Instance().ShowMessagePopup(Screens_Settings::authNotAvailable);
    const auto signedIn = [kind, result](bool succeeded) {
        if (!succeeded) return result(false);
        const auto failed = [result](std::int16_t code) {
            OperationErrorHandler::SimpleMessageShowPopup(code, {GetReceiver(), [result] { result(false); }});
        };
        // Held by the response callback, so the cover spans the request for the account.
        const auto cover = PopupSystem::Instance().CoverWithLoading();
        CredentialsManager::GetAccountInfo(
            *CredentialsManager::GetCredentialKind(kind),
            {GetReceiver(),
             [kind, result, cover](const GetAccountInfoResponse* account) { HandleAccount(kind, result, account); }},
            {GetReceiver(), failed});
    };
    CredentialsManager::Login(kind, {GetReceiver(), signedIn}, false);
}

void AccountLink::ForgetAll() {
    for (const ICredential* const credential : CredentialsManager::AvailableCredentials()) {
        const LoginInfoKind kind = credential->LoginInfoKind();
        if (NeedsNothing(kind) || !IsLinked(kind)) continue;
        CredentialsManager::LogOut(kind, true);
        CredentialsManager::SetLocalLoginned(kind, false);
    }
}

// Two questions come before the confirmation. The first is whether this login opens the current
// account; if not, signing out could lose the account, so the game moves to a device or guest
// login instead. The second is whether the device opens the same account. If it does, the device's
// identity is forgotten as well, or the device would still lead to the account after the sign-out.
void AccountLink::Logout(LoginInfoKind kind, const Delegate<>& loggedOut) {
    const auto ask = [kind, loggedOut](bool isOfDevice) {
        // Nothing is changed until the player confirms. The identity goes first, since ForgetLogin
        // already starts the new choice of a login.
        const auto forget = [kind, loggedOut, isOfDevice] {
            if (isOfDevice) LocalUserData::ForgetIdentity();
            ForgetLogin(kind);
            loggedOut();
        };
        const std::string address = ui::Markup::Escape(CredentialsManager::GetCredentialKind(kind)->LoginId());
        PopupSystem::Instance().ShowConfirmationPopup(Game_Account::signOut(address), {GetReceiver(), forget}, {},
                                                      {.yesNo = true});
    };
    const auto checkDevice = [kind, loggedOut, ask](bool isReachable) {
        if (!isReachable) return UseOtherLogin(kind, loggedOut);
        IsOwn(CredentialsManager::GetDeviceOrGuestLoginKind(), {GetReceiver(), ask});
    };
    IsOwn(kind, {GetReceiver(), checkDevice});
}

// Returns whether the hook acted. Outside a running game it does nothing and returns false;
// otherwise it leaves the game first, and authentication starts again from the popup.
FILL_HOOK(LeaveLostAccount, [] {
    LoadingManager& loading = LoadingManager::Instance();
    if (!loading.IsPlaying()) return false;
    loading.LeaveGame();
    PopupSystem::Instance().ShowMessagePopup(Game_Account::changedElsewhere, {&loading, &LoadingManager::Authentiate});
    return true;
});

void AccountLink::Open(LoginInfoKind kind) {
    // The active login changes only in the popup's callback, immediately before the reload, so the
    // running game doesn't continue under a login of another account.
    const auto open = [kind] {
        Activate(kind);
        Reauthenticate();
    };
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::game_reloadConfirm, {GetReceiver(), open});
}

void AccountLink::Reauthenticate() {
    // Registered before the reload begins, so that it is in place when loading finishes. It clears
    // the popups and screens that belong to the session before.
    GameManager::Instance().SetFinishLoadAction([] {
        PopupSystem::Instance().HideAll({.loginTypeStays = true, .destroyPanels = true});
        ScreensManager::Instance().CloseAllScreens({.lastStays = true});
    });
    LoadingManager::Instance().SplashReloadGame();
}

}
