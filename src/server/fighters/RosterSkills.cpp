// Spending and resetting a fighter's skill points.
#include "server/fighters/Roster.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Wallet.h"
#include "server/seasons/Rosters.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/FighterLevelGSI.h"
#include "shared/tables/SkillGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Moves skill points between a fighter's unassigned points and their skills. Distribute spends
// unassigned points and Reset gives them back; both write through Set, which keeps SumSkills in
// step and tells the client. Resetting one skill costs credits, while resetting all is free but
// needs a free reset that hasn't expired. The level comes from MaxSumSkills, which a reset leaves
// alone, so a fighter keeps their level when points are taken back.
void RefuseWhileBusy(const Fighter& fighter, CustomErrorCode problem) {
    if (!FighterActivityHelper::MayAssignOrResetSkillpoints(fighter.ActivityState)) throw Refusal(problem);
}

// A single skill can be reset while the fighter trains another one.
void RefuseWhileNeeded(Player& player, const Fighter& fighter, std::uint8_t skill) {
    using enum ActivityStateType;
    const auto trainsIt = [&](const TrainingDTO& training) {
        return training.FighterId == fighter.Id && training.SKillId == skill;
    };
    // Guards the paid reset of one skill. The free reset of all skills goes through
    // RefuseWhileBusy instead, so a change to one rule doesn't reach the other.
    if (FighterActivityHelper::IsInActivity(fighter.ActivityState, OfficialTournament, PrivateTournament, TvTLockIn) ||
        std::ranges::any_of(player.Get<TrainingState>().Trainings, trainsIt) ||
        Rosters::MustKeepSkills(player.Tx, fighter))
        throw Refusal(CustomErrorCode::ResetFighterSkillsFailed);
}

void Set(Player& player, Fighter& fighter, std::uint8_t skill, std::int32_t points) {
    // Needs the old value, so it must come before the skill is overwritten. Going from 40 to 55
    // adds 15 to the sum, and a reset from 40 to 0 takes 40 off.
    fighter.SumSkills += points - fighter.Skills[skill];
    fighter.Skills[skill] = points;
    // The client gets the new total of the skill, not the difference.
    player.Changes.ChangedFighterSkills.Emplace().push_back(
        std::make_shared<FighterSkillFullDTO>(FighterSkillFullDTO{{skill, points}, fighter.Id}));
}

// The limit from the fighter's level and the player's equipment.
std::int32_t CapOf(Player& player, const Fighter& fighter, std::uint8_t skill) {
    std::vector<std::int16_t> items;
    for (const GymItemDTO& item : player.Get<GymState>().Items)
        items.push_back(item.StorageItemId);
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    // The lower limit wins: if the level permits 120 and the equipment 100, the skill stops at
    // 100.
    return std::min(FighterSkillHelper::GetFightSkillCap(level), TrainingHelper::EquipmentsCap(items, skill));
}

void Distribute(Player& player, const DistributeSkillPointsRequest& request, DistributeSkillPointsResponse&) {
    constexpr auto problem = CustomErrorCode::DistributeSkillPointsFailed;
    Fighter& fighter = Roster::Find(player, request.FighterId);
    RefuseWhileBusy(fighter, problem);
    const auto fightSkills = SkillGSIExt::FightSkills(*Storage::GetGrid<SkillGSI>());
    // Counts down over the whole request, so the entries together can't exceed the unassigned
    // points. With 10 points, an entry of 6 leaves 4, and a following entry of 5 is refused.
    std::int64_t left = fighter.UnassignedFighterSkillPoints.value_or(0);
    for (const auto& [skill, points] : request.SkillPoints) {
        const bool isFightSkill = std::ranges::find(fightSkills, skill) != fightSkills.end();
        // A value below 1 would lower the skill and raise the points left, so it is refused.
        // Checking against the points left also keeps the sum below small.
        if (points < 1 || points > left || !isFightSkill) throw Refusal(problem);
        const std::int32_t sum = fighter.Skills[skill] + points;
        if (sum > CapOf(player, fighter, skill)) throw Refusal(problem);
        Set(player, fighter, skill, sum);
        left -= points;
    }
    fighter.UnassignedFighterSkillPoints = static_cast<std::int32_t>(left);
    // Rise needs the new skills, so it follows the loop. Changed comes after it, since Rise may
    // still alter health and level.
    Roster::Rise(player, fighter); // with points from fights
    Roster::Changed(player, fighter);
}

void Reset(Player& player, const ResetFighterSkillsRequest& request, ResetFighterSkillsResponse&) {
    constexpr auto problem = CustomErrorCode::ResetFighterSkillsFailed;
    Fighter& fighter = Roster::Find(player, request.FighterId);
    std::vector<std::uint8_t> skills = SkillGSIExt::ResettableSkills(*Storage::GetGrid<SkillGSI>());
    if (request.StorageSkillId) {
        if (std::ranges::find(skills, *request.StorageSkillId) == skills.end()) throw Refusal(problem);
        // With the list cut down to one skill, the loop below serves both kinds of reset.
        skills = {*request.StorageSkillId};
        if (fighter.Skills[*request.StorageSkillId] == 0) throw Refusal(problem); // it costs, so never twice
        RefuseWhileNeeded(player, fighter, *request.StorageSkillId);
        const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
        const auto row = Storage::GetGrid<FighterLevelGSI>()->First(&FighterLevelGRSI::Level, level);
        // Without a row there is no price, so this refuses before the wallet is touched.
        if (!row) throw Refusal(problem);
        Wallet::Pay(player, {{CurrencyType::Credits, row->ResetCost}});
    } else {
        // Resetting all skills is only possible for some time after a level-up, when it is free.
        if (fighter.FreeFighterResetExpireDate.value_or(0) <= player.Tx.Now()) throw Refusal(problem);
        RefuseWhileBusy(fighter, problem);
        // Clearing the date uses up the free reset; another one needs a new date.
        fighter.FreeFighterResetExpireDate.reset();
    }
    std::int32_t freed = 0;
    for (const std::uint8_t skill : skills) {
        // Read before Set makes the skill 0. Skills of 30, 0 and 45 free 75 points, and with 5
        // unassigned the fighter ends up with 80.
        freed += fighter.Skills[skill];
        Set(player, fighter, skill, 0);
        // The move statistics of a skill go with its points; those of other skills stay.
        std::erase_if(fighter.MoveStatistics,
                      [&](const FighterMoveStatisticDTO& move) { return move.SkillId == skill; });
    }
    fighter.UnassignedFighterSkillPoints = fighter.UnassignedFighterSkillPoints.value_or(0) + freed;
    Roster::Changed(player, fighter);
}

const Handles distribute(Operations::DistributeSkillPointsOp, &Distribute);
const Handles reset(Operations::ResetFighterSkillsOp, &Reset);

}

}
