/*
 * Runs the trainings of a player's fighters, from start to reward. Start checks everything, takes
 * stamina and adds a TrainingDTO to the player's TrainingState; the training then waits there
 * without a timer until a request or another operation ends it. Every way out goes through End,
 * which removes the training and frees the fighter. Reward then adds the points, except when the
 * training was cancelled. Changes to trainings, fighters and skills are also put into
 * player.Changes.
 */
#include "server/operations/Training.h"

#include "server/Adds.h"
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/Transaction.h"
#include "server/operations/Gym.h"
#include "server/operations/Report.h"
#include "server/operations/Roster.h"
#include "server/operations/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TrainingCostGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(TrainingState) {
    d.Field("Trainings", &TrainingState::Trainings);
}

namespace {

// One bit of ActivityState: Start sets it and End clears it, so the fighter's other states stay as
// they are.
constexpr auto trainingFlag = static_cast<std::int32_t>(ActivityStateType::Training);

TrainingHelper::Skills SkillsOf(const Fighter& fighter) {
    TrainingHelper::Skills skills;
    for (const auto& [skill, points] : fighter.Skills)
        skills[skill] = points;
    return skills;
}

// Refuses equipment that the player doesn't own, that isn't ready yet, or that doesn't train this
// skill. An item without a ReadyDate counts as ready.
const ItemGRSI& EquipmentFor(Player& player, const StartTrainingRequest& request) {
    const auto& items = player.Get<GymState>().Items;
    const auto item = std::ranges::find(items, request.GymItemId, &GymItemDTO::Id);
    if (item == items.end() || item->ReadyDate.value_or(0) > player.Server().CustomNow())
        throw Refusal(CustomErrorCode::StartTrainingFailed);
    const auto row = Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId);
    if (!row || std::ranges::find(row->TrainingTypeIds, request.SkillId) == row->TrainingTypeIds.end())
        throw Refusal(CustomErrorCode::StartTrainingFailed);
    return *row;
}

void Start(Player& player, const StartTrainingRequest& request, StartTrainingResponse&) {
    auto& fighter = Roster::Find(player, request.FighterId);
    auto& trainings = player.Get<TrainingState>().Trainings;
    // A fighter, a piece of equipment and a trainer can each be in one training at a time. End and
    // Find rely on this when they look a training up by its fighter alone.
    const bool isTaken = std::ranges::any_of(trainings, [&](const TrainingDTO& other) {
        return other.FighterId == request.FighterId || other.GymItemId == request.GymItemId ||
               other.StorageTrainerId == request.StorageTrainerId;
    });
    const auto& trainers = player.Get<GymState>().Trainers;
    const bool isHired =
        std::ranges::find(trainers, request.StorageTrainerId, &GymTrainerDTO::StorageTrainerId) != trainers.end();
    // A multiplier of 0 or less counts as 1; one above the configured maximum is refused.
    const std::int32_t multiplier = std::max(request.Multiplier, 1);
    const auto longest = static_cast<std::int32_t>(ConfigHelper::Get(ConfigTypes::maxTrainingQueueSize));
    if (isTaken || !isHired || multiplier > longest) throw Refusal(CustomErrorCode::StartTrainingFailed);

    const auto trainer = Storage::GetGrid<TrainerGSI>()->Get(request.StorageTrainerId);
    if (!trainer || !trainer->TrainingSkillIdPoint.Find(request.SkillId))
        throw Refusal(CustomErrorCode::StartTrainingFailed);

    const ItemGRSI& equipment = EquipmentFor(player, request);
    const auto type = Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(request.SkillId);
    const std::int32_t* const points = fighter.Skills.Find(request.SkillId);
    if (!points) throw Refusal(CustomErrorCode::StartTrainingFailed);
    const auto costs = Storage::GetGrid<TrainingCostGSI>();
    // Stamina is spent after the other refusals, so none of them costs the fighter anything. The
    // cost depends on his present points in the skill and grows with the multiplier: a cost of 5
    // with multiplier 3 takes 15.
    if (!Roster::SpendStamina(player.Work, fighter, costs->GetCost(*points, {}) * multiplier))
        throw Refusal(CustomErrorCode::StartTrainingFailed);

    TrainingDTO& training = trainings.emplace_back();
    training.Created = player.Server().CustomNow();
    training.FighterId = request.FighterId;
    training.GymItemId = request.GymItemId;
    training.StorageTrainerId = request.StorageTrainerId;
    training.StorageTrainingId = static_cast<std::uint8_t>(type->InnerKey());
    training.TrainingFlag = request.TrainingFlag;
    training.Multiplier = multiplier;
    training.SKillId = request.SkillId;
    training.InitialSkillPoints = *points;
    training.InitialSumSkillPoints = fighter.SumSkills;
    // The time grows with the multiplier as well: 10 minutes with a time factor of 1.5 and
    // multiplier 2 make 30, before the equipment's reduction is taken into account.
    const double minutes = type->DurationInMinutes * costs->GetTrainingTime(*points, {}) * multiplier;
    training.FinishesAt = TrainingHelper::TrainingFinishAt(training.Created, minutes, equipment.TrainingTimeReduce, 0);
    // The answer gets a copy, so this has to come after the last field is set.
    player.Changes.ChangedTrainings.Give().push_back(std::make_shared<TrainingDTO>(training));
    fighter.ActivityState |= trainingFlag;
    Roster::Changed(player, fighter);
}

// The training is over, however it ended.
TrainingDTO End(Player& player, std::int64_t fighterId) {
    auto& trainings = player.Get<TrainingState>().Trainings;
    const auto found = std::ranges::find(trainings, fighterId, &TrainingDTO::FighterId);
    if (found == trainings.end()) throw Refusal(CustomErrorCode::CanNotFindTraining);
    // A copy, because erase destroys the entry and the caller still needs it for the reward.
    const TrainingDTO training = *found;
    trainings.erase(found);
    player.Changes.DeletedTrainingFighterIds.Give().push_back(fighterId);
    auto& fighter = Roster::Find(player, fighterId);
    fighter.ActivityState &= ~trainingFlag;
    Roster::Changed(player, fighter);
    return training;
}

// Expects a training that End has already removed. If the equipment is no longer in the gym, or a
// table row is missing, it returns quietly and the fighter gains nothing.
void Reward(Player& player, const TrainingDTO& training) {
    auto& fighter = Roster::Find(player, training.FighterId);
    const auto trainer = Storage::GetGrid<TrainerGSI>()->Get(training.StorageTrainerId);
    const auto type = Storage::GetGrid<TrainingTypeGSI>()->Get(training.StorageTrainingId);
    const auto& items = player.Get<GymState>().Items;
    const auto item = std::ranges::find(items, training.GymItemId, &GymItemDTO::Id);
    const auto itemRow = item == items.end() ? nullptr : Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId);
    if (!trainer || !type || !itemRow) return;
    const auto equipmentTier = Storage::GetGrid<EquipmentTierGSI>()->First(&EquipmentTierGRSI::Tier, itemRow->Tier);
    const auto trainerTier = Storage::GetGrid<TrainerTiersGSI>()->First(&TrainerTierGRSI::Tier, trainer->Tier);
    if (!equipmentTier || !trainerTier) return;

    // Reckoned from the fighter's skills as they are now, not from the initial points kept in the
    // training. It has to happen before the loop, which changes those skills and sums.
    const auto increases =
        TrainingHelper::GetTrainingSkillIncreases2(fighter.SumSkills, SkillsOf(fighter), *trainer, *type, *trainerTier,
                                                   *equipmentTier, {}, 0, training.Multiplier);
    const auto baseSkills = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>());
    for (auto& [skill, points] : fighter.Skills) {
        const auto increase = increases.find(skill);
        if (increase == increases.end()) continue;
        // Trainer's points and extra ones count together: 4 and 1 raise the skill by 5. They go
        // into one of two sums, and gains in base skills don't count towards the level.
        const std::int32_t gained = increase->second.ByTrainer + increase->second.Extra;
        const bool isBase = std::ranges::find(baseSkills, skill) != baseSkills.end();
        points += gained;
        (isBase ? fighter.SumBaseStats : fighter.SumSkills) += gained;
        player.Changes.ChangedFighterSkills.Give().push_back(
            std::make_shared<FighterSkillFullDTO>(FighterSkillFullDTO{{skill, points}, fighter.Id}));
    }
    // The highest sum so far, which doesn't fall when SumSkills does. With SumSkills at 305 and a
    // maximum of 340, the level below still comes from 340.
    fighter.MaxSumSkills = std::max(fighter.MaxSumSkills, fighter.SumSkills);
    const std::int32_t* condition = fighter.Skills.Find(static_cast<std::uint8_t>(AllSkillsEnum::Condition));
    // Health needs the new maximum and the new condition, so it is set after the loop. A fighter
    // without that skill counts as having 0.
    fighter.MaxHealth = GameBalanceHandler::GetFighterMaxHealth(
        FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills), condition ? *condition : 0);
    Roster::Changed(player, fighter);
}

// The reference points into the player's list and is dead once End has erased the entry.
const TrainingDTO& Find(Player& player, std::int64_t fighterId) {
    const auto& trainings = player.Get<TrainingState>().Trainings;
    const auto found = std::ranges::find(trainings, fighterId, &TrainingDTO::FighterId);
    if (found == trainings.end()) throw Refusal(CustomErrorCode::CanNotFindTraining);
    return *found;
}

void Finish(Player& player, const FinishTrainingRequest& request, FinishTrainingResponse& response) {
    // A training that finishes at this very second may be collected.
    if (Find(player, request.FighterId).FinishesAt > player.Server().CustomNow())
        throw Refusal(CustomErrorCode::CanNotFinishTrainingInProgress);
    // End runs first, as its result is Reward's argument. Both report the fighter, and the later
    // report replaces the earlier one.
    Reward(player, End(player, request.FighterId));
    response.Fighter = std::make_shared<FighterAdditionalDTO>();
    response.Fighter->Id = request.FighterId;
    response.Fighter->FighterSkills.Give();
    // Read after the reward, so the answer has the new points.
    for (const auto& [skill, points] : Roster::Find(player, request.FighterId).Skills)
        response.Fighter->FighterSkills.push_back(std::make_shared<FighterSkillDTO>(FighterSkillDTO{skill, points}));
}

void Complete(Player& player, const CompleteTrainingRequest& request, CompleteTrainingResponse&) {
    const TrainingDTO& training = Find(player, request.FighterId);
    // One that ended while the player decided is his already.
    const bool hasEnded = training.FinishesAt <= player.Server().CustomNow();
    // The price is reckoned from the training's own times and multiplier. Paying comes before End,
    // both because the reference is still valid here and because a refusal then leaves the
    // training in place.
    if (!request.UseTrainingAd && !hasEnded)
        Wallet::Pay(player,
                    {TrainingHelper::GetTrainingSpendItem(*Storage::GetGrid<TrainingTypeGSI>(), training.Multiplier,
                                                          training.Created, training.FinishesAt, {})});
    Reward(player, End(player, request.FighterId));
}

// Ends it without a reward. The stamina that Start took is not given back.
void Cancel(Player& player, const CancelTrainingRequest& request, CancelTrainingResponse&) {
    End(player, request.FighterId);
}

}

void CancelTrainingsAt(Player& player, std::int64_t gymItemId) {
    // A copy, since End erases from the player's own list and would break a loop over it.
    const auto trainings = player.Get<TrainingState>().Trainings;
    for (const TrainingDTO& training : trainings)
        if (training.GymItemId == gymItemId) End(player, training.FighterId);
}

// Ends every training with its full reward and doesn't look at FinishesAt, so the caller decides
// whether they are due. It loops over a copy for the same reason as above.
void DeliverTrainings(Player& player) {
    const auto trainings = player.Get<TrainingState>().Trainings;
    for (const TrainingDTO& training : trainings)
        Reward(player, End(player, training.FighterId));
}

// Trainings that are over but not yet collected are in this list too.
static const Adds<LoginBatchResponse> trainings([](Player& player, LoginBatchResponse& response) {
    response.Trainings = Records(player.Get<TrainingState>().Trainings);
});

static const Handles startTraining(Operations::StartTrainingOp, Start);
static const Handles finishTraining(Operations::FinishTrainingOp, Finish);
static const Handles completeTraining(Operations::CompleteTrainingOp, Complete);
static const Handles cancelTraining(Operations::CancelTrainingOp, Cancel);

}
