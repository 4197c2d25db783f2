#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"

namespace tolvex {

// Sorted by priority, lowest first.
ENUMERATION(OverlayType, std::int32_t, None = 0, ClaimQuestPopup = 1, OnboardingMessage = 2, StoreReviewPopup = 3,
            TrainingProgressPopup = 4, QuestProgression = 5, LENS = 6, PrestigeProgressionTowardsGym = 7,
            VIPProgress = 8, Offers = 9);

// Notices that appear over a screen without blocking the player. Features queue their own notices. A notice is shown
// when the screen and the other notices permit it, and is hidden while a popup is open. Only one of each type can
// exist, so the feature must always report when it has finished.
class OverlayHandler {
public:
    // Call before the first screen opens, so that no event is missed.
    static void Setup();

    static void QueueOverlay(OverlayType type, Delegate<> onTrigger, Delegate<> onInterrupt = {},
                             Delegate<> onResume = {}, Delegate<bool> onUpdate = {});
    static void OverlayFinished(OverlayType type);

    // Whether the screen and the visible overlays permit this type now.
    static bool MayStart(OverlayType type);
    // The player watches or prepares a fight, or waits for the next screen, and must not be disturbed.
    static bool IsPlayerBusy();

    static void PauseOverlays();
    static void ResumeShowingOverlays(bool showNewOverlays);
    static void ClearOverlays();
};

}
