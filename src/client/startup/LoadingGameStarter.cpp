/*
 * Takes the game from its first scene to the start of loading. Created registers the services and
 * starts StartUp, which spreads the heavy work over several frames and then calls
 * ShowUserAgreement. Consent, whether given earlier or in the popup, leads to
 * OnUserAgreementSuccessful and WaitAndStart. From there the GameManager takes over, once the
 * storage check has called back.
 */
#include "client/startup/LoadingGameStarter.h"

#include "base/core/Log.h"
#include "base/engine/Template.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/diagnostics/RuntimeReporting.h"
#include "client/device/diagnostics/VekCrashReportHandler.h"
#include "client/foundation/GameSessionLogsController.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/partners/DataCollection.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/AccountManager.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/DeveloperHooks.h"
#include "client/startup/DiskReporting.h"
#include "client/startup/GameManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/OwnMachine.h"
#include "client/startup/views/Splash.h"
#include "client/startup/views/UserAgreementPopup.h"
#include "texts/Startup.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(LoadingGameStarter, Component) {}

// The crash handler comes first, so that it is in place for all the later steps. The object is
// kept across scenes because it carries the routines of the start-up.
void LoadingGameStarter::Created() {
    VekCrashReportHandler::Setup();
    ApplicationController::Initialize();
    Application::Get().isReady = false;
    VekServiceRegistar::RegisterAndRunAllServices();
    Object().KeepAcrossScenes();
    StartRoutine(StartUp());
}

// One heavy step per frame, so that the splash screen appears and stays animated.
Routine LoadingGameStarter::StartUp() {
    ScreensManager::Setup();
    OverlayHandler::Setup();
    Splash::StartLoadingRoutine();
    GameManager::Instance(); // handles the back key from now on
    co_await NextFrame();
    co_await NextFrame();
    LoadingManager::Instance().RegisterFunnelLoadingEvent("init_game");
    CohortsABTestingController::Init();
    co_await EndOfFrame();
    VekCrashReportHandler::LinkToLogging();
    GameSessionLogsController::Initialize();
    GameStarts();
    co_await EndOfFrame();
    co_await OwnMachine::WaitUntilReady();
    // The start-up waits here until the panel is closed, so the network services are registered
    // only after that.
    if (AccountManager::showDevTools() && !StaysInScene()) {
        OpenDevTools({});
        while (AreDevToolsOpen())
            co_await NextFrame();
    }
    StartRoutine(DiskReporting::Watch());
    ConnectionReporting::Instance();
    MemoryReporting::Instance();
    VekServiceRegistar::RegisterAndRunNetworkServices();
    // The factory asks for the active credential on each call, so it needs no update when the
    // player changes accounts.
    if (auto* const network = Service::TryGet<INetworkService>())
        network->AuthStringFactory = [] { return CredentialsManager::ActiveCredential().Auth().ToString(); };
    ShowUserAgreement();
}

void LoadingGameStarter::ShowUserAgreement() {
    VekCrashReportHandler::AppStartupFinished();
    LoadingManager::Instance().RegisterFunnelLoadingEvent("agreement_show");
    // Both conditions are needed: a player who has agreed but whose age is still 0 sees the popup
    // again.
    if (DataCollection::IsAllowed() && UserController::UserAge() > 0) return OnUserAgreementSuccessful();
    // The bar is hidden while the game waits for the player; OnUserAgreementSuccessful shows it
    // again.
    Splash::ToggleProgressBar(false);
    Application::Get().isReady = true;
    auto* popup = PopupSystem::Instance().PreparePopup<UserAgreementPopup>();
    if (popup)
        popup->Init({this, &LoadingGameStarter::OnUserAgreementSuccessful}, {this, [] { Application::Get().Quit(); }},
                    {});
}

void LoadingGameStarter::OnUserAgreementSuccessful() {
    LoadingManager::Instance().RegisterFunnelLoadingEvent("agreement_passed");
    // Both ways to consent pass through here, so this start-up doesn't enable the scope before the
    // player has agreed.
    Service::EnableScope(Scope::UserPrivacy);
    Splash::ToggleProgressBar(true);
    Splash::ChangeStatusText(Screens_Splash::checking_bundles, 0, true);
    StartRoutine(WaitAndStart());
}

Routine LoadingGameStarter::WaitAndStart() {
    // These frames give the new status text time to appear before the audio starts.
    co_await NextFrame();
    co_await NextFrame();
    AudioManager::Instance().Init();
    // Loading begins only in this callback. It doesn't wait for the localization, whose own
    // callback is empty.
    DiskReporting::CheckEnoughStorageSpace(200, {this, [] {
                                                     Service::Get<IGlobalizationService>().SyncLocalization({});
                                                     GameManager::Instance().StartGameLoading();
                                                 }});
}

}
