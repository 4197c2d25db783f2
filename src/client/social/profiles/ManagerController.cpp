/*
 * Requests a manager's profile and the factors of the player's score. The answers arrive later,
 * through delegates or in a popup, so whatever is needed until then is kept in shared objects
 * handed to the request.
 */
#include "client/social/profiles/ManagerController.h"

#include "client/link/Ask.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/Screens.h"
#include "shared/messages/Operations.h"
#include "texts/Startup.h"

namespace tolvex {

void ManagerController::GetManagerProfileInfo(std::int64_t userID,
                                              const Delegate<const ManagerProfileInfoDTO&>& onComplete,
                                              const Delegate<>& onFail) {
    const auto asked = std::make_shared<Answers>(Answers{onComplete, onFail});
    Ask(Operations::ManagerProfileInfoOp, {.UserId = userID},
        {.answered = {asked, &Answers::Tell}, .failed = {asked, &Answers::Fail}});
}

void ManagerController::Answers::Tell(const ManagerProfileInfoResponse& response) {
    // A response without a profile counts as a failure, although the request itself succeeded.
    if (!response.ManagerProfileInfos.empty()) return told(*response.ManagerProfileInfos.front());
    // The caller reacts first, for example by closing its popup, and the message follows.
    failed();
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::DeepLink::FriendUnavailable);
}

void ManagerController::GetManagerScoreSummary(const Completion<>& done) {
    // No handler here calls done; it is held together with the loading cover for the duration of
    // the request.
    struct Waiting {
        Completion<> done;
        PopupSystem::LoadingCover cover;
    };
    Ask(Operations::GetManagerScoreOp, {},
        {.answered =
             [](const GetManagerScoreResponse& response) {
                 PopupSystem::Instance().Show(Popups::ManagerScoreSummaryPopup, response.factors);
             },
         .during = std::make_shared<Waiting>(Waiting{done, PopupSystem::Instance().CoverWithLoading()})});
}

}
