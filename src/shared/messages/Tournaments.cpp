#include "shared/messages/Tournaments.h"

#include "base/core/Errors.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TournamentDTO) {
    d.Member(1, "Preset", &TournamentDTO::Preset)
        .Member(2, "Rewards", &TournamentDTO::Rewards)
        .Member(3, "Id", &TournamentDTO::Id)
        .Member(4, "State", &TournamentDTO::State)
        .Member(5, "FightCategory", &TournamentDTO::FightCategory)
        .Member(6, "Tier", &TournamentDTO::Tier)
        .Member(7, "CurrentStage", &TournamentDTO::CurrentStage)
        .Member(8, "NextStagePeriod", &TournamentDTO::NextStagePeriod, Optional)
        .Member(9, "TotalStages", &TournamentDTO::TotalStages)
        .Member(10, "Winner", &TournamentDTO::Winner, Optional)
        .Member(11, "Created", &TournamentDTO::Created, Optional)
        .Member(12, "Changed", &TournamentDTO::Changed, Optional)
        .Member(13, "FighterLevel", &TournamentDTO::FighterLevel, Optional);
}

DESCRIBE(TournamentTeamDTO) {
    d.Member(1, "FighterIds", &TournamentTeamDTO::FighterIds, Optional)
        .Member(44, "Tournament", &TournamentTeamDTO::Tournament, Optional)
        .Member(46, "TournamentPlacement", &TournamentTeamDTO::TournamentPlacement, Optional)
        .Member(47, "TournamentPlacementStage", &TournamentTeamDTO::TournamentPlacementStage, Optional)
        .Member(52, "RewardsAvailable", &TournamentTeamDTO::RewardsAvailable, Optional)
        .Member(53, "IsEliminated", &TournamentTeamDTO::IsEliminated, Optional)
        .Member(56, "BracketId", &TournamentTeamDTO::BracketId, Optional)
        .Member(64, "FightCategory", &TournamentTeamDTO::FightCategory, Optional)
        .Member(65, "IsGameEvent", &TournamentTeamDTO::IsGameEvent, Optional);
}

DESCRIBE(TournamentBracketDTO) {
    d.Member(1, "BracketId", &TournamentBracketDTO::BracketId)
        .Member(2, "TournamentId", &TournamentBracketDTO::TournamentId)
        .Member(3, "BracketType", &TournamentBracketDTO::BracketType)
        .Member(4, "FirstFighterId", &TournamentBracketDTO::FirstFighterId, Optional)
        .Member(5, "SecondFighterId", &TournamentBracketDTO::SecondFighterId, Optional)
        .Member(6, "FirstFighterInfo", &TournamentBracketDTO::FirstFighterInfo, Optional)
        .Member(7, "SecondFighterInfo", &TournamentBracketDTO::SecondFighterInfo, Optional)
        .Member(8, "FirstManagerId", &TournamentBracketDTO::FirstManagerId, Optional)
        .Member(9, "SecondManagerId", &TournamentBracketDTO::SecondManagerId, Optional)
        .Member(10, "FirstManagerGymName", &TournamentBracketDTO::FirstManagerGymName, Optional)
        .Member(11, "SecondManagerGymName", &TournamentBracketDTO::SecondManagerGymName, Optional)
        .Member(12, "WinnerFighterId", &TournamentBracketDTO::WinnerFighterId, Optional)
        .Member(13, "WinnerManagerId", &TournamentBracketDTO::WinnerManagerId, Optional)
        .Member(14, "TournamentStage", &TournamentBracketDTO::TournamentStage)
        .Member(15, "Rounds", &TournamentBracketDTO::Rounds, Optional)
        .Member(16, "TotalRounds", &TournamentBracketDTO::TotalRounds)
        .Member(17, "NextRound", &TournamentBracketDTO::NextRound, Optional)
        .Member(18, "Seed", &TournamentBracketDTO::Seed)
        .Member(19, "IsTechnicalWin", &TournamentBracketDTO::IsTechnicalWin)
        .Member(20, "Changed", &TournamentBracketDTO::Changed)
        .Member(21, "Created", &TournamentBracketDTO::Created)
        .Member(22, "Finished", &TournamentBracketDTO::Finished, Optional)
        .Member(23, "FirstFightterHealth", &TournamentBracketDTO::FirstFightterHealth, Optional)
        .Member(24, "SecondFightterHealth", &TournamentBracketDTO::SecondFightterHealth, Optional)
        .Member(25, "FirstFightterHealthMax", &TournamentBracketDTO::FirstFightterHealthMax, Optional)
        .Member(26, "SecondFightterHealthMax", &TournamentBracketDTO::SecondFightterHealthMax, Optional)
        .Member(27, "FightCategory", &TournamentBracketDTO::FightCategory, Optional)
        .Member(28, "IsGameEvent", &TournamentBracketDTO::IsGameEvent, Optional)
        .Member(29, "TournamentState", &TournamentBracketDTO::TournamentState, Optional);
}

std::int64_t TournamentBracketDTO::GetLatestFightID() const {
    return Rounds.empty() ? 0 : Rounds.back()->Id;
}

std::int64_t TournamentBracketDTO::GetCurrentFightID() const {
    const bool isRepeated = !Rounds.empty() && !WinnerFighterId && NextRound && Rounds.back()->Date < *NextRound;
    return isRepeated ? 0 : GetLatestFightID();
}

bool TournamentBracketDTO::UserLost(std::int64_t userId) const {
    const bool takesPart = FirstManagerId == userId || SecondManagerId == userId;
    return WinnerManagerId && takesPart && *WinnerManagerId != userId;
}

std::vector<Record<FightSimpleDTO>> TournamentBracketDTO::GetFights(bool includeDraws) const {
    std::vector<Record<FightSimpleDTO>> fights;
    for (const auto& fight : Rounds)
        if (includeDraws || fight->FightResult != FightResult::Tie) fights.push_back(fight);
    std::ranges::stable_sort(fights, {}, [](const auto& fight) { return fight->Date; });
    return fights;
}

DESCRIBE(GetTournamentRequest) {
    d.Base<BaseRequest>().Member(1, "TournamentId", &GetTournamentRequest::TournamentId);
}

DESCRIBE(GetTournamentResponse) {
    d.Base<BaseResponse>().Member(1, "Tournament", &GetTournamentResponse::Tournament, Optional);
}

DESCRIBE(JoinTournamentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterIds", &JoinTournamentRequest::FighterIds)
        .Member(2, "FightCategory", &JoinTournamentRequest::FightCategory)
        .Member(3, "TournamentTier", &JoinTournamentRequest::TournamentTier)
        .Member(4, "IsFromGameEvent", &JoinTournamentRequest::IsFromGameEvent);
}

JoinTournamentRequest JoinTournamentRequest::For(std::vector<std::int64_t> fighterIds,
                                                 tolvex::FightCategory fightCategory, TournamentTierType tier,
                                                 bool isFromGameEvent) {
    if (fighterIds.empty())
        throw ArgumentError("fighterIds", "The fighterIds parameter passed to JoinTournamentRequest is null or empty!");
    return {.FighterIds = std::move(fighterIds),
            .FightCategory = fightCategory,
            .TournamentTier = tier,
            .IsFromGameEvent = isFromGameEvent};
}

DESCRIBE(JoinTournamentResponse) {
    d.Base<BaseResponse>().Member(1, "Tournament", &JoinTournamentResponse::Tournament, Optional);
}

DESCRIBE(ListTournamentTeamsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FightCategory", &ListTournamentTeamsRequest::FightCategory, Optional)
        .Member(2, "TournamentState", &ListTournamentTeamsRequest::TournamentState, Optional);
}

DESCRIBE(ListTournamentTeamsResponse) {
    d.Base<BaseResponse>().Member(1, "TournamentTeams", &ListTournamentTeamsResponse::TournamentTeams);
}

DESCRIBE(ListTournamentBracketsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "BracketId", &ListTournamentBracketsRequest::BracketId, Optional)
        .Member(2, "TournamentId", &ListTournamentBracketsRequest::TournamentId, Optional);
}

DESCRIBE(ListTournamentBracketsResponse) {
    d.Base<BaseResponse>().Member(1, "TournamentBrackets", &ListTournamentBracketsResponse::TournamentBrackets);
}

DESCRIBE(ClaimTournamentRewardsRequest) {
    d.Base<BaseRequest>().Member(1, "TournamentId", &ClaimTournamentRewardsRequest::TournamentId);
}

DESCRIBE(ClaimTournamentRewardsResponse) {
    d.Base<BaseResponse>().Member(1, "TournamentRewards", &ClaimTournamentRewardsResponse::TournamentRewards);
}

}
