#pragma once

#include "shared/enums/ChestType.h"
#include "shared/enums/FightResult.h"

namespace tolvex {

struct GymTypeGRSI;

// Asks the player to rate the game in the store, at most every second day and only after a success. Players who went to
// the store are never asked again.
class GameReviewRequest {
public:
    // The successes after which the game may ask.
    static void PutOnPendingStoreReviewOnIntroMilestone(ChestType milestone);
    static void PutOnPendingStoreReviewOnGymChange(const GymTypeGRSI& previousGymType,
                                                   const GymTypeGRSI& currentGymType);
    static void PutOnPendingStoreReviewAfterFightResult(FightResult fightResult);

    static bool ShouldRequestReview();
    // Asks as soon as the hub shows nothing else.
    static void QueueIfNeeded();
    static void RequestReviewIfNeeded();
};

}
