#pragma once

#include "base/core/Event.h"
#include "client/screens/DialogueData.h"

#include <vector>

namespace tolvex {

// What characters say to the player, line after line. It waits for popups, and hides while they are open.
class IDialogueService {
public:
    virtual ~IDialogueService() = default;

    // Each takes the place of what still waited; the action runs when the last line is closed.
    virtual void Show(const DialogueData& line, const Delegate<>& onClose = {}) = 0;
    virtual void Show(const std::vector<DialogueData>& lines, const Delegate<>& onClose = {}) = 0;
    // Ends all at once, and tells nobody.
    virtual void Hide() = 0;
    virtual bool IsActiveDialog() const = 0;
    // Of the line on the screen; 0 when it has none, or nobody speaks.
    virtual std::int32_t ShownTextID() const = 0;

    Event<const DialogueData&> OnDialogueShowup;
};

}
