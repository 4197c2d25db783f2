#include "client/startup/DeepLinkRouter.h"

#include "base/core/Guarded.h"
#include "base/core/Process.h"
#include "base/engine/World.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/partners/ads/Screens.h"
#include "client/player/GameMoments.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/DeepLinkDestinations.h"
#include "client/startup/LoadingManager.h"

#include <algorithm>
#include <vector>

namespace tolvex {

namespace {

// An advertisement covers all other popups.
std::vector<PopupPanel*> PopupsInSight() {
    PopupPanel* const advertisement = PopupSystem::Instance().GetPopup(Popups::AdvertisementWindow);
    if (advertisement && advertisement->IsActive()) return {advertisement};
    return World::Current().FindComponents<PopupPanel>();
}

struct Route : Trackable {
    PopupSystem::LoadingCover cover;   // from the moment when the link can be opened until its screen is loaded
    std::vector<Ref<PopupPanel>> seen; // when the link arrived
    RoutineHandle travel;

    Route() {
        ApplicationController::DeepLinkHandler().OnDeepLinkUpdated += {this, [this](DeepLinkData&) { Begin(); }};
    }

    void Begin() {
        const auto popups = PopupsInSight();
        seen.assign(popups.begin(), popups.end());
        if (!travel.IsRunning()) travel = Service::Get<IFrameHookService>().StartRoutine(Travel());
    }
    // Asks in each frame, because many things can keep the player where they are.
    Routine Travel() {
        while (ApplicationController::DeepLinkHandler().HasPendingFeatureLink()) {
            co_await Until(&DeepLinkRouter::TryShowLoadingForPendingLink);
            const Ref<PopupPanel> open = ClosePopups();           // they would cover the new screen
            if (!open && DeepLinkRouter::CanNavigate()) Follow(); // closing a message may have reloaded the game
            cover.reset();
            if (open) co_await Until([this, open] { return !open || !open->IsActive() || IsSeen(open); });
        }
    }
    // A newer link may close what an earlier one waits for.
    bool IsSeen(const Ref<PopupPanel>& popup) const { return std::ranges::find(seen, popup) != seen.end(); }
    // Closes popups like the back key. Returns one that the player has to close: it needs an answer, or is new.
    Ref<PopupPanel> ClosePopups() {
        while (const Ref<PopupPanel> popup = PopupSystem::Instance().CurrentShowingPopup()) {
            if (std::erase(seen, popup) == 0) return popup;
            popup->CloseOnBackButton();
            if (popup && popup->IsActive()) return popup;
        }
        return nullptr;
    }
    void Follow() {
        DeepLinkHandler& handler = ApplicationController::DeepLinkHandler();
        handler.FinishProceeding();
        Guarded("the opening of a link",
                [&] { DeepLinkDestinations::Open(*handler.CurrentDeepLink(), std::exchange(cover, {})); });
    }
};

Route& GetRoute() {
    return Process::Get<Route>();
}

}

TAKE_PART(GameStarts, FeatureStage::Hub, [] { GetRoute().Begin(); });
FILL_HOOK(MayLeaveScreen, &DeepLinkRouter::CanNavigate);

// A link may do what the player could do now by pressing a button.
bool DeepLinkRouter::CanNavigate() {
    const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    const bool isWaiting = PopupSystem::Instance().IsBlockingPopupActive() && !GetRoute().cover;
    return LoadingManager::Instance().DoneFullLoading() && !IsTutorialRunning() && !IsOnboardingRunning() && screen &&
           screen->MayLeave() && !isWaiting && !Service::Get<INetworkService>().IsBanned;
}

bool DeepLinkRouter::TryShowLoadingForPendingLink() {
    Route& route = GetRoute();
    const bool canOpen = ApplicationController::DeepLinkHandler().HasPendingFeatureLink() && CanNavigate();
    if (!canOpen)
        route.cover.reset();
    else if (!route.cover)
        route.cover = PopupSystem::Instance().CoverWithLoading();
    return canOpen;
}

}
