/*
 * Shows lines of dialogue one after another in a single reusable bubble and shares the screen with
 * other overlays through OverlayHandler. Show fills the queue, ShowFromQueue moves its front into
 * current, and HandleClosed goes on until the queue is empty, then runs the close callback. The
 * overlay is released only when that callback has added no new lines. While another overlay
 * interrupts, the bubble is covered, and a single new line waits for HandleResumed.
 */
#include "client/screens/DialogueService.h"

#include "base/engine/Template.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

OFFER_SERVICE(IDialogueService, DialogueService);

void DialogueService::Initialise() {
    // Lines meant for the previous user must not stay on the screen.
    MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, [this](const UserInfoUpdatedGM& message) {
                                                             if (message.IsUserChanged) Hide();
                                                         }});
}

DialoguePopup& DialogueService::Bubble() {
    if (!bubble) {
        bubble =
            TemplateOf<DialoguePopup>("GUI/ScreenElements/DialoguePopup").Make(&ScreensManager::Instance().uiRoot());
        // Starts inactive, so that IsActiveDialog stays false until a line is shown.
        bubble->Object().SetActive(false);
    }
    return *bubble;
}

void DialogueService::Show(const DialogueData& line, const Delegate<>& onClose) {
    // Replaces all waiting lines and the earlier close callback, which is dropped without being
    // called.
    queue = {line};
    onCloseAction = onClose;
    if (isInterrupted) {
        isReplaced = true;
        return;
    }
    // With a line already up, the overlay is in use and the new line replaces it directly. A line
    // that opts out of the overlay queue is also shown at once.
    if (current || !line.useOverlayQueue) return ShowFromQueue();
    QueueOverlay();
}

void DialogueService::Show(const std::vector<DialogueData>& lines, const Delegate<>& onClose) {
    // Nothing to show counts as closed at once. Lines already queued or on the screen are left
    // alone.
    if (lines.empty()) return onClose();
    queue.clear();
    // Skips a line that the player is reading right now; ID 0 means no ID and is never skipped. If
    // this leaves the queue empty, onClose runs when the current line closes.
    for (const DialogueData& line : lines)
        if (!current || line.onboardingTextID == 0 || line.onboardingTextID != current->onboardingTextID)
            queue.push_back(line);
    onCloseAction = onClose;
    QueueOverlay();
}

void DialogueService::QueueOverlay() {
    OverlayHandler::QueueOverlay(OverlayType::OnboardingMessage, {this, &DialogueService::ShowFromQueue},
                                 {this, &DialogueService::HandleInterrupted}, {this, &DialogueService::HandleResumed},
                                 {this, &DialogueService::HandleContinued});
}

// The last line has just closed, and its callback shows the next one.
void DialogueService::HandleContinued(bool isCovered) {
    if (current) return; // the new lines follow when this one is closed
    if (isCovered)
        isReplaced = true;
    else
        ShowFromQueue();
}

void DialogueService::HandleInterrupted() {
    isInterrupted = true;
    if (bubble) bubble->Cover();
}

void DialogueService::HandleResumed() {
    isInterrupted = false;
    // New lines take the place of the covered one. The flag is cleared in the same step, so the
    // next resume just brings the bubble back.
    if (std::exchange(isReplaced, false)) return ShowFromQueue();
    if (bubble) bubble->ShowPopup();
}

void DialogueService::ShowFromQueue() {
    if (queue.empty()) return OverlayHandler::OverlayFinished(OverlayType::OnboardingMessage);
    current = std::move(queue.front());
    queue.pop_front();
    const DialogueData shown = *current; // an empty line closes at once
    Bubble().Show(shown, {this, &DialogueService::HandleClosed});
}

void DialogueService::HandleClosed() {
    if (!queue.empty()) return ShowFromQueue();
    current.reset();
    // The member is emptied before the call, so a callback that calls Show can store its own close
    // action without having it wiped afterwards.
    std::exchange(onCloseAction, {})();
    // Only now may an offer open: many lessons show their sentences one by one.
    if (current || !queue.empty()) return;
    isInterrupted = false;
    OverlayHandler::OverlayFinished(OverlayType::OnboardingMessage);
}

bool DialogueService::BlocksScreen() const {
    return current && current->blockOtherActions && IsActiveDialog();
}

bool DialogueService::HandleBackKey() {
    if (!BlocksScreen()) return false;
    // BlocksScreen is true only with an active bubble, so the pointer is valid here. The back key
    // then acts as a tap on the bubble.
    bubble->OnTapped();
    return true;
}

// Drops everything, including the close callback, which does not run.
void DialogueService::Hide() {
    OverlayHandler::OverlayFinished(OverlayType::OnboardingMessage);
    current.reset();
    isInterrupted = false;
    isReplaced = false;
    queue.clear();
    onCloseAction = {};
    if (bubble) bubble->HidePopup();
}

}
