/*
 * Shows the questions of AskYesOrNo as confirmation popups. With OnlyWhenFree, an open popup, a
 * blocking popup or an active dialogue prevents the question.
 */
#include "client/foundation/Service.h"
#include "client/partners/push/PushHooks.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

FILL_HOOK(AskYesOrNo, [](const YesOrNo& question, AskNow now) {
    PopupSystem& popups = PopupSystem::Instance();
    const auto* const dialogue = Service::TryGet<IDialogueService>();
    const bool isFree =
        !popups.IsShowingPopup() && !popups.IsBlockingPopupActive() && !(dialogue && dialogue->IsActiveDialog());
    // After false, neither yes nor no is called, so the caller must not wait for them.
    if (now == AskNow::OnlyWhenFree && !isFree) return false;
    popups.ShowConfirmationPopup(question.text, question.yes, question.no,
                                 {.highLightConfirmation = false, .yesNo = true});
    return true;
});

}
