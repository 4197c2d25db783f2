#pragma once

#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>
#include <optional>

namespace tolvex {

class FighterInfo;
struct TrainingDTO;

// Ends trainings: collects those whose time is up, finishes others for a fee or an advertisement, cancels them. The server
// decides. The end of a finished training is told when its change has reached the player's state.
class TrainingCollectingFunctions {
public:
    static ItemIdCount TrainingCompleteFee(std::int32_t multiplier, std::int32_t createdAt, std::int32_t finishesAt);
    static ItemIdCount TrainingCompleteFee(const TrainingDTO& training);

    // `onCompletedTraining` hears the server's word, `fullyFinishCallback` whether the fighter trains on.
    static void EarlyRecoverFighter(const FighterInfo& fighter, const Delegate<bool>& fullyFinishCallback,
                                    const Delegate<bool>& onCompletedTraining, bool finishingTrainingWithWatchingAd);
    // One at a time. Hears true when it was collected and the fighter is free.
    static void CollectFinishedTraining(std::int64_t fighterId, const Delegate<bool>& callback);
    static void CollectFinishedTraining(const std::optional<TrainingDTO>& training, const Delegate<bool>& callback);
    static void CancelTraining(std::int64_t fighterId, const Delegate<bool>& callback);

    // A fighter's training is over for the player too.
    static void TrainingCollectingFinished(std::int64_t fighterId, bool repeatTraining);

    // While the first steps teach how trainings are finished.
    static bool CompleteTrainingForFree();
};

}
