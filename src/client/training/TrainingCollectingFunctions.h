#pragma once

#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Training.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

class FighterInfo;

// The subject of the popup at the end of a training. The popup reports whether the fighter continues to train.
struct EndedTraining {
    TrainingDTO training;
    bool canBeRepeated = true;
    std::shared_ptr<bool> isRepeated = std::make_shared<bool>(false);
};

// Ends trainings: collects finished ones, completes others for a fee or an advertisement, or cancels them. The server
// decides. Callers learn of the end after the player's state was updated.
class TrainingCollectingFunctions {
public:
    static ItemIdCount TrainingCompleteFee(std::int32_t multiplier, std::int32_t createdAt, std::int32_t finishesAt);
    static ItemIdCount TrainingCompleteFee(const TrainingDTO& training);
    // Empty for a training that has ended, which the server doesn't charge for.
    static ItemIdCounts PriceToFinish(const TrainingDTO& training);

    // `onCompletedTraining` receives the server's response. `fullyFinishCallback` receives true once the fighter is
    // free, and false if the fighter still trains: after a repeat, without enough money, or when the server refuses.
    static void EarlyRecoverFighter(const FighterInfo& fighter, const Delegate<bool>& fullyFinishCallback,
                                    const Delegate<bool>& onCompletedTraining, bool finishingTrainingWithWatchingAd);
    // For players who want to do something else with the fighter, the machine or the trainer. Collects a finished
    // training. Asks whether to end a running one for its price; a free one ends at once. The result then offers no new
    // training. `onFree` receives whether the fighter is free now.
    static void MakeFree(const TrainingDTO& training, const std::string& question, const Delegate<bool>& onFree);
    // Handles one training at a time. The callback receives true when it was collected and the fighter is free.
    static void CollectFinishedTraining(std::int64_t fighterId, const Delegate<bool>& callback);
    static void CollectFinishedTraining(const std::optional<TrainingDTO>& training, const Delegate<bool>& callback);
    static void CancelTraining(std::int64_t fighterId, const Delegate<bool>& callback);
    // Collects finished trainings and cancels the others without telling the player. The callback receives true when no
    // fighter trains any more.
    static void FinishAllTrainings(const Delegate<bool>& callback);

    // Handles a training that the server has ended. If the player asked for it, its results are shown one by one before
    // the waiting callers are notified.
    static void HandleEnded(const TrainingDTO& training);
    // The same for trainings that ended because of another action, such as moving to a better gym.
    static void ShowEnded(const std::vector<TrainingDTO>& trainings);

    // True while the tutorial teaches how to finish trainings.
    static bool CompleteTrainingForFree();
};

}
