/*
 * Drives the start of the game as a chain of callbacks: the feature list, the credentials, the
 * login, the check that the identity can be kept, and finally the loading. Where the player has to
 * decide something, the chain stops at a popup and the chosen button continues it. Beside this,
 * two endless routines keep the clock in step with the server and share two flags, one for a
 * wanted and one for a running time request. The class also passes the back key to whatever is on
 * top: popup, dialogue, back key component, screen or title bar.
 */
#include "client/startup/GameManager.h"

#include "base/core/CustomDate.h"
#include "base/core/ServerDateTime.h"
#include "base/ui/VekInput.h"
#include "client/appearance/IconManager.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/device/diagnostics/VekCrashReportHandler.h"
#include "client/device/features/IDeviceFeatureService.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/hub/TutorialManager.h"
#include "client/link/INetworkService.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/BackKey.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekScreen.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/LocalUserData.h"
#include "client/startup/views/Splash.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Settings.h"
#include "texts/Startup.h"
#include "texts/Trouble.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GameManager, Component) {}

namespace {

constexpr double MaxTimeSyncInterval = 30;
// Seconds by which the measured time may differ from the waited time before the server is asked.
constexpr double TimeSyncSensitivity = 0.75;
constexpr double LongSyncTimeInterval = 300;
constexpr double LongestWaitForFeatures = 10;
constexpr float SecondsBetweenToggles = 0.5F;

}

void GameManager::Started() {
    ui::VekInput::Initialize();
    ui::VekInput::OnBackPressed() += {this, &GameManager::ProceedBackButton};
    Application::Get().OnPause += {this, &GameManager::HandlePause};
}

void GameManager::Frame() {
    untilWidgetsToggle -= World::Current().GetTime().Delta();
    // A double tap can be reported in several frames. After a toggle the gesture is ignored for
    // half a second, so one double tap doesn't hide the widgets and show them again.
    if (!DevTools::CurrentSettings().hideUIGesture || untilWidgetsToggle >= 0) return;
    const std::vector<Touch> touches = ui::VekInput::touches();
    if (std::ranges::none_of(touches, [](const Touch& touch) { return touch.tapCount > 1; })) return;
    ScreensManager::Instance().ToggleUICameras();
    untilWidgetsToggle = SecondsBetweenToggles;
}

void GameManager::StartGameLoading() {
    Log::i("StartGameLoading", LogGroup::GameManager);
    Splash::ChangeStatusText(Screens_Splash::loginning, 3, true);
    LoadingManager::Instance().SetLoadingState(LoadingStep::loginning);
    LoadingManager::Instance().RegisterFunnelLoadingEvent("loginserver_checking_features");
    Service::Get<INetworkService>().OnDisconnected += {this, &GameManager::MarkTimeToSync};
    // A late list still disables the blocked features, but the start doesn't wait for it any longer.
    const Delegate<> next(this, &GameManager::InitCredentials);
    // The timer is set before the download begins, so that even an answer that comes at once finds
    // the call pending. Whichever comes first, the answer or the ten seconds, continues the start,
    // and it continues once.
    CallLater(next, LongestWaitForFeatures);
    Service::Get<IDeviceFeatureService>().DownloadFeatureList({this, [this, next] {
                                                                   VekServiceRegistar::DisableBlockedServices();
                                                                   // If the call is no longer pending, the time ran out
                                                                   // and InitCredentials has already run. Going on here
                                                                   // would start a second login.
                                                                   if (!IsCallPending(next)) return;
                                                                   CancelCall(next);
                                                                   next();
                                                               }});
}

void GameManager::InitCredentials() {
    Service::EnableScope(Scope::DeviceFeatures);
    VekCrashReportHandler::SetInitialUserProperties();
    LoadingManager::Instance().RegisterFunnelLoadingEvent("credentials_init");
    CredentialsManager::Init({this, &GameManager::LoginToService});
}

// The order of the checks matters. A forgotten guest is asked before anything else, a forced
// choice comes next, and only then does an existing login lead straight to the loading.
void GameManager::LoginToService() {
    LoadingManager::Instance().RegisterFunnelLoadingEvent("credentials_loginning");
    const ICredential& active = CredentialsManager::ActiveCredential();
    const bool isGuest = CredentialsManager::ActiveLoginInfoKindIsDeviceOrGuest();
    if (isGuest && LocalUserData::IsForgotten()) return AskWhoPlays();
    // New players must choose a login type, until they have chosen one or finished the tutorial.
    if (CredentialsManager::ShouldForceLogin() && isGuest) return ChooseLogin();
    if (active.IsLoggedIn()) return StartLoading();
    // A failed login doesn't stop the start: the result is ignored and the loading begins in
    // either case.
    const Delegate<bool> whateverHappens{this, [this](bool) { StartLoading(); }};
    if (active.IsAvailable())
        return CredentialsManager::Login(CredentialsManager::ActiveInfoKind(), whateverHappens, false);
    PopupSystem::Instance().ShowMessagePopup(Screens_Settings::authNotAvailable,
                                             {this, [whateverHappens] {
                                                  // The unavailable login type is replaced by the
                                                  // device account, which needs nothing but this
                                                  // device, before the login is tried.
                                                  CredentialsManager::SetActiveInfoKind(LoginInfoKind::DeviceId);
                                                  CredentialsManager::Login(LoginInfoKind::DeviceId, whateverHappens,
                                                                            false);
                                              }});
}

void GameManager::ChooseLogin() {
    ScreensManager::Instance().HideBackMask();
    // The start now waits for the player, as it does in the two popups below, and each of these
    // places sets this flag first.
    Application::Get().isReady = true;
    CredentialsManager::ChooseLoginType({this, [this](LoginInfoKind) {
                                             // The choice has been made, so the next start won't
                                             // demand it again.
                                             CredentialsManager::SetShouldForceLogin(false);
                                             StartLoading();
                                         }});
}

// The guest account of this device can't be found, so the player must decide whether to start a new one.
void GameManager::AskWhoPlays() {
    Application::Get().isReady = true;
    PopupSystem::Instance().ShowBlockingGamePopup(Game_Trouble::deviceForgot, "", {this, &GameManager::ChooseLogin});
}

// Device and guest accounts depend on an identity stored on this device. If it can't be kept, the
// player is told before loading; other login types skip this test.
void GameManager::StartLoading() {
    if (CredentialsManager::ActiveLoginInfoKindIsDeviceOrGuest() && !LocalUserData::KeepIdentity())
        return TellThatNothingIsKept();
    LoadGame();
}

// Retry goes through StartLoading and so tries to keep the identity again, which can bring this
// message back. Playing anyway calls LoadGame directly and skips the test.
void GameManager::TellThatNothingIsKept() {
    Application::Get().isReady = true;
    PopupSystem::Instance().ShowConfigurableMessagePopup({.Text = Game_Trouble::deviceForgets,
                                                          .OnConfirmCallback = {this, &GameManager::StartLoading},
                                                          .OnCancelCallback = {this, &GameManager::LoadGame},
                                                          .OnConfirmText = Game_Common::retry,
                                                          .OnCancelText = Game_Trouble::playAnyway});
}

void GameManager::LoadGame() {
    // A player who has passed the tutorial is no longer forced to choose a login type, even if
    // they never chose one.
    if (TutorialManager::HasTutorialPassed()) CredentialsManager::SetShouldForceLogin(false);
    LoadingManager::Instance().RegisterFunnelLoadingEvent("start_game_loading");
    LoadingManager::Instance().StartLoadingGame({this, &GameManager::HandleLoaded});
}

void GameManager::HandleLoaded() {
    Log::i("Init", LogGroup::GameManager);
    // The member is emptied before the action runs, so it can't run twice, and an action that sets
    // a new one doesn't lose it. Before the tutorial is passed the action stays stored for a later
    // loading.
    if (TutorialManager::HasTutorialPassed()) std::exchange(onFinishLoadAction, {})();
}

bool GameManager::IsReadyToSendTimeOperation() const {
    // Time requests are held back until the loading has moved beyond the login step.
    return LoadingManager::Instance().CurrentLoadingState() > LoadingStep::loginning;
}

// This doesn't check whether a request is already running; both loops test isSyncingTime before
// they call it.
void GameManager::SyncTime(Delegate<> onComplete, FailCallback onFailed) {
    isSyncingTime = true;
    TimeRequest request;
    request.ClientTime = CustomDate::ToCustomDate(DateTime::UtcNow());
    const auto received = [this, onComplete](const TimeResponse& response) {
        // Both flags are cleared before onComplete, so the callback sees a finished
        // synchronisation and may start another.
        shouldSyncTime = isSyncingTime = false;
        // A server time of zero leaves the clock unchanged, but the request still counts as
        // answered.
        if (response.ServerTime != 0) CustomDate::UpdateServerTime({response.ServerTime, DateTimeKind::Utc});
        ServerDateTime::DateTimeSynced();
        onComplete();
    };
    const auto failed = [this, onFailed](std::int16_t code) {
        // shouldSyncTime stays as it was, so a wanted synchronisation that failed is tried again
        // at the loop's next turn.
        isSyncingTime = false;
        onFailed(code);
    };
    Service::Get<INetworkService>().SendOperationRequest(Operations::TimeOp, request, {this, received}, {this, failed});
}

Routine GameManager::TimeSynchronizationLoop() {
    while (true) {
        const DateTime before = CustomDate::ServerNow();
        co_await RealSeconds(currentTimeSyncInterval);
        // Compares the clock's progress with the time waited. If the loop waited 1 second but the
        // clock moved by 5, the difference of 4 exceeds 0.75 and the server is asked. A clock that
        // moved by 1.2 is accepted.
        const double elapsed = (CustomDate::ServerNow() - before).TotalSeconds();
        const bool hasDrifted = std::abs(elapsed - currentTimeSyncInterval) > TimeSyncSensitivity;
        if (!IsReadyToSendTimeOperation() || isSyncingTime || (!shouldSyncTime && !hasDrifted)) continue;
        SyncTime();
        // The interval grows only when a request is sent: 1, 2, 4, 8, 16, then 30 instead of 32.
        // Turns without a request keep the present interval.
        currentTimeSyncInterval = std::min(2 * currentTimeSyncInterval, MaxTimeSyncInterval);
    }
}

Routine GameManager::LongSyncTimeLoop() {
    while (true) {
        co_await RealSeconds(LongSyncTimeInterval);
        // Asks even when no drift was noticed, because a small error that stays below the short
        // loop's limit at each turn could add up.
        if (IsReadyToSendTimeOperation() && !isSyncingTime) SyncTime();
    }
}

void GameManager::HandlePause(bool paused) {
    // Only marks the need after a pause; the request itself waits for the short loop, which checks
    // whether one may be sent.
    if (!paused) shouldSyncTime = true;
}

void GameManager::CleanLocalData() {
    // An exception ends the deletions at that point and is logged, so the caller goes on with
    // whatever could be deleted.
    try {
        AssetsDatabase::DeletePersistantAssets();
        IconManager::DeleteIconsPersistantCache();
        if (auto* const network = Service::TryGet<INetworkService>()) network->DeleteCachedResources();
    } catch (const std::exception& error) {
        Log::ex("Exception occurred when cleaning storage", error, LogGroup::GameManager);
    }
}

// Works from the top layer down and stops at the first one that takes the key, so a press doesn't
// reach something the player can't use at the moment.
void GameManager::ProceedBackButton() {
    const PopupSystem& popups = PopupSystem::Instance();
    PopupPanel* const popup = popups.CurrentShowingPopup();
    if (popups.IsBlockingPopupActive() && !dynamic_cast<MessagePopup*>(popup)) return; // it is behind the loading sign
    if (popup) {
        const bool isNotice = !popup->ShouldBlockOverlays();
        // If closing a notice takes the count from 1 to 0, the same press goes on to the screen
        // below. If the notice is followed by another popup, the count is still 1 and the press
        // ends here. The repeated call ends because each one needs a lower count.
        const int before = popups.currentPopupsCount();
        popup->CloseOnBackButton();
        // The player wants to leave what is below the notice, but hasn't seen a popup that follows it.
        if (isNotice && popups.currentPopupsCount() < before) ProceedBackButton();
        return;
    }
    auto* const dialogue = Service::TryGet<IDialogueService>();
    if (dialogue && dialogue->HandleBackKey()) return; // the screen can't be pressed either
    const ScreensManager& screens = ScreensManager::Instance();
    VekScreen* screen = screens.CurrentScreen();
    if (!screen || Splash::visible()) return;
    const auto open = screens.uiRoot().GetComponentsInChildren<BackKey>();
    if (!open.empty()) return open.back()->press.RaiseEach(); // it is on top of the others
    // Few screens handle the back key themselves; on the others it works like the title bar's back button.
    if (auto* closable = dynamic_cast<ICloseOnBackButton*>(screen)) return closable->CloseOnBackButton();
    if (TitleWithCross* bar = screens.CurrentTitleWithCross()) bar->CloseOnBackButton();
}

void GameManager::ShowCloseGamePopup() {
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::game_quit, &ApplicationController::SuspendApplication,
                                                  {}, {.highLightConfirmation = false, .yesNo = true});
}

}
