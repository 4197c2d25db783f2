/*
 * Presets the answers and the account that the game would otherwise ask for, then waits for the
 * hub to open the requested screen. The shared `Aim` holds that screen from `OpenAfterwards` until
 * `Finish`, and `IsDone` only looks at whether it is still set.
 */
#include "client/startup/QuickStart.h"

#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/startup/AccountManager.h"
#include "client/startup/CredentialsManager.h"

namespace tolvex {

namespace {

constexpr float Settling = 1; // seconds for a new screen to receive its server data

struct Aim : Trackable {
    std::optional<VekScreen_Type> screen;

    void HandleScreen(VekScreen_Type current) {
        if (!screen || current != Screens::Main) return;
        ScreensManager& screens = ScreensManager::Instance();
        // Unsubscribes at the first arrival in the hub, so later returns to it don't open the
        // screen again.
        screens.currentScreenChanged -= {this, &Aim::HandleScreen};
        screens.CallLater({this, &Aim::Open}, Settling);
    }
    void Open() {
        // The game is in the hub already.
        if (*screen != Screens::Main) ScreensManager::Instance().Open(*screen);
        // Waits once more, so `IsDone` turns true about two seconds after the hub has appeared:
        // one before opening and one after.
        ScreensManager::Instance().CallLater({this, &Aim::Finish}, Settling);
    }
    void Finish() { screen.reset(); }
};

}

void QuickStart::AskNothing() {
    Preferences::Get().SetInt("UserAgreement", 1);
    Preferences::Get().SetInt("UserAge", 30);
    CredentialsManager::SetShouldForceLogin(false);
}

void QuickStart::LogInAs(const std::string& login) {
    AskNothing();
    AccountManager::SetCustomSocialIDEnabled(true);
    AccountManager::SetCustomSocialIDString(login);
}

void QuickStart::OpenAfterwards(VekScreen_Type screen) {
    Aim& aim = Process::Get<Aim>();
    aim.screen = screen;
    SpecialOffersController::SetOffersWanted(false);
    ScreensManager::Instance().currentScreenChanged += {&aim, &Aim::HandleScreen};
}

bool QuickStart::IsDone() {
    return !Process::Get<Aim>().screen;
}

}
