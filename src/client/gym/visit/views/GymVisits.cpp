#include "client/gym/visit/views/GymVisits.h"

#include "client/gym/GymHooks.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"
#include "client/gym/visit/Screens.h"
#include "client/link/Ask.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/LoadingManager.h"
#include "shared/messages/Operations.h"
#include "texts/Popups.h"
#include "texts/Startup.h"

namespace tolvex {

FILL_HOOK(VisitGym, [](std::int64_t managerId) { GymVisits::Instance().Begin(managerId, false); });
FILL_HOOK(VisitedManager, []() -> std::int64_t {
    const GymVisitPointer visit = GymVisits::InView();
    return visit ? visit->ManagerID : 0;
});
FILL_HOOK(VisitGymByLink, [](std::int64_t managerId) { GymVisits::Instance().Begin(managerId, true); });

GymVisitPointer GymVisits::InView() {
    const GymType* const gym = GymType::Current();
    return gym ? gym->Visit() : nullptr;
}

void GymVisits::Begin(std::int64_t managerId, bool fromDeepLink) {
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const Delegate<std::int16_t> failed(this, [this](std::int16_t) { ShowClosedMessage(); });
    const auto received = [=, this](const ManagerProfileInfoResponse& answer) {
        if (answer.ManagerProfileInfos.empty()) return ShowClosedMessage();
        const auto profile = answer.ManagerProfileInfos.front();
        const auto enter = [this, profile, fromDeepLink](const GymInfoResponse& gym) {
            const auto visit = std::make_shared<GymVisitScreenInfo>(profile, gym);
            visit->OpenedFromDeepLink = fromDeepLink;
            Enter(visit);
        };
        Ask(Operations::GymInfoOp, {.UserId = managerId},
            {.answered = {this, enter}, .failed = failed, .failure = Failure::IsSilent, .during = cover});
    };
    Ask(Operations::ManagerProfileInfoOp, {.UserId = managerId},
        {.answered = {this, received}, .failed = failed, .failure = Failure::IsSilent, .during = cover});
}

// The manager no longer exists or doesn't allow visits.
void GymVisits::ShowClosedMessage() {
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::DeepLink::GymUnavailable);
}

void GymVisits::Enter(const GymVisitPointer& visit) {
    ScreensManager::Instance().CloseTitleWithCross();
    const auto open = [visit] {
        auto screen = OpeningScreenBundleData::SingleScreenBundleWithoutBackground(Screens::Social_GymVisit);
        screen.Subject = visit;
        ScreensManager::Instance().CloseCurrentBundleScreens(); // the loading screen
        ScreensManager::Instance().OpenNewBundleScreens(screen);
    };
    Show(visit, {this, open});
}

void GymVisits::Show(const GymVisitPointer& visit, const Delegate<>& onShown) {
    ScreensManager& screens = ScreensManager::Instance();
    screens.Open(Screens::LoadingScene);
    screens.MarkShouldReloadGym(); // so that the hub loads the player's own gym
    const auto loaded = [onShown] {
        GymType* const gym = GymType::Current();
        gym->WhenSpawned({gym, [gym, onShown] { gym->Members().WhenSpawned(onShown); }});
    };
    GymType::ShowNext(visit);
    LoadingManager::Instance().LoadGymScene(visit->GymType, {this, loaded}, {this, &GymVisits::ShowErrorMessage},
                                            false);
}

void GymVisits::ShowErrorMessage() {
    GymType::ShowNext(nullptr);
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Screens_Popup::GymLoadingFail(""),
                                             {this, [] { ScreensManager::Instance().OpenMainScreen(); }});
}

// Returns to the previous visit, or to the player's own gym and last screen.
void GymVisits::GoHome(const GymVisitScreenInfo& from) {
    ScreensManager& screens = ScreensManager::Instance();
    if (from.OpenedFromDeepLink) return screens.OpenMainScreen();
    screens.CloseCurrentBundleScreens();
    if (screens.ContainsScreenType(Screens::Social_GymVisit))
        return screens.ReturnToScreentype(Screens::Social_GymVisit, Screens::Main);
    const auto back = [] {
        ScreensManager& screens = ScreensManager::Instance();
        screens.MarkGymReloaded();
        ShowGymWorld(false, {}); // the screen in front hides it
        SpawnGymMembers({});
        screens.OpenPreviousBundleScreen();
    };
    screens.Open(Screens::LoadingScene);
    LoadGymScene({this, back});
}

}
