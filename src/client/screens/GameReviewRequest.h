#pragma once

#include "shared/enums/ChestType.h"
#include "shared/enums/FightResult.h"

namespace tolvex {

struct GymTypeGRSI;

// Asks the player to rate the game in the store, at most every second day and after something good has happened to him.
// Who went there is never asked again.
class GameReviewRequest {
public:
    // The good moments.
    static void PutOnPendingStoreReviewOnIntroMilestone(ChestType milestone);
    static void PutOnPendingStoreReviewOnGymChange(const GymTypeGRSI& previousGymType,
                                                   const GymTypeGRSI& currentGymType);
    static void PutOnPendingStoreReviewAfterFightResult(FightResult fightResult);

    static bool ShouldRequestReview();
    // Asks as soon as the hub has nothing else to say.
    static void QueueIfNeeded();
    static void RequestReviewIfNeeded();
};

}
