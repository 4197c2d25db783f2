/*
 * Keeps the running trainings by fighter and announces when their time is up. Login replaces the
 * whole map, while the hooks at the end apply later changes and deletions. Each of these paths
 * sets the one shared timer again for the earliest end still ahead. A finished training stays in
 * the map until it is forgotten or replaced.
 */
#include "client/training/Trainings.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "client/gym/GymHooks.h"
#include "client/link/PropertyChanges.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/GameMoments.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "shared/messages/Login.h"
#include "shared/rules/TrainingHelper.h"

#include <algorithm>

namespace tolvex {

Trainings& Trainings::Get() {
    return Session::Get<Trainings>();
}

TAKE_PART(LoginBatchReceived, FeatureStage::Training, &Trainings::Load);
TAKE_PART(ListComingNotices, NoticeOrder::Any, [](std::vector<ComingNotice>& notices) {
    for (const TrainingDTO& training : Trainings::All())
        notices.push_back(
            {CustomDate::ToDateTime(training.FinishesAt), PushMessage::TrainingComplete, "hollowgrip://trainingqueue"});
});

void Trainings::Load(const LoginBatchResponse& response) {
    Get().byFighter.Clear();
    for (const auto& training : response.Trainings)
        Get().byFighter[training->FighterId] = *training;
    Get().WaitForNext();
}

void Trainings::Update(const TrainingDTO& training) {
    Get().byFighter[training.FighterId] = training;
    Get().WaitForNext();
}

std::vector<TrainingDTO> Trainings::All() {
    std::vector<TrainingDTO> all;
    for (const auto& [fighter, training] : Get().byFighter)
        all.push_back(training);
    return all;
}

std::optional<TrainingDTO> Trainings::Find(std::int64_t fighterId) {
    const TrainingDTO* const training = Get().byFighter.Find(fighterId);
    return training ? std::optional(*training) : std::nullopt;
}

std::optional<TrainingDTO> Trainings::AtItem(std::int64_t boughtId) {
    for (const auto& [fighter, training] : Get().byFighter)
        if (training.GymItemId == boughtId) return training;
    return std::nullopt;
}

std::optional<TrainingDTO> Trainings::WithTrainer(std::int16_t trainerId) {
    for (const auto& [fighter, training] : Get().byFighter)
        if (training.StorageTrainerId == trainerId) return training;
    return std::nullopt;
}

void Trainings::Forget(std::int64_t fighterId) {
    Get().byFighter.Erase(fighterId);
    Get().WaitForNext();
}

Event<const TrainingDTO&>& Trainings::OnFinished() {
    return Get().onFinished;
}

void Trainings::WaitForNext() {
    std::optional<std::int32_t> end;
    // Finished trainings are skipped, so the timer is set only for an end still ahead. With ends
    // at 100, 160 and 160 it waits for 100 first, and then once for both others.
    for (const auto& [fighter, training] : byFighter)
        if (!TrainingHelper::IsTrainingFinished(training.FinishesAt))
            end = std::min(end.value_or(training.FinishesAt), training.FinishesAt);
    // Also cancels a timer that was set for a training since removed.
    if (!end) return next.StopTimer();
    const auto tell = [this, end] {
        // All() returns copies, so a listener that calls Forget or Update changes the map and not
        // the list walked here.
        for (const TrainingDTO& training : All())
            if (training.FinishesAt >= *end && TrainingHelper::IsTrainingFinished(training.FinishesAt))
                onFinished(training);
        WaitForNext();
    };
    next.Start(CustomDate::ToDateTime(*end), {this, tell});
}

FILL_HOOK(IsItemTrainedOn, [](std::int64_t boughtId) { return Trainings::AtItem(boughtId).has_value(); });
FILL_HOOK(IsTrainerBusy, [](std::int16_t trainerId) { return Trainings::WithTrainer(trainerId).has_value(); });
FILL_HOOK(UpdateTrainings, [](const ChangedRecords<TrainingDTO>& changed) {
    for (const auto& training : changed)
        Trainings::Update(*training);
});
FILL_HOOK(DeleteTrainings, [](const DeletedIds& fighterIds) {
    for (const std::int64_t fighterId : fighterIds) {
        // The record is copied before Forget erases it, since HandleEnded needs it. A training
        // that was already forgotten locally gives nothing here, so its end isn't handled a second
        // time.
        const auto ended = Trainings::Find(fighterId);
        Trainings::Forget(fighterId);
        if (ended) TrainingCollectingFunctions::HandleEnded(*ended);
    }
});

}
