/*
 * Decides from the network service's state whether the player may go on, and shows a notice if
 * not. A ban comes before maintenance, and maintenance before an update. Check can run repeatedly:
 * the ban and forced update paths stop while a blocking message is up, and the maintenance path
 * while its screen is open, so notices don't pile up. Ban and maintenance both lead back to a
 * reload of the game.
 */
#include "client/startup/ServerNotices.h"

#include "base/core/Log.h"
#include "base/engine/World.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/partners/ICRMService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/Screens.h"
#include "client/startup/views/MaintenanceScreen.h"
#include "client/startup/views/Splash.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// A message that covers everything until it is answered.
bool IsShowingMessage() {
    constexpr auto blocking = MessagePopup::PanelType::blocking;
    const MessagePopup* const popup = PopupSystem::Instance().popupsCollection().GetMessagePopup(blocking, false);
    return popup && popup->IsActive();
}

}

void ServerNotices::Check() {
    const INetworkService& network = Service::Get<INetworkService>();
    if (network.IsBanned) return ShowBan();
    if (MayGoOn()) return;
    Log::i("Server state is not ready to procceed: MaintenanceMessage: " + network.MaintenanceMessage +
               " VersionStatus: " + Enumeration::Name(network.VersionStatus),
           LogGroup::Server);
}

void ServerNotices::ShowBan() {
    // The message is gone once it is answered, but the player may still be at the help desk. The
    // routine handle covers that time, so that a repeated check doesn't put the message up again.
    if (helpAboutBan.IsRunning() || IsShowingMessage()) return;
    const auto& until = Service::Get<INetworkService>().BannedUntil;
    const auto& writing = Service::Get<IGlobalizationService>();
    const std::string text =
        until ? Screens_Popup::game_accountBanned(*writing.LocalizeToShortDateTime(until->ToLocal(), false))
              : std::string(Screens_Popup::game_accountBannedPermanentaly);
    PopupSystem::Instance().ShowBlockingGamePopup(
        text, Screens_Popup::common_ok, {this, [this] { helpAboutBan = loading.StartRoutine(OpenHelpAboutBan()); }});
}

// Only the help desk can explain the ban. When the player returns from there, the game tries again: the ban may be
// over.
Routine ServerNotices::OpenHelpAboutBan() {
    auto* const desk = Service::TryGet<ICRMService>();
    if (desk && desk->isActivated()) {
        constexpr double longestWait = 5;
        desk->OpenHelpCenter(UserReportType::Support, {});
        const double end = World::Current().GetTime().RealNow() + longestWait;
        // Opening takes time, and without this wait the next one would find the desk closed and
        // reload the game at once. After 5 seconds of real time the routine stops waiting for a
        // desk that doesn't open, and reloads too.
        co_await Until([desk, end] { return desk->IsOpened() || World::Current().GetTime().RealNow() > end; });
        co_await Until([desk] { return !desk->IsOpened(); });
    }
    loading.SplashReloadGame();
}

bool ServerNotices::MayGoOn() {
    const INetworkService& network = Service::Get<INetworkService>();
    // The developer setting skips only the maintenance; the version is still checked below.
    if (!network.MaintenanceMessage.empty() && !DevTools::CurrentSettings().ByPassMaintenance) {
        OpenMaintenance();
        return false;
    }
    switch (network.VersionStatus) {
    case VersionStatus::NotifyUpdate:
        // An optional update is offered once, in the gym; the player can decline it and continue.
        if (ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main))
            CredentialsManager::ShowVersionUpdatePopup(false);
        // Screens other than the main one get here too, without an offer.
        return true;
    case VersionStatus::ForceUpdate:
        if (IsShowingMessage()) return false;
        // A new splash closes the screens and can hide the popups in its `Init`. It must start
        // first, or else it could take the update popup away.
        Splash::StartLoadingRoutine();
        CredentialsManager::ShowVersionUpdatePopup(true);
        return false;
    default:
        return true;
    }
}

// The other screens and popups lead to the game, so none of them stays.
void ServerNotices::OpenMaintenance() {
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.CurrentScreenTypeIs(Screens::Social_Maintenance)) return;
    PopupSystem::Instance().HideAll({.loginTypeStays = true, .destroyPanels = true});
    screens.CloseAllScreens();
    auto* const screen = screens.Open<MaintenanceScreen>(Screens::Social_Maintenance);
    if (!screen) return;
    // Removed only after the maintenance screen has opened, so a failure to open it leaves the
    // splash in place.
    Splash::Destroy();
    // This overload of `Init` only stores the callback. The screen runs it when the announced time
    // has passed.
    screen->Init({&loading, &LoadingManager::SplashReloadGame});
}

}
