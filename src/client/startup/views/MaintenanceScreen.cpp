/*
 * Counts down to the announced end of the maintenance and then calls the stored callback, with at
 * least 15 seconds between two tries. UpdateTimer reads the end from the network service each
 * time, so a changed announcement shows at the next update. Connections are blocked from Shown
 * until Hidden.
 */
#include "client/startup/views/MaintenanceScreen.h"

#include "base/core/ServerDateTime.h"
#include "base/core/Texts.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/ScreenHooks.h"
#include "client/startup/CredentialsManager.h"

namespace tolvex {

namespace {

constexpr double SecondsBetweenTries = 15;

}

DESCRIBE(MaintenanceScreen, VekScreen) {
    FIELDS(MaintenanceTime, updateIntervalSeconds);
    HANDLERS(OnBackroundTouch);
}

void MaintenanceScreen::Init() {
    VekScreen::Init();
    CallRepeatedly({this, &MaintenanceScreen::UpdateTimer}, 0, updateIntervalSeconds);
    UpdateTimer();
}

void MaintenanceScreen::Shown() {
    VekScreen::Shown();
    CredentialsManager::SetConnectionBlocked(true);
}

void MaintenanceScreen::Hidden() {
    CredentialsManager::SetConnectionBlocked(false);
    VekScreen::Hidden();
}

void MaintenanceScreen::UpdateTimer() {
    const auto* network = Service::TryGet<INetworkService>();
    const auto until = network ? network->MaintenanceUntil : std::nullopt;
    // Without a network service or an announced end, the maintenance counts as over, so the screen
    // keeps trying instead of waiting for a time that never comes.
    if (until && !ServerDateTime::TimeHasExpired(*until)) {
        const auto left = static_cast<std::int32_t>(ServerDateTime::LeftUntil(*until).TotalSeconds());
        MaintenanceTime->SetText(Texts::Get("Screens/Maintenance/Estimated_Time") + Util::IntToTimeString(left, 2));
        return;
    }
    MaintenanceTime->SetText(Texts::Get("Screens/Maintenance/Time_elapsed"));
    const double now = World::Current().GetTime().RealNow();
    // `Init()` already runs this method, possibly before the other `Init` has stored a callback.
    // `nextTry` starts at 0, so the first try isn't delayed; after one at second 100 the next
    // comes at 115 or later.
    if (!onContinue || now < nextTry) return;
    nextTry = now + SecondsBetweenTries;
    onContinue();
}

void MaintenanceScreen::OnBackroundTouch() {
    ShowAdminPanel();
}

}
