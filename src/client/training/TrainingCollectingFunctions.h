#pragma once

#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Training.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

class FighterInfo;

// What the popup at a training's end is about. It tells whether the fighter trains on.
struct EndedTraining {
    TrainingDTO training;
    bool canBeRepeated = true;
    std::shared_ptr<bool> isRepeated = std::make_shared<bool>(false);
};

// Ends trainings: collects those whose time is up, finishes others for a fee or an advertisement, cancels them. The server
// decides. The end of a finished training is told when its change has reached the player's state.
class TrainingCollectingFunctions {
public:
    static ItemIdCount TrainingCompleteFee(std::int32_t multiplier, std::int32_t createdAt, std::int32_t finishesAt);
    static ItemIdCount TrainingCompleteFee(const TrainingDTO& training);

    // `onCompletedTraining` hears the server's word; `fullyFinishCallback` true once the fighter is free, false when he
    // trains on, be it that he began again, that the player cannot pay or that the server refuses.
    static void EarlyRecoverFighter(const FighterInfo& fighter, const Delegate<bool>& fullyFinishCallback,
                                    const Delegate<bool>& onCompletedTraining, bool finishingTrainingWithWatchingAd);
    // Lets the player end it for its price, and asks him before; what costs nothing ends at once. `onFree` hears whether
    // the fighter is free now.
    static void OfferToFinish(const TrainingDTO& training, const std::string& question, const Delegate<bool>& onFree);
    // One at a time. Hears true when it was collected and the fighter is free.
    static void CollectFinishedTraining(std::int64_t fighterId, const Delegate<bool>& callback);
    static void CollectFinishedTraining(const std::optional<TrainingDTO>& training, const Delegate<bool>& callback);
    static void CancelTraining(std::int64_t fighterId, const Delegate<bool>& callback);
    // Collects what is over and calls off the rest, without a word to the player. Hears true when nobody trains any more.
    static void FinishAllTrainings(const Delegate<bool>& callback);

    // The server has ended a training. When the player asked for it, he sees what it brought, one after the other; then
    // it is over for whoever waits.
    static void HandleEnded(const TrainingDTO& training);
    // The same for those that ended together with something else, as when he moves into a better gym.
    static void ShowEnded(const std::vector<TrainingDTO>& trainings);

    // While the first steps teach how trainings are finished.
    static bool CompleteTrainingForFree();
};

}
