/*
 * Runs the trainings of a player's fighters, from the request to start one until its points are
 * credited or it is dropped. Begin checks the request, takes stamina and adds a record to
 * TrainingState; the record holds what later steps need, such as the start time and the skill
 * points at that moment. Finishing and buying out both pass through End, which removes the record,
 * and then Reward, which works out the gain anew and reports it. Cancelling calls End alone. The
 * static objects at the bottom connect these functions to the operations, the login response and
 * the creation of accounts.
 */
#include "server/training/Training.h"

#include "base/core/CustomDate.h"
#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Advertising.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "server/quests/Quests.h"
#include "server/seasons/Rosters.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TimeSpanHelper.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TrainingCostGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(TrainingState) {
    FIELDS(Trainings);
}

namespace {

// A single bit of the fighter's ActivityState. Begin sets it and End clears it with bit
// operations, so that other activities stored in the same field stay as they are.
constexpr auto trainingFlag = static_cast<std::int32_t>(ActivityStateType::Training);

// The points that the fighter gains now; 0 at the limit. Events count if they ran when the training began.
std::int32_t PointsGained(Player& player, const Fighter& fighter, std::uint8_t skill, std::int16_t trainerId,
                          const ItemGRSI& equipment, std::int32_t multiplier, std::int32_t began) {
    const auto trainer = Storage::GetGrid<TrainerGSI>()->Get(trainerId);
    const auto type = Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(skill);
    const auto equipmentTier = Storage::GetGrid<EquipmentTierGSI>()->First(&EquipmentTierGRSI::Tier, equipment.Tier);
    const auto trainerTier =
        trainer ? Storage::GetGrid<TrainerTiersGSI>()->First(&TrainerTierGRSI::Tier, trainer->Tier) : nullptr;
    // An unknown trainer or a tier without a row counts as no gain, which Begin turns into a
    // refusal.
    if (!trainerTier || !equipmentTier) return 0;
    TrainingHelper::Skills skills;
    for (const auto& [id, points] : fighter.Skills)
        skills[id] = points;
    // After a skill reset, the fighter's highest level still counts for the limits.
    const auto increases = TrainingHelper::GetTrainingSkillIncreases2(
        fighter.MaxSumSkills, skills, *trainer, *type, *trainerTier, *equipmentTier, player.Get<AccountState>().Cohorts,
        static_cast<std::int32_t>(PerksOf(player).ValueOf(VipRewardType::SkillPointTrainingBonus)), multiplier,
        CustomDate::ToDateTime(began));
    // The helper returns gains by skill. A skill that is missing there gains nothing, while one
    // that is found gets the trainer's part and the extra part added together: 6 and 2 give 8.
    const auto increase = increases.find(skill);
    return increase == increases.end() ? 0 : increase->second.ByTrainer + increase->second.Extra;
}

// Null if the machine is not in the player's gym. The caller with a stored training checks for
// this; Begin need not, because IsReady has already found both the machine and its row.
RowPointer<ItemGRSI> FindEquipment(Player& player, std::int64_t gymItemId) {
    const auto& items = player.Get<GymState>().Items;
    const auto item = std::ranges::find(items, gymItemId, &GymItemDTO::Id);
    return item == items.end() ? nullptr : Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId);
}

bool IsBaseStat(std::uint8_t skill) {
    const auto stats = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>());
    return std::ranges::find(stats, skill) != stats.end();
}

// Base stats are summed apart from the other skills, and the level is judged by SumSkills, so
// training a base stat can't raise it.
bool LeadsToNewLevel(const Fighter& fighter, std::uint8_t skill, std::int32_t gained) {
    return !IsBaseStat(skill) && FighterSkillHelper::WillLevelUp(fighter.SumSkills, gained);
}

// True if the machine is placed, not being upgraded, and trains the skill.
bool IsReady(Player& player, std::int64_t gymItemId, std::uint8_t skill) {
    const auto& items = player.Get<GymState>().Items;
    const auto item = std::ranges::find(items, gymItemId, &GymItemDTO::Id);
    if (item == items.end() || !item->PositionX || item->ReadyDate) return false;
    const auto row = Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId);
    return row && std::ranges::find(row->TrainingTypeIds, skill) != row->TrainingTypeIds.end();
}

// A training queue is unlocked by the story, or earlier by a VIP level.
std::int32_t LongestPlan(Player& player) {
    // Without a queue the limit is 1, so Begin refuses every multiplier above that. The VIP
    // capacity matters only once the queue itself is unlocked.
    const PlayerPerks perks = PerksOf(player);
    const bool hasQueue =
        Features::Has(player, Unlocks::StreamlineTraining) || perks.ValueOf(VipRewardType::TrainingQueue) > 0;
    return hasQueue ? TrainingHelper::LongestQueue(perks.ValueOf(VipRewardType::TrainingQueueCapacity)) : 1;
}

// Adds a training that starts at `when`, which may lie in the past: new accounts use this to get
// trainings that are partly or fully done. Stamina is taken after all other checks, so a request
// that fails one of them costs the fighter nothing.
void Begin(Player& player, const StartTrainingRequest& request, std::int32_t when) {
    auto& fighter = Roster::Find(player, request.FighterId);
    auto& trainings = player.Get<TrainingState>().Trainings;
    // A fighter, a machine and a trainer can each be in one training at a time. Find and End rely
    // on this, because they look a training up by its fighter alone.
    const bool isTaken = std::ranges::any_of(trainings, [&](const TrainingDTO& other) {
        return other.FighterId == request.FighterId || other.GymItemId == request.GymItemId ||
               other.StorageTrainerId == request.StorageTrainerId;
    });
    const auto& trainers = player.Get<GymState>().Trainers;
    const bool isHired =
        std::ranges::find(trainers, request.StorageTrainerId, &GymTrainerDTO::StorageTrainerId) != trainers.end();
    // Zero and negative multipliers count as 1, so the cost and the duration below can't become
    // zero or negative through them.
    const std::int32_t multiplier = std::max(request.Multiplier, 1);
    // Null if the fighter doesn't have this skill, which is refused below before the pointer is
    // read.
    const std::int32_t* const points = fighter.Skills.Find(request.SkillId);
    const bool isLocked = IsBaseStat(request.SkillId) && !Features::Has(player, Unlocks::BaseSkills);
    const bool isKept = !IsBaseStat(request.SkillId) && Rosters::MustKeepSkills(player.Tx, fighter);
    if (isTaken || !isHired || !points || isLocked || isKept || multiplier > LongestPlan(player) ||
        !IsReady(player, request.GymItemId, request.SkillId))
        throw Refusal(CustomErrorCode::StartTrainingFailed);
    const auto equipment = FindEquipment(player, request.GymItemId);
    const std::int32_t gained =
        PointsGained(player, fighter, request.SkillId, request.StorageTrainerId, *equipment, multiplier, when);
    // A training without any gain is refused before it costs stamina. So is one that would lift a
    // fighter to the next level while his activity requires him to keep the present one.
    if (gained == 0 || (FighterActivityHelper::MustKeepLevel(fighter.ActivityState) &&
                        LeadsToNewLevel(fighter, request.SkillId, gained)))
        throw Refusal(CustomErrorCode::StartTrainingFailed);

    const auto type = Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(request.SkillId);
    const Cohorts& cohorts = player.Get<AccountState>().Cohorts;
    // The price depends on the points before the training and is paid for all repetitions at once:
    // at a cost of 4 and a multiplier of 3, it is 12.
    const std::int32_t strength = Storage::GetGrid<TrainingCostGSI>()->GetCost(*points, cohorts) * multiplier;
    // In the lesson about training, even a tired fighter can train.
    if (!Roster::SpendStamina(player.Tx, fighter, strength) && !Quests::IsGift(player, QuestAction::TrainFighter))
        throw Refusal(CustomErrorCode::StartTrainingFailed);

    TrainingDTO& training = trainings.emplace_back();
    training.Created = when;
    training.FighterId = request.FighterId;
    training.GymItemId = request.GymItemId;
    training.StorageTrainerId = request.StorageTrainerId;
    training.StorageTrainingId = static_cast<std::uint8_t>(type->InnerKey());
    training.TrainingFlag = request.TrainingFlag;
    training.Multiplier = multiplier;
    training.SKillId = request.SkillId;
    // Kept because Reward raises the fighter's points before it calls CostOf, which has to use the
    // points from the start.
    training.InitialSkillPoints = *points;
    training.InitialSumSkillPoints = fighter.SumSkills;
    // The base duration is scaled by the multiplier and by a factor for the present points and
    // perks: 10 minutes, 3 times, at a factor of 0.5 make 15 minutes. The machine's time reduction
    // is applied after that.
    const double minutes = type->DurationInMinutes * multiplier *
                           TrainingCostGRSIExt::GetTrainingTime(*points, cohorts, Perks::LevelsOf(player));
    training.FinishesAt = TrainingHelper::TrainingFinishAt(training.Created, minutes, equipment->TrainingTimeReduce, 0);
    // Sends a copy, so that later changes to the list, or its reallocation, don't affect the
    // message.
    player.Changes.ChangedTrainings.Emplace().push_back(std::make_shared<TrainingDTO>(training));
    fighter.ActivityState |= trainingFlag;
    Roster::Changed(player, fighter);
}

void Start(Player& player, const StartTrainingRequest& request, StartTrainingResponse&) {
    Begin(player, request, player.Server().CustomNow());
}

// Uses the first suitable machine and trainer.
StartTrainingRequest PlanFor(Player& player, const Fighter& fighter, AllSkillsEnum skill, std::int32_t times) {
    const auto id = static_cast<std::uint8_t>(skill);
    const auto& gym = player.Get<GymState>();
    const auto item = std::ranges::find_if(gym.Items, [&](const auto& one) { return IsReady(player, one.Id, id); });
    const auto trainer = std::ranges::find_if(gym.Trainers, [&](const auto& one) {
        return Storage::GetGrid<TrainerGSI>()->Get(one.StorageTrainerId)->TrainingSkillIdPoint.Find(id) != nullptr;
    });
    return {.FighterId = fighter.Id,
            .GymItemId = item->Id,
            .StorageTrainerId = trainer->StorageTrainerId,
            .SkillId = id,
            .Multiplier = times};
}

// The reference points into the player's list and is valid until a training is added or removed. A
// fighter without a training leads to a refusal, so callers need no check of their own.
TrainingDTO& Find(Player& player, std::int64_t fighterId) {
    auto& trainings = player.Get<TrainingState>().Trainings;
    const auto found = std::ranges::find(trainings, fighterId, &TrainingDTO::FighterId);
    if (found == trainings.end()) throw Refusal(CustomErrorCode::CanNotFindTraining);
    return *found;
}

// Removes the training, whether it was completed or cancelled.
TrainingDTO End(Player& player, std::int64_t fighterId) {
    // Has to be a copy: erasing the record would invalidate a reference, and callers still need
    // its contents for the reward.
    const TrainingDTO training = Find(player, fighterId);
    std::erase_if(player.Get<TrainingState>().Trainings,
                  [&](const TrainingDTO& one) { return one.FighterId == fighterId; });
    player.Changes.DeletedTrainingFighterIds.Emplace().push_back(fighterId);
    auto& fighter = Roster::Find(player, fighterId);
    fighter.ActivityState &= ~trainingFlag;
    Roster::Changed(player, fighter);
    return training;
}

// The number of moves that a fighter learns when the skill rises from `from` to `to`.
std::int32_t CountMoves(std::uint8_t skill, std::int32_t from, std::int32_t to) {
    // The lower bound is excluded and the upper one included, so that successive trainings count
    // each move once. From 10 to 15, a move that requires 10 was known before, and one that
    // requires 15 is new.
    std::int32_t count = 0;
    for (const auto& [id, move] : Storage::GetGrid<MoveGSI>()->Values())
        if (move->Executable && move->AttackSkillId == skill && move->SkillRequirement > from &&
            move->SkillRequirement <= to)
            ++count;
    return count;
}

// Works out the gain of a stored training from the fighter's present skills and the present
// machine, but with the start time of the training. If the machine is gone, the gain is 0.
std::int32_t PointsGained(Player& player, const Fighter& fighter, const TrainingDTO& training) {
    const auto equipment = FindEquipment(player, training.GymItemId);
    return equipment ? PointsGained(player, fighter, static_cast<std::uint8_t>(training.SKillId),
                                    training.StorageTrainerId, *equipment, training.Multiplier, training.Created)
                     : 0;
}

// A perk may have increased the gain since the fighter joined a tournament. Limits it, so that they stay within the
// tournament's level.
std::int32_t WithinLevel(const Fighter& fighter, std::uint8_t skill, std::int32_t gained) {
    // An end of 0 means that there is no upper limit. Otherwise the sum may reach end - 1 at most:
    // with an end of 500 and a sum of 495, a gain of 10 is cut to 4. A fighter already at 499 or
    // above gains 0.
    const std::int32_t end = FighterSkillHelper::GetFighterLevelRange(fighter.MaxSumSkills).ToSkillPoints;
    if (end == 0 || IsBaseStat(skill) || !FighterActivityHelper::MustKeepLevel(fighter.ActivityState)) return gained;
    return std::clamp(end - 1 - fighter.SumSkills, 0, gained);
}

// In stamina. It counts for events, because beginners gain skill points much faster than trained fighters.
std::int32_t CostOf(Player& player, const TrainingDTO& training) {
    return training.Multiplier * Storage::GetGrid<TrainingCostGSI>()->GetCost(training.InitialSkillPoints,
                                                                              player.Get<AccountState>().Cohorts);
}

// Credits a training that End has already taken off the list, so `training` must be a copy and not
// a reference into that list. It doesn't check the time; callers decide whether the training
// counts.
void Reward(Player& player, const TrainingDTO& training) {
    auto& fighter = Roster::Find(player, training.FighterId);
    const auto skill = static_cast<std::uint8_t>(training.SKillId);
    const std::int32_t gained = WithinLevel(fighter, skill, PointsGained(player, fighter, training));
    std::int32_t& points = fighter.Skills[skill];
    // Has to come before the addition, because `points` is a reference to the fighter's own value
    // and would otherwise already include the gain.
    const std::int32_t moves = CountMoves(skill, points, points + gained);
    // The skill and the matching sum have to rise by the same amount, since levels are worked out
    // from the sums and not from the single skills.
    points += gained;
    (IsBaseStat(skill) ? fighter.SumBaseStats : fighter.SumSkills) += gained;
    player.Changes.ChangedFighterSkills.Emplace().push_back(
        std::make_shared<FighterSkillFullDTO>(FighterSkillFullDTO{{skill, points}, fighter.Id}));
    Roster::Rise(player, fighter);
    Roster::Changed(player, fighter);
    // Fighters below the configured level add nothing to the event score, but their training still
    // counts for the deeds below.
    if (FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills) >=
        ConfigHelper::Get(ConfigTypes::training_event_min_fighter_level))
        EventScores::Report(player, GameEventTaskType::SkillPointTrained, CostOf(player, training));
    // Counts repetitions, not records: one training with a multiplier of 5 counts as five.
    Deeds::Report(player, QuestAction::TrainFighter, training.Multiplier, training.SKillId);
    Adds<SkillTrained>::To(player, {skill, gained, points});
    if (moves > 0) Deeds::Report(player, QuestAction::UnlockXMoves, moves);
}

// The finishing second itself already counts as over.
bool IsOver(Player& player, const TrainingDTO& training) {
    return training.FinishesAt <= player.Server().CustomNow();
}

void Finish(Player& player, const FinishTrainingRequest& request, FinishTrainingResponse& response) {
    // Checked before End, which would remove the record of a training that is still running.
    if (!IsOver(player, Find(player, request.FighterId)))
        throw Refusal(CustomErrorCode::CanNotFinishTrainingInProgress);
    Reward(player, End(player, request.FighterId));
    response.Fighter = std::make_shared<FighterAdditionalDTO>();
    response.Fighter->Id = request.FighterId;
    // The response lists all skills of the fighter, not just the trained one, and is filled after
    // Reward so that it contains the new points.
    response.Fighter->FighterSkills.Emplace();
    for (const auto& [skill, points] : Roster::Find(player, request.FighterId).Skills)
        response.Fighter->FighterSkills.push_back(std::make_shared<FighterSkillDTO>(FighterSkillDTO{skill, points}));
}

// An advertisement shortens the training. If that completes it, it is collected as usual.
void Shorten(Player& player, std::int64_t fighterId) {
    // The result is unused: this call refuses a request without a training before an advertisement
    // is redeemed for it.
    Find(player, fighterId);
    Advertising::Redeem(player, VideoAd::SpeedupTraining, CustomErrorCode::CompleteTrainingFailed);
    TrainingDTO& training = Find(player, fighterId);
    const auto row = Storage::GetGrid<AdV2RewardGSI>()->First(&AdV2RewardGRSI::AdType, VideoAd::SpeedupTraining);
    const auto saved = static_cast<std::int32_t>(TimeSpanHelper::Parse(row->RewardString).TotalSeconds());
    // The new end is not moved further back than the present moment. With an end of 1000, 300
    // seconds saved and a present time of 900, the result is 900 and not 700. A training that had
    // already ended at 800 keeps its 800.
    training.FinishesAt = std::max(training.FinishesAt - saved, std::min(training.FinishesAt, player.Tx.Now()));
    player.Changes.ChangedTrainings.Emplace().push_back(std::make_shared<TrainingDTO>(training));
}

void Complete(Player& player, const CompleteTrainingRequest& request, CompleteTrainingResponse&) {
    if (request.UseTrainingAd) return Shorten(player, request.FighterId);
    const TrainingDTO& training = Find(player, request.FighterId);
    // A training that ended in the meantime is free.
    const bool isGift = Quests::IsGift(player, QuestAction::TrainFighter);
    // The price comes from the record's start, end and multiplier, so it has to be paid before End
    // removes the record. During the lesson about training nothing is charged.
    if (!IsOver(player, training) && !isGift)
        Wallet::Pay(player, {TrainingHelper::GetTrainingSpendItem(
                                *Storage::GetGrid<TrainingTypeGSI>(), training.Multiplier, training.Created,
                                training.FinishesAt, player.Get<AccountState>().Cohorts)});
    Reward(player, End(player, request.FighterId));
}

// A training that ended in the meantime can't be cancelled.
void Cancel(Player& player, const CancelTrainingRequest& request, CancelTrainingResponse&) {
    if (IsOver(player, Find(player, request.FighterId))) throw Refusal(CustomErrorCode::CancelTrainingFailed);
    // The returned record is dropped, so no points are credited, and the stamina spent in Begin is
    // not given back here.
    End(player, request.FighterId);
}

}

bool OutgrowsLevel(Player& player, const Fighter& fighter) {
    // Uses the full gain, without the cut that WithinLevel makes. A fighter who isn't training
    // gives false.
    const auto& trainings = player.Get<TrainingState>().Trainings;
    const auto training = std::ranges::find(trainings, fighter.Id, &TrainingDTO::FighterId);
    return training != trainings.end() && LeadsToNewLevel(fighter, static_cast<std::uint8_t>(training->SKillId),
                                                          PointsGained(player, fighter, *training));
}

void CancelTrainingsAt(Player& player, std::int64_t gymItemId) {
    // A copy of the list, because End erases from the original and would invalidate the iterators
    // of this loop.
    const auto trainings = player.Get<TrainingState>().Trainings;
    for (const TrainingDTO& training : trainings) {
        if (training.GymItemId != gymItemId) continue;
        End(player, training.FighterId);
        if (IsOver(player, training)) Reward(player, training);
    }
}

void DeliverTrainings(Player& player) {
    // Also a copy, for End empties the original step by step while the loop runs.
    const auto trainings = player.Get<TrainingState>().Trainings;
    for (const TrainingDTO& training : trainings)
        Reward(player, End(player, training.FighterId));
}

// One fighter of a seasoned player is still training, and another has finished.
static const Adds<AccountBegun> atWork([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned) return;
    const std::int32_t now = player.Server().CustomNow();
    const auto fighters = Roster::All(player);
    // PlanFor takes the first match and doesn't look at running trainings. The two skills
    // therefore need different machines and trainers, or the second Begin would refuse.
    Begin(player, PlanFor(player, *fighters[6], AllSkillsEnum::StrikeDefense, 5), now - 300);
    Begin(player, PlanFor(player, *fighters[3], AllSkillsEnum::Strength, 1), now - hour);
});

// Gives the client the player's current trainings at login; afterwards it learns of changes
// through player.Changes.
static const Adds<LoginBatchResponse> trainings([](Player& player, LoginBatchResponse& response) {
    response.Trainings = Records(player.Get<TrainingState>().Trainings);
});

static const Handles startTraining(Operations::StartTrainingOp, Start);
static const Handles finishTraining(Operations::FinishTrainingOp, Finish);
static const Handles completeTraining(Operations::CompleteTrainingOp, Complete);
static const Handles cancelTraining(Operations::CancelTrainingOp, Cancel);

}
