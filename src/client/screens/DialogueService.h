/*
 * Declares the service that owns the dialogue queue and its one bubble. A line is either waiting
 * in queue or held in current, and the two flags record what happened while another overlay was on
 * top.
 */
#pragma once

#include "client/foundation/VekServiceRegistar.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/views/DialoguePopup.h"

#include <deque>
#include <optional>

namespace tolvex {

class DialogueService : public Trackable, public IDialogueService, public IServiceBase {
public:
    void Initialise() override;
    void Show(const DialogueData& line, const Delegate<>& onClose) override;
    void Show(const std::vector<DialogueData>& lines, const Delegate<>& onClose) override;
    void Hide() override;
    // Also false when the bubble exists but it or one of its parents is inactive.
    bool IsActiveDialog() const override { return bubble && bubble->Object().ActiveInHierarchy(); }
    bool BlocksScreen() const override;
    bool HandleBackKey() override;
    // 0 means that no line is visible or that the visible one has no ID.
    std::int32_t ShownTextID() const override { return current && IsActiveDialog() ? current->onboardingTextID : 0; }

private:
    DialoguePopup& Bubble();
    void QueueOverlay();
    void ShowFromQueue();
    void HandleClosed();
    void HandleContinued(bool isCovered);
    void HandleInterrupted();
    void HandleResumed();

    std::deque<DialogueData> queue;
    // Stays set while the bubble is covered, and is empty between the last line's closing and the
    // next one.
    std::optional<DialogueData> current;
    bool isInterrupted = false;
    bool isReplaced = false; // by new lines while interrupted
    Delegate<> onCloseAction;
    Ref<DialoguePopup> bubble; // destroyed together with the user interface
};

}
