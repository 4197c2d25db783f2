#pragma once

#include "client/screens/Screen.h"
#include "shared/enums/Unlocks.h"

#include <cstdint>
#include <span>

namespace tolvex {

// The short tutorials for new features. Stores the player's progress in each, also after a restart; the feature's own
// screens know the texts and highlights of each step.
class FeaturesTutorialController {
public:
    // The tutorial on base stats leaves the shop at the first of these steps, guides the player up to the second, and
    // ends at the next training.
    static constexpr int LeavesShop = 11, TrainsBaseStats = 14;
    // It gives this trainer and this machine.
    static constexpr std::int16_t GivenTrainer = 1, GivenMachine = 5;

    // Started and not finished. Otherwise, all questions about steps return false.
    static bool ShouldShowFeatureTutorial(Unlocks feature);
    static bool IsTutorialFinished(Unlocks feature);

    static int GetStepCount(Unlocks feature);
    static bool IsFeatureOnStep(Unlocks feature, int step);
    // `max` is exclusive.
    static bool IsFeatureBetweenSteps(Unlocks feature, int min, int max);

    // Also restarts a tutorial.
    static void StartFeatureTutorial(Unlocks feature);
    // False when the tutorial isn't running, or isn't at that step.
    static bool ProceedToNextStepOfUnlockTutorial(Unlocks feature, int fromStep);
    // Never goes back.
    static bool ProceedToStepOnFeature(Unlocks feature, int newStep);
    static void MarkFeatureTutorialAsSeen(Unlocks feature);
    // For a screen of the tutorial that closes. If the whole game closes, the tutorial continues at the next start.
    static void LeaveFeatureTutorial(Unlocks feature);
    // Gladiators may have been unlocked while the player was offline or on another device.
    static void CheckShouldShowGladiatorTutorial();
};

}
