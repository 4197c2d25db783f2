#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "client/foundation/CountDownTimer.h"
#include "shared/messages/Training.h"

#include <optional>
#include <vector>

namespace tolvex {

struct LoginBatchResponse;

// The running trainings, one per fighter, as last reported by the server.
class Trainings : public Trackable {
public:
    static void Load(const LoginBatchResponse& response);
    static void Update(const TrainingDTO& training);
    static std::vector<TrainingDTO> All();
    static std::optional<TrainingDTO> Find(std::int64_t fighterId);
    // The training on this item of the gym.
    static std::optional<TrainingDTO> AtItem(std::int64_t boughtId);
    static std::optional<TrainingDTO> WithTrainer(std::int16_t trainerId);
    // Removes a training before the server reports its end.
    static void Forget(std::int64_t fighterId);

    // A training's time is up, and the player can collect the result.
    static Event<const TrainingDTO&>& OnFinished();

private:
    OrderedMap<std::int64_t, TrainingDTO> byFighter;
    CountDownTimer next;
    Event<const TrainingDTO&> onFinished;

    static Trainings& Get();
    void WaitForNext();
};

}
