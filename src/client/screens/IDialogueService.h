#pragma once

#include "base/core/Event.h"
#include "client/screens/DialogueData.h"

#include <vector>

namespace tolvex {

// Shows dialogue lines of characters, one after another. Waits for popups and hides while they are open.
class IDialogueService {
public:
    virtual ~IDialogueService() = default;

    // Replaces all waiting lines. The callback runs when the last line is closed.
    virtual void Show(const DialogueData& line, const Delegate<>& onClose = {}) = 0;
    virtual void Show(const std::vector<DialogueData>& lines, const Delegate<>& onClose = {}) = 0;
    // Closes all lines without running callbacks.
    virtual void Hide() = 0;
    virtual bool IsActiveDialog() const = 0;
    // Whether the visible line takes all presses until the player has read it.
    virtual bool BlocksScreen() const = 0;
    // Returns false if no line blocks the screen. Otherwise the back key works like a tap.
    virtual bool HandleBackKey() = 0;
    // Text ID of the visible line; 0 without a line or an ID.
    virtual std::int32_t ShownTextID() const = 0;
};

}
