/*
 * Applies the developer settings to the account, the assets and the running services, then saves
 * and logs them. The account comes first because starting a new game changes the settings, and
 * those changes must be saved too. Services that don't exist are skipped.
 */
#include "client/startup/DevToolsSettings.h"

#include "base/core/Hashing.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/device/diagnostics/IEngineLoggerService.h"
#include "client/device/display/IDisplayService.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/link/INetworkService.h"
#include "client/player/UserController.h"
#include "client/startup/AccountManager.h"
#include "client/startup/LocalUserData.h"
#include "client/widgets/PerformanceOverlay.h"

namespace tolvex {

namespace {

// Replaces the account's ID by a hash, because anyone who knows the ID can play as this account.
std::string ForTheLog(DevTools::ToolSettings settings) {
    // The settings were passed by value, so the hash doesn't replace the real ID. Eight hex digits
    // are enough to recognize the same account in a log.
    if (settings.socialIdString)
        settings.socialIdString =
            Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, *settings.socialIdString)).substr(0, 8);
    return ToJson(settings).Dump(2);
}

void ApplyToAccount(DevTools::ToolSettings& settings) {
    // Resets the flag while reading it, so that one request starts only one new game and isn't
    // saved for the next time.
    if (std::exchange(settings.newAccount, false)) {
        AccountManager::StartNewGame();
        settings.customSocialIdEnabled = true;
        // The new ID is copied into the settings because the lines below write them back to the
        // account manager; the old ID would otherwise return.
        settings.socialIdString = AccountManager::CustomSocialIDString();
    }
    AccountManager::SetCustomSocialIDEnabled(settings.customSocialIdEnabled);
    AccountManager::SetCustomSocialIDString(settings.socialIdString.value_or(LocalUserData::deviceID()));
    AccountManager::Current() = {.skipTutorial = settings.skipTutorial, .skipOnboarding = settings.skipOnboarding};
    // The tutorial step counts only while the tutorial is forced; nullopt ends the forcing.
    TutorialManager::Force(settings.forceTutorial ? std::optional(settings.tutorialStep) : std::nullopt);
    UserController::SetAuthWorldOverride(settings.worldIdString.value_or(""));
}

}

void DevToolsSettings::Apply() {
    DevTools::ToolSettings& settings = DevTools::CurrentSettings();
    ApplyToAccount(settings);
    AssetsDatabase::SetShowAllAssets(settings.showAllAssets);
    if (auto* const display = Service::TryGet<IDisplayService>()) display->SetDebugMode(settings.showNotchBounds);
    if (auto* const console = Service::TryGet<IEngineLoggerService>())
        console->SetEnabled(settings.deviceLoggingEnabled);
    // At the start of the game, the network service doesn't exist yet.
    if (auto* const network = Service::TryGet<INetworkService>()) network->SetServer(DevTools::ChosenServer());
    PerformanceOverlay::Show(settings.performanceMonitor || settings.serverLagPanel);
    DevTools::SaveSettings();
    Log::i("DevTools Settings Applied: \n" + ForTheLog(settings));
}

}
