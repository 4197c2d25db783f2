/*
 * Turns a boss record from the server and its table row into the values that the screens show.
 * Remaining health is derived from the damage that the record holds for each player, and the
 * defeat check, the health share and the damage rewards build on that figure. The helper works out
 * the rewards; this code supplies the rank, the health and the coin bonus.
 */
#include "client/social/challenge/TeamChallengeFighterData.h"

#include "base/core/Format.h"
#include "client/device/assets/AssetEntry.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserTeam.h"
#include "shared/data/Storage.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/rules/TeamChallengeHelper.h"
#include "shared/tables/DisciplineGSI.h"
#include "texts/Teams.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Computed again at each call, so a change in VIP points or manager perks counts in the next
// reward shown.
double MoreCoins() {
    return PlayerPerks{.VipPoints = UserController::UserEconomy().VIPPoints().Count,
                       .Manager = CurrentManagerPerkLevels()}
        .MoreTeamCoins();
}

}

TeamChallengeFighterData::TeamChallengeFighterData(Record<TeamChallengeFighterDTO> told)
    : record(std::move(told)),
      row(Storage::GetGrid<TeamChallengeFightersGSI>()->Get(record->StorageId)),
      fighter(std::make_shared<tolvex::FighterInfo>(record)) {
    // An empty row stands in for a boss that the table lacks, so the methods can use the row
    // without a null check.
    if (!row) row = std::make_shared<const TeamChallengeFightersGRSI>();
}

std::string TeamChallengeFighterData::DisciplineName() const {
    const auto discipline = Storage::GetGrid<DisciplineGSI>()->Get(row->Discipline);
    return discipline ? discipline->Name() : "";
}

std::string TeamChallengeFighterData::ArchetypeDescription() const {
    return Format(Culture::Current(), row->Description(), fighter->GetFullName());
}

AppearanceData TeamChallengeFighterData::GetBotAppearance() const {
    constexpr std::int32_t stances = 4;
    AppearanceData look(*record->Info);
    // A beaten boss gets -1. Otherwise the remainder picks one of four stances: discipline 6 gives
    // 2.
    look.StanceID = IsDefeated() ? -1 : row->Discipline % stances;
    return look;
}

double TeamChallengeFighterData::BossRemainingHealth() const {
    const double left = record->MaxHealth - TeamChallengeHelper::Sum(record->Health);
    // Less than half a point counts as nothing, which also makes the boss defeated: 1000 health
    // with 999.6 damage leaves 0.4, returned as 0.
    return left < 0.5 ? 0 : left;
}

double TeamChallengeFighterData::HealthShare() const {
    return record->MaxHealth > 0 ? std::clamp(BossRemainingHealth() / record->MaxHealth, 0.0, 1.0) : 0;
}

double TeamChallengeFighterData::OwnDamage() const {
    const double* const damage = record->Health.Find(UserController::CurrentOrLastUserID());
    return damage ? *damage : 0;
}

std::vector<TeamChallengeRewardMemberData> TeamChallengeFighterData::OrderedMembers() const {
    const auto& team = UserController::UserTeam().UserTeamData();
    std::vector<TeamChallengeRewardMemberData> members;
    if (!team) return members;
    for (const auto& [id, damage] : TeamChallengeHelper::Ranking(record->Health)) {
        // The size is read before the line is added, so the first line gets rank 1. Each line
        // starts as a removed member without a reward, and stays so for players outside the team,
        // who still keep their place in the ranking.
        TeamChallengeRewardMemberData& line = members.emplace_back(
            TeamChallengeRewardMemberData{.MemberID = -1,
                                          .MemberName = Screens_TeamChallengeRewards::RemovedMember,
                                          .DamageByMember = damage,
                                          .Rank = static_cast<std::int32_t>(members.size()) + 1});
        if (!team->IsTeamMember(id)) continue; // also for players who left and applied again
        const auto member = team->GetTeamMember(id);
        const bool isSelf = id == UserController::CurrentOrLastUserID();
        line.MemberID = id;
        line.MemberName = member->WrappedDTO()->ManagerName;
        line.MemberGymName = member->WrappedDTO()->GymName;
        // MoreCoins knows only the current player's perks, so the other members' rewards are shown
        // without a coin bonus.
        line.Reward = TeamChallengeHelper::GetRankBonusReward(*row, line.Rank, BossRemainingHealth(), record->MaxHealth,
                                                              isSelf ? MoreCoins() : 0);
    }
    return members;
}

ItemIdCounts TeamChallengeFighterData::GetBasicReward() const {
    return TeamChallengeHelper::GetBasicReward(*row, MoreCoins());
}

ItemIdCounts TeamChallengeFighterData::GetReward() const {
    const std::int32_t rank = TeamChallengeHelper::RankOf(record->Health, UserController::CurrentOrLastUserID());
    return TeamChallengeHelper::GetReward(*row, rank, BossRemainingHealth(), record->MaxHealth, MoreCoins());
}

}
