/*
 * Holds the field tables of the tournament messages and the few methods that interpret a bracket
 * or build a join request. The bracket methods only read: they derive the latest or current fight,
 * a player's defeat and a sorted fight list from Rounds, the winner fields and NextRound.
 * GetCurrentFightID builds on GetLatestFightID, and both take the last element of Rounds as the
 * newest fight. JoinTournamentRequest::For checks the fighter list before it fills in the request.
 */
#include "shared/messages/Tournaments.h"

#include "base/core/Errors.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TournamentDTO) {
    MEMBER(1, Preset);
    MEMBER(2, Rewards);
    MEMBER(3, Id);
    MEMBER(4, State);
    MEMBER(5, FightCategory);
    MEMBER(6, Tier);
    MEMBER(7, CurrentStage);
    MEMBER(8, NextStagePeriod, Optional);
    MEMBER(9, TotalStages);
    MEMBER(10, Winner, Optional);
    MEMBER(11, Created, Optional);
    MEMBER(12, Changed, Optional);
    MEMBER(13, FighterLevel, Optional);
}

// The numbers have gaps, jumping from 1 to 44 and on to 65. They are identifiers and not
// positions, so don't close the gaps.
DESCRIBE(TournamentTeamDTO) {
    MEMBER(1, FighterIds, Optional);
    MEMBER(44, Tournament, Optional);
    MEMBER(46, TournamentPlacement, Optional);
    MEMBER(47, TournamentPlacementStage, Optional);
    MEMBER(52, RewardsAvailable, Optional);
    MEMBER(53, IsEliminated, Optional);
    MEMBER(56, BracketId, Optional);
    MEMBER(64, FightCategory, Optional);
    MEMBER(65, IsGameEvent, Optional);
}

DESCRIBE(TournamentBracketDTO) {
    MEMBER(1, BracketId);
    MEMBER(2, TournamentId);
    MEMBER(3, BracketType);
    MEMBER(4, FirstFighterId, Optional);
    MEMBER(5, SecondFighterId, Optional);
    MEMBER(6, FirstFighterInfo, Optional);
    MEMBER(7, SecondFighterInfo, Optional);
    MEMBER(8, FirstManagerId, Optional);
    MEMBER(9, SecondManagerId, Optional);
    MEMBER(10, FirstManagerGymName, Optional);
    MEMBER(11, SecondManagerGymName, Optional);
    MEMBER(12, WinnerFighterId, Optional);
    MEMBER(13, WinnerManagerId, Optional);
    MEMBER(14, TournamentStage);
    MEMBER(15, Rounds, Optional);
    MEMBER(16, TotalRounds);
    MEMBER(17, NextRound, Optional);
    MEMBER(18, Seed);
    MEMBER(19, IsTechnicalWin);
    MEMBER(20, Changed);
    MEMBER(21, Created);
    MEMBER(22, Finished, Optional);
    MEMBER(23, FirstFightterHealth, Optional);
    MEMBER(24, SecondFightterHealth, Optional);
    MEMBER(25, FirstFightterHealthMax, Optional);
    MEMBER(26, SecondFightterHealthMax, Optional);
    MEMBER(27, FightCategory, Optional);
    MEMBER(28, IsGameEvent, Optional);
    MEMBER(29, TournamentState, Optional);
}

// Uses list order and ignores dates, so Rounds must be kept with its newest fight at the end.
std::int64_t TournamentBracketDTO::GetLatestFightID() const {
    return Rounds.empty() ? 0 : Rounds.back()->Id;
}

// Returns 0 when fights exist, no winner is set, and the last fight is dated before NextRound. For
// example, a last fight with Id 8 and Date 100 gives 0 while NextRound is 200, but 8 once a fight
// dated 200 or later has that Id at the end, or once a winner is set. The comparison is strict,
// and an unset NextRound also yields the latest id.
std::int64_t TournamentBracketDTO::GetCurrentFightID() const {
    const bool isRepeated = !Rounds.empty() && !WinnerFighterId && NextRound && Rounds.back()->Date < *NextRound;
    return isRepeated ? 0 : GetLatestFightID();
}

// An unset manager id never equals userId, and an unset winner gives false. With managers 7 and 9
// and winner 9, the result is true for 7 but false for 9 and for an outsider such as 5.
bool TournamentBracketDTO::UserLost(std::int64_t userId) const {
    const bool takesPart = FirstManagerId == userId || SecondManagerId == userId;
    return WinnerManagerId && takesPart && *WinnerManagerId != userId;
}

// Fills a separate list, so sorting leaves the order of Rounds, on which the id methods depend,
// untouched.
std::vector<Record<FightSimpleDTO>> TournamentBracketDTO::GetFights(bool includeDraws) const {
    std::vector<Record<FightSimpleDTO>> fights;
    for (const auto& fight : Rounds)
        if (includeDraws || fight->FightResult != FightResult::Tie) fights.push_back(fight);
    // The stable sort keeps fights with equal dates in the order they have in Rounds.
    std::ranges::stable_sort(fights, {}, [](const auto& fight) { return fight->Date; });
    return fights;
}

DESCRIBE(GetTournamentRequest, BaseRequest) {
    MEMBER(1, TournamentId);
}

DESCRIBE(GetTournamentResponse, BaseResponse) {
    MEMBER(1, Tournament, Optional);
}

DESCRIBE(JoinTournamentRequest, BaseRequest) {
    MEMBER(1, FighterIds);
    MEMBER(2, FightCategory);
    MEMBER(3, TournamentTier);
    MEMBER(4, IsFromGameEvent);
}

JoinTournamentRequest JoinTournamentRequest::For(std::vector<std::int64_t> fighterIds,
                                                 tolvex::FightCategory fightCategory, TournamentTierType tier,
                                                 bool isFromGameEvent) {
    // Checked before the vector is moved from, so an empty entry never becomes a request.
    if (fighterIds.empty())
        throw ArgumentError("fighterIds", "The fighterIds parameter passed to JoinTournamentRequest is null or empty!");
    // Designated initialisers must follow the declaration order of the fields, and they require
    // the struct to remain an aggregate, so adding a constructor would break this.
    return {.FighterIds = std::move(fighterIds),
            .FightCategory = fightCategory,
            .TournamentTier = tier,
            .IsFromGameEvent = isFromGameEvent};
}

DESCRIBE(JoinTournamentResponse, BaseResponse) {
    MEMBER(1, Tournament, Optional);
}

DESCRIBE(ListTournamentTeamsRequest, BaseRequest) {
    MEMBER(1, FightCategory, Optional);
    MEMBER(2, TournamentState, Optional);
}

DESCRIBE(ListTournamentTeamsResponse, BaseResponse) {
    MEMBER(1, TournamentTeams);
}

DESCRIBE(ListTournamentBracketsRequest, BaseRequest) {
    MEMBER(1, BracketId, Optional);
    MEMBER(2, TournamentId, Optional);
}

DESCRIBE(ListTournamentBracketsResponse, BaseResponse) {
    MEMBER(1, TournamentBrackets);
}

DESCRIBE(ClaimTournamentRewardsRequest, BaseRequest) {
    MEMBER(1, TournamentId);
}

DESCRIBE(ClaimTournamentRewardsResponse, BaseResponse) {
    MEMBER(1, TournamentRewards);
}

}
