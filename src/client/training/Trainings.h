#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "client/foundation/CountDownTimer.h"
#include "shared/messages/Training.h"

#include <optional>
#include <vector>

namespace tolvex {

struct LoginBatchResponse;

// The trainings that are running, one a fighter, as the server last told them.
class Trainings : public Trackable {
public:
    static void Load(const LoginBatchResponse& response);
    static void Update(const TrainingDTO& training);
    static std::vector<TrainingDTO> All();
    static std::optional<TrainingDTO> Of(std::int64_t fighterId);
    // Of the one who trains on this item of the gym.
    static std::optional<TrainingDTO> AtItem(std::int64_t boughtId);
    static std::optional<TrainingDTO> WithTrainer(std::int16_t trainerId);
    // Before the server says so.
    static void Forget(std::int64_t fighterId);

    // The time of one is up, and what it has brought waits for the player.
    static Event<const TrainingDTO&>& OnFinished();

private:
    OrderedMap<std::int64_t, TrainingDTO> byFighter;
    CountDownTimer next;
    Event<const TrainingDTO&> onFinished;

    static Trainings& Get();
    void WaitForNext();
};

}
