/*
 * Drives each loading from authentication to a finished scene, and repeats it after failures.
 * StartLoadingGame and Reload both call Authentiate, which leads through HandleAuthenticated to
 * the connection, where HandleConnecting begins the steps. EnterFirstScene then loads the gym or
 * the first fight, or keeps the scene that is there. A failure usually leads to ReloadGame, which
 * works in the background, or to SplashReloadGame, which covers the screen; both share one delayed
 * retry. The calls share their state through splashLoading, loadingState and reloadsInARow.
 */
#include "client/startup/LoadingManager.h"

#include "base/engine/Preferences.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/link/INetworkService.h"
#include "client/link/LinkHooks.h"
#include "client/link/OperationErrorHandler.h"
#include "client/link/StorageClient.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/push/PushHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/AccountManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/DeveloperHooks.h"
#include "client/startup/DiskReporting.h"
#include "client/startup/GameManager.h"
#include "client/startup/ISceneService.h"
#include "client/startup/views/Splash.h"
#include "shared/enums/CustomErrorCode.h"
#include "texts/Startup.h"
#include "texts/Trouble.h"

#include <cmath>
#include <functional>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(LoadingManager, Component) {}

namespace {

// Before the first loading there is nothing to restore.
template<class Step>
void WhenLoading(Step step) {
    LoadingManager& loading = LoadingManager::Instance();
    // LeaveGame sets this state again, so a late connection event can't reload a game that the
    // player has left.
    if (loading.CurrentLoadingState() != LoadingStep::undefined) step(loading);
}

}

FILL_HOOK(CheckServerState, [] { WhenLoading(std::mem_fn(&LoadingManager::CheckServerState)); });
FILL_HOOK(HandleConnectionLost, [] { WhenLoading(std::mem_fn(&LoadingManager::HandleConnectionLost)); });
FILL_HOOK(HandleServerSilent, [] { WhenLoading(std::mem_fn(&LoadingManager::HandleServerSilent)); });
FILL_HOOK(HandleConnectionRestored, [](bool resync) {
    WhenLoading([resync](LoadingManager& loading) { loading.HandleConnectionRestored(resync); });
});
FILL_HOOK(HasFinishedLoading,
          [] { return LoadingManager::Instance().CurrentLoadingState() == LoadingStep::doneLoading; });
FILL_HOOK(RunWhenDataIsLoaded, [](const Delegate<>& action) {
    // Waits for the full loading, which HandleAllMembersSpawned completes, and not just for the
    // state doneLoading. ForgetProgress clears that flag, so an action requested during a reload
    // waits for its end.
    LoadingManager::Instance().StartRoutine([action]() -> Routine {
        co_await Until([] { return LoadingManager::Instance().DoneFullLoading(); });
        action();
    });
});
FILL_HOOK(LoadGymScene, [](const Delegate<>& onLoaded) {
    const UserGymData* gyms = UserController::UserGymData();
    if (!gyms) return onLoaded(); // no player is loaded yet
    LoadingManager::Instance().LoadGymScene(gyms->CurrentGymType(), onLoaded);
});

namespace {

constexpr double ReconnectionDelay = 4;
constexpr int MaximumDoublings = 3; // the longer the server is away, the longer the delay between retries
constexpr int ReloadsUntilTelling = 2;
constexpr double SecondsToReportStuckLoading = 45;

INetworkService& NetworkService() {
    return Service::Get<INetworkService>();
}

// After a reload in the background, they show what has changed, such as a purchase whose response was lost. The pages
// beside them refresh when the player slides to them.
void RefreshOpenPages() {
    const VekBundleScreens* const bundle = ScreensManager::Instance().CurrentBundle();
    if (!bundle || !bundle->CurrentScreen() || !bundle->CurrentScreen()->MayLeave()) return;
    // The loop uses a copy of the list, so that a refresh may open or close screens without
    // invalidating it.
    for (const Ref<VekScreen>& screen : std::vector(bundle->AllScreens()))
        if (screen && screen->IsOpen() && screen->Object().ActiveInHierarchy()) screen->RefreshScreen();
}

}

void LoadingManager::StartLoadingGame(Delegate<> callback) {
    Splash::StartShowingLatency();
    // The callback stays stored, and HandleGymScene calls it after every scene it handles, so it
    // must allow repeated calls.
    doneLoadingCallback = std::move(callback);
    splashLoading = true;
    Log::i("Beginning connection. Authenticating.", LogGroup::Server);
    Authentiate();
}

void LoadingManager::Authentiate() {
    // Each attempt has its own time limit; the watchdog of the previous one must not report this
    // one as stuck.
    watchdog.Stop();
    watchdog = StartRoutine(WatchLoading());
    RegisterFunnelLoadingEvent("credentials_authenticate");
    RegenerateTokenIfNeeded({this, &LoadingManager::HandleAuthenticated});
}

void LoadingManager::RegenerateTokenIfNeeded(Delegate<bool> finishRegenerate) {
    const ICredential& active = CredentialsManager::ActiveCredential();
    // Only checks that both values exist. A secret that has expired shows up later, when
    // HandleStepFailure receives AppAuthSecretExpired.
    if (!active.LoginId().empty() && !active.Token().empty()) return finishRegenerate(true);
    CredentialsManager::RegenerateToken(CredentialsManager::ActiveInfoKind(), finishRegenerate);
}

void LoadingManager::HandleAuthenticated(bool succeeded) {
    // No retry is scheduled here; the popup's callback decides how it goes on.
    if (!succeeded) {
        Log::e("Authentication Failed.", LogGroup::Server);
        PopupSystem::Instance().ShowMessagePopup(Game_Popup::authFailed,
                                                 &CredentialsManager::ReauthenticateAsDeviceOrGuest);
        return;
    }
    Log::i("Beginning connection. Authentication successful.", LogGroup::Server);
    RegisterFunnelLoadingEvent("network_connect");
    // This runs again after each reload. Without the removal, one connection would call
    // HandleConnecting several times and begin the steps more than once. Both lines must come
    // before Connect, so that its event isn't missed.
    NetworkService().OnStartConnecting -= {this, &LoadingManager::HandleConnecting};
    NetworkService().OnStartConnecting += {this, &LoadingManager::HandleConnecting};
    NetworkService().Connect();
    if (!AssetsDatabase::IsProcessed()) AssetsDatabase::UpdateDatabase();
}

void LoadingManager::HandleConnecting() {
    RegisterFunnelLoadingEvent("starting_connection");
    Splash::ChangeStatusText(Screens_Splash::loading_gamedata, 1, false);
    steps.Begin();
}

void LoadingManager::HandleDataLoading() {
    // Data that arrives once the scene is loading must not set the state back.
    if (loadingState < LoadingStep::loadScene) loadingState = LoadingStep::dataLoad;
    if (!shortSyncLoop.IsRunning()) RunSyncLoops();
}

void LoadingManager::HandleStepFailure(std::int16_t errorCode) {
    // These errors have their own messages and buttons.
    if (NetworkService().IsBanned || CredentialsManager::IsConnectionBlocked()) return;
    if (errorCode == static_cast<std::int16_t>(CustomErrorCode::AppAuthSecretExpired))
        return CredentialsManager::InvalidAuthHandle(errorCode);
    lastFailure = errorCode;
    // In the background, the game tries again without closing the player's page or fight, unless the server refuses.
    const bool isLost = errorCode == static_cast<std::int16_t>(CustomErrorCode::ClientOperationCancelled);
    // While the player is playing, any failure is retried in the background as long as
    // reloadsInARow is 0 or 1. From 2 on, a refusal by the server brings back the splash screen,
    // but a lost connection still doesn't.
    if (IsPlaying() && (isLost || reloadsInARow < ReloadsUntilTelling)) return ReloadGame();
    SplashReloadGame();
    // Must follow SplashReloadGame, because TellTrouble shows nothing unless the splash screen is
    // visible.
    if (reloadsInARow >= ReloadsUntilTelling) TellTrouble();
}

void LoadingManager::EnterFirstScene() {
    Splash::ChangeStatusText(Screens_Splash::loading_gymScene, 1, false);
    loadingState = LoadingStep::loadScene;
    // The data has arrived, so the next failure starts again with the shortest delay and without
    // an old error message.
    reloadsInARow = lastFailure = 0;
    // After a reload in the background, the player stays in the gym, fight or club that they see.
    const bool isSomewhere = Service::Get<ISceneService>().currentSceneType() != SceneType::Unknown;
    // A loading behind the splash screen needs a scene even if one is present. A reload in the
    // background needs one only if the current type is Unknown.
    const bool needsGym = !StaysInScene() && (splashLoading || !isSomewhere);
    Service::EnableScope(Scope::GameData);
    if (needsGym && BeginsWithLessons() && TutorialManager::BeginsWithFight())
        EnterFirstFight();
    else if (needsGym)
        LoadGymScene(UserController::UserGymData()->CurrentGymType(), {this, &LoadingManager::HandleGymScene});
    else {
        FinishLoading();
        RefreshOpenPages();
    }
    // Cleared last, because needsGym depends on it. From now on HandleConnectionRestored may
    // reload the data.
    splashLoading = false;
}

bool LoadingManager::BeginsWithLessons() {
    return !TutorialManager::HasTutorialPassed() && !AccountManager::Current().skipTutorial;
}

// If the fight can't be loaded, the player starts in their gym.
void LoadingManager::EnterFirstFight() {
    constexpr int arena = 1;
    // The gym reports to the same HandleGymScene as the fight, so the loading finishes the same
    // way on both paths.
    const auto doWithout = [this] {
        TutorialManager::Force(std::nullopt);
        if (!TutorialManager::HasTutorialPassed()) TutorialManager::SetLocalTutorialStep(1);
        LoadGymScene(UserController::UserGymData()->CurrentGymType(), {this, &LoadingManager::HandleGymScene});
    };
    // After a reload, the fight that was being shown still runs in the old arena.
    constexpr bool isNewArena = true;
    Service::Get<ISceneService>().LoadFightArena(arena, {this, &LoadingManager::HandleGymScene}, {this, doWithout},
                                                 isNewArena);
}

void LoadingManager::HandleGymScene() {
    // Must be set before FinishLoading, which would otherwise complete the full loading at once,
    // even behind the splash screen.
    doneGymLoading = true;
    OnFinishGymLoading.RaiseEach();
    doneLoadingCallback();
    FinishLoading();
    // Behind the splash screen, the splash screen itself does this.
    if (!Splash::visible()) HandleAllMembersSpawned();
}

void LoadingManager::FinishLoading() {
    loadingState = LoadingStep::doneLoading;
    RegisterFunnelLoadingEvent("loading_done");
    watchdog.Stop();
    // When the scene was kept, HandleGymScene doesn't run, so the full loading has to be completed
    // here.
    if (!doneGymLoading) HandleAllMembersSpawned();
}

void LoadingManager::HandleAllMembersSpawned() {
    // Several paths lead here, but the listeners may hear of each loading only once. The flag is
    // set before the event, so they already see the loading as done. ForgetProgress clears it for
    // the next one.
    if (doneFullLoading) return;
    doneFullLoading = true;
    Preferences::Get().SetInt("StartupComplete", 1);
    OnFinishFullLoading.RaiseEach();
    // By then the main screen is open, so that an offer doesn't disappear with the splash screen.
    CallLater({&notices, &ServerNotices::Check}, 1);
}

void LoadingManager::RegisterFunnelLoadingEvent(const std::string& stepName) {
    const double now = World::Current().GetTime().RealNow();
    // Sends the time since the previous event: events at 12.5 and 14 seconds give 1.5 for the
    // second. The first one counts from the clock's zero.
    const double seconds = now - lastFunnelTime.value_or(0);
    lastFunnelTime = now;
    lastFunnelLoadingStep = stepName;
    VekAnalytics::SendLoadingStep(stepName, static_cast<float>(seconds), TutorialManager::HasTutorialPassed());
}

void LoadingManager::ForgetProgress() {
    doneGymLoading = doneFullLoading = false;
    steps.ForgetServer();
}

void LoadingManager::ReloadGameWithDevTools() {
    OpenDevTools({this, &LoadingManager::SplashReloadGame});
}

// Unlike SplashReloadGame, this leaves the gym and the service scopes as they are, so the player
// can go on during the reload.
void LoadingManager::ReloadGame() {
    splashLoading = false;
    ForgetProgress();
    WaitAndReloadGame();
}

void LoadingManager::LeaveGame() {
    ShowSplash();
    // A waiting retry would otherwise connect again after the player has left.
    reloadWait.Stop();
    steps.Stop();
    NetworkService().Disconnect();
    loadingState = LoadingStep::undefined;
}

void LoadingManager::SplashReloadGame() {
    ShowSplash();
    WaitAndReloadGame();
}

void LoadingManager::ShowSplash() {
    // Makes the next EnterFirstScene load a scene instead of keeping the present one, unless the
    // game stays in a developer scene.
    splashLoading = true;
    ForgetProgress();
    Service::DisableScope(Scope::UserInfoData);
    Service::DisableScope(Scope::GameData);
    Splash::StartLoadingRoutine();
    ResetGym(true);
}

void LoadingManager::WaitAndReloadGame() {
    // Further failures during the wait join the retry that is already planned, so they neither add
    // another one nor lengthen the delay.
    if (reloadWait.IsRunning()) return;
    Log::i("Reloading game", LogGroup::Server);
    NetworkService().Disconnect();
    reloadWait = StartRoutine(Reload());
}

Routine LoadingManager::Reload() {
    // The delays are 4, 8, 16 and 32 seconds, and then stay at 32, because the shift is at most 3.
    // The counter goes up before the wait, so HandleStepFailure sees this attempt as counted.
    co_await RealSeconds(ReconnectionDelay * (1 << std::min(reloadsInARow++, MaximumDoublings)));
    // This routine is still running when it calls Authentiate. If the handle stayed set,
    // WaitAndReloadGame would take a new failure for one that already has a retry.
    reloadWait = {};
    loadingState = LoadingStep::reloading;
    StorageClient::SetShouldResyncFromServer(); // the server may have been updated
    Authentiate();
}

void LoadingManager::HandleConnectionLost() {
    if (PopupSystem::Instance().ConnectionLostShown() || AreDevToolsOpen()) return;
    PopupSystem::Instance().ShowConnectionLostPopup(Game_Connection::MasterFail, {this, &LoadingManager::TryAgainNow});
    // Detects the server's return even when the player does nothing.
    if (!GameManager::Instance().IsSyncingTime()) GameManager::Instance().SyncTime();
}

// During the game the player gets an error with their next request. After "try again", the retry comes first.
void LoadingManager::HandleServerSilent() {
    if (!reloadWait.IsRunning()) TellTrouble();
}

// On the splash screen, shows the reason for a long wait while the game keeps trying.
void LoadingManager::TellTrouble() {
    // Another popup is left alone, since it may be waiting for the player's answer.
    if (Splash::visible() && !PopupSystem::Instance().IsShowingPopup())
        PopupSystem::Instance().ShowConnectionLostPopup(WhatKeepsThePlayerOut(), {this, &LoadingManager::TryAgainNow});
}

// A full disk comes first, because it causes many other errors.
std::string LoadingManager::WhatKeepsThePlayerOut() const {
    if (DiskReporting::IsFull()) return Game_Trouble::diskFull;
    const auto code = static_cast<CustomErrorCode>(lastFailure);
    // EnterFirstScene resets lastFailure to 0, so 0 means that no step has reported an error since
    // then. The general connection message covers that case too.
    const bool isConnection = lastFailure == 0 || code == CustomErrorCode::ClientOperationCancelled;
    return isConnection ? Game_Connection::MasterFail.Text() : OperationErrorHandler::GetErrorMessage(lastFailure);
}

void LoadingManager::TryAgainNow() {
    PopupSystem::Instance().HideConnectionLostPopup();
    // WaitAndReloadGame does nothing while a wait is running, so the old one must stop first. With
    // the counter at 0, the new wait lasts 4 seconds instead of up to 32.
    reloadWait.Stop();
    reloadsInARow = 0;
    SplashReloadGame();
}

void LoadingManager::HandleConnectionRestored(bool resyncGameData) {
    PopupSystem::Instance().HideConnectionLostPopup();
    // A loading behind the splash screen already fetches the data, so it isn't started over.
    if (!splashLoading && resyncGameData) ReloadGame();
}

// Only reports that the loading takes too long; the loading continues.
Routine LoadingManager::WatchLoading() {
    const double began = World::Current().GetTime().RealNow();
    co_await RealSeconds(SecondsToReportStuckLoading);
    Log::e("Loading time exceeded threshold of 45 seconds", LogGroup::Server);
    TellTrouble();
    // The order of the conditions matters: a hidden splash screen ends the routine before the flag
    // is set, so it doesn't use up the only report.
    if (!Splash::visible() || std::exchange(connectionStuckReported, true)) co_return;
    VekAnalytics::SendConnectionStuck(lastFunnelLoadingStep, Enumeration::Name(loadingState),
                                      static_cast<int>(std::lround(World::Current().GetTime().RealNow() - began)),
                                      NetworkService().LastOperationMilliseconds(),
                                      NetworkService().AverageOperationMilliseconds());
}

void LoadingManager::RunSyncLoops() {
    // Stopping both loops first keeps a repeated call from leaving two of the same kind running.
    shortSyncLoop.Stop();
    longSyncLoop.Stop();
    shortSyncLoop = StartRoutine(GameManager::Instance().TimeSynchronizationLoop());
    longSyncLoop = StartRoutine(GameManager::Instance().LongSyncTimeLoop());
}

}
