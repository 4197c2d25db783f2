#include "client/startup/DeepLinkRouter.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/fights/FightScreens.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/DeepLinkDestinations.h"
#include "client/startup/LoadingManager.h"

#include <array>

namespace tolvex {

namespace {

// Closes the popups one by one, like the back key. False if one of them stays open, or opens another one, which the
// player hasn't seen yet.
bool ClosePopups() {
    const PopupSystem& popups = PopupSystem::Instance();
    while (const int open = popups.currentPopupsCount()) {
        popups.CurrentShowingPopup()->CloseOnBackButton();
        if (popups.currentPopupsCount() >= open) return false;
    }
    return true;
}

struct Route : Trackable {
    PopupSystem::LoadingCover cover; // from the link's arrival until its screen is loaded

    Route() {
        ApplicationController::DeepLinkHandler().OnDeepLinkUpdated +=
            {this, [](DeepLinkData&) { DeepLinkRouter::TryHandlePendingDeferred(); }};
    }

    // Waits until the player has finished what they are doing, and has seen its result, such as the reward for a video.
    void WaitForPlayer() {
        const auto isFree = [] {
            const PopupSystem& popups = PopupSystem::Instance();
            return !popups.IsShowingPopup() && !popups.IsBlockingPopupActive();
        };
        Service::Get<IFrameHookService>().WaitUntil({this, isFree}, {this, &DeepLinkRouter::TryHandlePendingDeferred});
    }

    void Follow() {
        const PopupSystem::LoadingCover kept = std::exchange(cover, {});
        DeepLinkHandler& handler = ApplicationController::DeepLinkHandler();
        if (!handler.HasPendingFeatureLink() || !DeepLinkRouter::CanNavigate()) return;
        // Without a cover, a request is running. Its response belongs to the current screen.
        if (!kept || !ClosePopups()) return WaitForPlayer(); // popups would cover the new screen
        const DeepLinkData link = *handler.CurrentDeepLink();
        handler.FinishProceeding(); // marked first, because the opened screens also check for links
        try {
            DeepLinkDestinations::Open(link, kept);
        } catch (const std::exception& error) {
            Log::ex("Processing deeplink exception", error);
        }
    }
};

Route& GetRoute() {
    return Process::Get<Route>();
}

}

FILL_HOOK(HandlePendingLink, &DeepLinkRouter::TryHandlePendingDeferred);

bool DeepLinkRouter::CanNavigate() {
    // These screens are followed by others, which would cover or close the link's screen.
    constexpr VekScreen_Type busy[]{Screens::LoadingScene,      Screens::Fight_Arena_Versus,
                                    Screens::Fight_Arena_Fight, Screens::Fight_Arena_Breakdown,
                                    Screens::Fight_Gym_Fight,   Screens::TeamVsTeam_TVTVersusScreen};
    const ScreensManager& screens = ScreensManager::Instance();
    return LoadingManager::Instance().DoneFullLoading() && !IsTutorialRunning() && !IsOnboardingRunning() &&
           screens.CurrentScreen() && !screens.CurrentScreenTypeIsOneOf(busy);
}

bool DeepLinkRouter::TryShowLoadingForPendingLink() {
    Route& route = GetRoute();
    if (!ApplicationController::DeepLinkHandler().HasPendingFeatureLink() || !CanNavigate()) return false;
    PopupSystem& popups = PopupSystem::Instance();
    if (!route.cover && !popups.IsBlockingPopupActive()) route.cover = popups.CoverWithLoading();
    return true;
}

void DeepLinkRouter::TryHandlePendingDeferred() {
    if (TryShowLoadingForPendingLink())
        Service::Get<IFrameHookService>().DelayInvokeOneFrame({&GetRoute(), &Route::Follow});
}

}
