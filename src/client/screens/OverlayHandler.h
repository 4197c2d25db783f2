#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"

namespace tolvex {

// In this order one gives way to the next.
ENUMERATION(OverlayType, std::int32_t, None = 0, ClaimQuestPopup = 1, OnboardingMessage = 2, StoreReviewPopup = 3,
            TrainingProgressPopup = 4, QuestProgression = 5, LENS = 6, PrestigeProgressionTowardsGym = 7,
            VIPProgress = 8, Offers = 9);

// Notices that lie over a screen without stopping the player. A feature queues its own; it is shown when the screen
// and the others permit, and hidden while a popup is open. There is one of each type until its feature reports it
// finished, which it must do however it ends.
class OverlayHandler {
public:
    // Before the first screen, so that it hears of what covers one.
    static void Setup();

    static void QueueOverlay(OverlayType type, Delegate<> onTrigger, Delegate<> onInterrupt = {},
                             Delegate<> onResume = {}, Delegate<bool> onUpdate = {});
    static void OverlayFinished(OverlayType type);

    // Whether this moment is right for it, whatever else is shown.
    static bool IsPermitted(OverlayType type);
    // The player looks at a fight, or prepares one, and is left alone.
    static bool IsPlayerBusy();

    static void PauseOverlays();
    static void ResumeShowingOverlays(bool showNewOverlays);
    static void ClearOverlays();
};

}
