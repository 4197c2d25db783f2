#pragma once

#include "client/screens/Screen.h"
#include "shared/enums/Unlocks.h"

#include <span>

namespace tolvex {

// The short lesson that comes with a new feature. Here is how far the player is in each, also after a restart; what is lit
// and said at a step the feature's own screens know.
class FeaturesTutorialController {
public:
    // The lesson on base stats leads the player up to here, and ends at his next training.
    static constexpr int TrainsBaseStats = 14;

    // Begun, and not at its end. Every question about a step is answered with no outside of this.
    static bool ShouldShowFeatureTutorial(Unlocks feature);
    static bool IsTutorialFinished(Unlocks feature);

    static int GetStepCount(Unlocks feature);
    static bool IsFeatureOnStep(Unlocks feature, int step);
    // `max` is no longer part of it.
    static bool IsFeatureBetweenSteps(Unlocks feature, int min, int max);

    // Also begins one anew.
    static void StartFeatureTutorial(Unlocks feature);
    // False when the lesson does not run, or is not at that step.
    static bool ProceedToNextStepOfUnlockTutorial(Unlocks feature, int fromStep);
    // Never back.
    static bool ProceedToStepOnFeature(Unlocks feature, int newStep);
    static void MarkFeatureTutorialAsSeen(Unlocks feature);
    // They may have opened while he did not play here.
    static void CheckShouldShowGladiatorTutorial();
};

}
