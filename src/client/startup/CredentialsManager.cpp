#include "client/startup/CredentialsManager.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/Constant.h"
#include "client/foundation/CountDownTimer.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/WebPage.h"
#include "client/startup/AccountManager.h"
#include "client/startup/DeviceIdCredential.h"
#include "client/startup/EmailCredential.h"
#include "client/startup/GuestCredential.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/OverrideIdCredential.h"
#include "client/startup/views/SelectLoginTypePopup.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Startup.h"

#include <algorithm>
#include <memory>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr float LongestInit = 5;

const IntPlayerPrefs activeInfoKind("ActiveInfoKind");
const IntPlayerPrefs shouldForceLogin("ShouldForceLogin");
const StringPlayerPrefs guestToken("Token");

IntPlayerPrefs LocalLoginType(LoginInfoKind kind) {
    return IntPlayerPrefs("LocalLoginState_" + Enumeration::Name(kind));
}

struct Credentials : Trackable {
    // Login types that work on a desktop. A search by kind returns the first match.
    std::vector<std::unique_ptr<ICredential>> list;
    OverrideIdCredential overrideId;
    Delegate<> onInit;
    CountDownTimer initLimit;
    std::size_t waitingToInit = 0;
    bool isInitialized = false;
    bool isAttemptingLogin = false;
    bool isConnectionBlocked = false;

    Credentials() {
        list.push_back(std::make_unique<DeviceIdCredential>());
        list.push_back(std::make_unique<GuestCredential>());
        list.push_back(std::make_unique<EmailCredential>());
    }

    void HandleInit() {
        if (--waitingToInit == 0) FinishInit();
    }
    void FinishInit();
};

Credentials& Get() {
    return Process::Get<Credentials>();
}

void Credentials::FinishInit() {
    if (!onInit) return;
    initLimit.StopTimer();
    for (const auto& credential : list)
        Log::i(Enumeration::Name(credential->LoginInfoKind()) + " is " + (credential->IsLoggedIn() ? "" : "not ") +
                   "Logged In",
               LogGroup::Login);
    const LoginInfoKind active = CredentialsManager::ActiveInfoKind();
    const ICredential* const credential = CredentialsManager::GetCredentialKind(active);
    if (AccountManager::IdOverrideEnabled()) {
        Log::i("Using override id credential");
    } else if (!credential || !credential->IsAvailable()) {
        Log::e("Credential " + Enumeration::Name(active) + " is not available. Setting credential to device or guest");
        CredentialsManager::SetActiveInfoKind(CredentialsManager::GetDeviceOrGuestLoginKind());
    }
    MainThread::Post([done = std::exchange(onInit, {})] { done(); });
}

// Calls back in a later frame on the main thread, whichever thread the credential uses.
Completion<bool> Later(Delegate<bool> callback) {
    const auto post = [callback](bool result) { MainThread::Post([=] { callback(result); }); };
    return {{&Get(), post}, false};
}

ICredential* FindOrSay(LoginInfoKind kind, const char* purpose) {
    ICredential* const credential = CredentialsManager::GetCredentialKind(kind);
    if (!credential)
        Log::e(std::string(purpose) + " failed because credential " + Enumeration::Name(kind) + " is not available",
               LogGroup::Login);
    return credential;
}

void SyncAccountOperation(LoginInfoKind kind, const Delegate<bool>& syncResult) {
    const ICredential* const credential = FindOrSay(kind, "SyncAccount");
    if (!credential) return syncResult(false);
    const auto end = [kind, syncResult](bool isLinked) {
        if (isLinked) CredentialsManager::SetLocalLoginned(kind, true);
        syncResult(isLinked);
    };
    const auto failed = [credential, end](std::int16_t code) {
        OperationErrorHandler::SimpleMessageShowPopup(code);
        // If only the response was lost, the login opens this account now.
        const auto told = [end](const GetAccountInfoResponse* account) {
            end(account && account->UserId == UserController::CurrentOrLastUserID());
        };
        CredentialsManager::GetAccountInfo(*credential, {&Get(), told}, {&Get(), [end](std::int16_t) { end(false); }});
    };
    Service::Get<INetworkService>().SendOperationRequest(Operations::SyncAccountOp, {{}, credential->Auth().ToString()},
                                                         {&Get(), [end](const SyncAccountResponse&) { end(true); }},
                                                         {&Get(), failed});
}

void OpenStorePage() {
    const std::string& page = DeploymentSettings::Current().updateURL;
    if (!page.empty()) WebPage::Open(page);
}

}

void CredentialsManager::Init(Delegate<> onInit) {
    Credentials& all = Get();
    if (std::exchange(all.isInitialized, true)) return;
    all.onInit = std::move(onInit);
    all.waitingToInit = all.list.size();
    all.initLimit.StartInSeconds(LongestInit, {&all, &Credentials::FinishInit});
    for (const auto& credential : all.list)
        credential->Init({{&all, &Credentials::HandleInit}});
}

std::vector<ICredential*> CredentialsManager::AvailableCredentials() {
    std::vector<ICredential*> available;
    for (const auto& credential : Get().list)
        if (credential->IsAvailable()) available.push_back(credential.get());
    return available;
}

ICredential* CredentialsManager::GetCredentialKind(LoginInfoKind kind) {
    const auto& list = Get().list;
    const auto found = std::ranges::find(list, kind, &ICredential::LoginInfoKind);
    return found == list.end() ? nullptr : found->get();
}

ICredential& CredentialsManager::ActiveCredential() {
    if (AccountManager::IdOverrideEnabled()) return Get().overrideId;
    ICredential* const active = GetCredentialKind(ActiveInfoKind());
    if (active && active->IsAvailable()) return *active;
    Log::i("Can't find active credential of type: " + Enumeration::Name(ActiveInfoKind()) +
           " using deviceID: DeviceId");
    return *GetCredentialKind(LoginInfoKind::DeviceId);
}

LoginInfoKind CredentialsManager::ActiveInfoKind() {
    return activeInfoKind.Exists() ? static_cast<LoginInfoKind>(activeInfoKind.GetValue())
                                   : GetDeviceOrGuestLoginKind();
}

void CredentialsManager::SetActiveInfoKind(LoginInfoKind kind) {
    Log::i("SET active info type - " + Enumeration::Name(kind), LogGroup::Login);
    activeInfoKind.SetValue(static_cast<std::int32_t>(kind));
}

LoginInfoKind CredentialsManager::GetDeviceOrGuestLoginKind() {
    return guestToken.Exists() ? LoginInfoKind::Guest : LoginInfoKind::DeviceId;
}

bool CredentialsManager::ActiveLoginInfoKindIsDeviceOrGuest() {
    const LoginInfoKind kind = ActiveInfoKind();
    return kind == LoginInfoKind::DeviceId || kind == LoginInfoKind::Guest;
}

bool CredentialsManager::IsLocalLoginned(LoginInfoKind kind) {
    return LocalLoginType(kind).GetValue() > 0;
}

void CredentialsManager::SetLocalLoginned(LoginInfoKind kind, bool state) {
    LocalLoginType(kind).SetValue(state ? 1 : 0);
}

std::optional<LoginInfoKind> CredentialsManager::GetLocalFirstLoginned(std::span<const LoginInfoKind> exclude) {
    for (const auto& credential : Get().list) {
        const LoginInfoKind kind = credential->LoginInfoKind();
        if (IsLocalLoginned(kind) && std::ranges::find(exclude, kind) == exclude.end()) return kind;
    }
    return std::nullopt;
}

bool CredentialsManager::ShouldForceLogin() {
    return !shouldForceLogin.Exists() || shouldForceLogin.GetValue() > 0;
}

void CredentialsManager::SetShouldForceLogin(bool value) {
    shouldForceLogin.SetValue(value ? 1 : 0);
}

void CredentialsManager::ChooseLoginType(const Delegate<LoginInfoKind>& onSelected) {
    SelectLoginTypePopup::Open(onSelected, SelectLoginTypePopup::Place::OverSplash);
}

void CredentialsManager::ChooseOtherLogin(const Delegate<LoginInfoKind>& onSelected) {
    SelectLoginTypePopup::Open(onSelected, SelectLoginTypePopup::Place::AmongPopups, [] {});
}

void CredentialsManager::Login(LoginInfoKind kind, Delegate<bool> loginCallback, bool activate) {
    Credentials& all = Get();
    if (all.isAttemptingLogin) {
        Log::e("Can't start new login as the previous login has not finished yet", LogGroup::Login);
        return loginCallback(false);
    }
    Log::i("Login to " + Enumeration::Name(kind), LogGroup::Login);
    ICredential* const credential = GetCredentialKind(kind);
    const Completion<bool> report = Later(std::move(loginCallback));
    if (!credential) return report(false);
    all.isAttemptingLogin = true;
    credential->Login({{&all,
                        [&all, kind, report, activate](bool result) {
                            if (result && activate) {
                                SetActiveInfoKind(kind);
                                SetLocalLoginned(kind, true);
                            }
                            all.isAttemptingLogin = false;
                            report(result);
                        }},
                       false});
}

void CredentialsManager::LogOut(LoginInfoKind kind, bool setNonSocialCredential) {
    ICredential* const credential = FindOrSay(kind, "LogOut");
    if (!credential) return;
    credential->Logout();
    if (setNonSocialCredential) SetActiveInfoKind(GetDeviceOrGuestLoginKind());
}

void CredentialsManager::RegenerateToken(LoginInfoKind kind, Delegate<bool> completeAction) {
    const Completion<bool> report = Later(std::move(completeAction));
    if (ICredential* const credential = FindOrSay(kind, "RegenerateToken")) credential->RegenerateToken(report);
}

void CredentialsManager::ReauthenticateAsDeviceOrGuest() {
    SetLocalLoginned(ActiveInfoKind(), false);
    SetActiveInfoKind(GetDeviceOrGuestLoginKind());
    LoadingManager::Instance().SplashReloadGame(); // with the active login
}

void CredentialsManager::InvalidAuthHandle(std::int16_t errorCode) {
    OperationErrorHandler::SimpleMessageShowPopup(errorCode, &ReauthenticateAsDeviceOrGuest);
}

void CredentialsManager::GetAccountInfo(const ICredential& credential,
                                        const Delegate<const GetAccountInfoResponse*>& successCallback,
                                        const FailCallback& failCallback) {
    AuthData auth = credential.Auth();
    if (const UserInfo* const user = UserController::User()) auth.World = user->CurrentWorld;
    Service::Get<INetworkService>().SendOperationRequest(
        Operations::GetAccountInfoOp, {{}, auth.ToString()},
        {&Get(), [successCallback](const GetAccountInfoResponse& response) { successCallback(&response); }},
        {&Get(), [successCallback, failCallback](std::int16_t code) {
             const bool isUnknown = code == static_cast<std::int16_t>(CustomErrorCode::AppAuthFailedNoUser);
             isUnknown ? successCallback(nullptr) : failCallback(code);
         }});
}

void CredentialsManager::SyncAccount(LoginInfoKind kind, const Delegate<bool>& syncResult) {
    RegenerateToken(kind, {&Get(), [kind, syncResult](bool) { SyncAccountOperation(kind, syncResult); }});
}

bool CredentialsManager::IsConnectionBlocked() {
    return Get().isConnectionBlocked;
}

void CredentialsManager::SetConnectionBlocked(bool value) {
    Get().isConnectionBlocked = value;
}

void CredentialsManager::ShowVersionUpdatePopup(bool forced) {
    PopupSystem& popups = PopupSystem::Instance();
    if (forced) {
        SetConnectionBlocked(true);
        return popups.ShowBlockingGamePopup(Screens_Popup::game_versionOutdated, Game_Common::update, &OpenStorePage,
                                            PopupSystem::AfterPress::Stays);
    }
    const std::string key = "VersionNotifiedUpdate" + ApplicationInfo::Version();
    const std::int32_t offers = UserPlayerPrefs::GetInt(key);
    if (offers > 0) return;
    popups.ShowConfirmationPopup(GameMessages_Popup::NotifyUpdateTextGeneric, &OpenStorePage, {}, {.yesNo = true});
    UserPlayerPrefs::SetInt(key, offers + 1);
}

}
