/*
 * Opens a visit with two requests in a row: the manager's profile first, then the gym. The first
 * answer starts the second request, whose answer joins both into a GymVisitScreenInfo and opens
 * the screen on it. A failure of either request, or an empty profile list, ends in the same popup.
 * The two hooks differ in the deep link flag they pass.
 */
#include "client/gym/visit/views/GymVisits.h"

#include "client/gym/GymHooks.h"
#include "client/gym/visit/GymVisitScreenInfo.h"
#include "client/gym/visit/Screens.h"
#include "client/link/Ask.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Operations.h"
#include "texts/Startup.h"

namespace tolvex {

FILL_HOOK(VisitGym, [](std::int64_t managerId) { GymVisits::Instance().Begin(managerId, false); });
FILL_HOOK(VisitGymByLink, [](std::int64_t managerId) { GymVisits::Instance().Begin(managerId, true); });

void GymVisits::Begin(std::int64_t managerId, bool fromDeepLink) {
    // Both requests get this same cover, so the loading display spans the whole chain.
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const FailCallback failed(this, [this](std::int16_t) { ShowClosedMessage(); });
    // Captures copies, because Begin has returned by the time the answer arrives.
    const auto received = [=, this](const ManagerProfileInfoResponse& answer) {
        if (answer.ManagerProfileInfos.empty()) return ShowClosedMessage();
        const auto profile = answer.ManagerProfileInfos.front();
        const auto enter = [profile, fromDeepLink](const GymInfoResponse& gym) {
            const auto visit = std::make_shared<GymVisitScreenInfo>(profile, gym);
            visit->OpenedFromDeepLink = fromDeepLink;
            auto screen = OpeningScreenBundleData::SingleScreenBundleWithoutBackground(Screens::Social_GymVisit);
            screen.Subject = GymVisitPointer(visit);
            ScreensManager::Instance().OpenNewBundleScreens(screen);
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

}
