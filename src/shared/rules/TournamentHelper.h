#pragma once

#include "base/core/DateTime.h"
#include "shared/enums/TournamentTierType.h"

#include <memory>
#include <vector>

namespace tolvex {

// Single-elimination brackets and the weeks in which tournaments run. Rounds count from 1; the brackets of a tournament
// are numbered through, round by round.
namespace TournamentHelper {

// One fight of the tree. A participant of 0 is an empty corner.
struct Bracket {
    std::int64_t Red = 0;
    std::int64_t Blue = 0;
    std::int32_t Round = 0;
    std::int32_t Seed = 0;               // its number in the tournament, from 1
    Bracket* ChildBracket = nullptr;     // where the winner goes on; none for the final
    Bracket* RedParentBracket = nullptr; // where the corners come from; none in the first round
    Bracket* BlueParentBracket = nullptr;
};
using Brackets = std::vector<std::unique_ptr<Bracket>>;

// First round first. The first participants are the favoured ones: they meet late, and empty corners stand against them.
Brackets GenerateBrackets(const std::vector<std::int64_t>& participants, std::int32_t minBrackets);

// How many brackets lie before a round.
std::int16_t GetBracketBaseSeedForRoundAndType(std::int16_t round, std::int32_t participants);
// The bracket, counted from 0, to which the winner of another advances.
std::int32_t GetNextBracketSeedForRoundAndType(std::int16_t oldStage, std::int32_t oldSeed, std::int32_t participants);
std::uint8_t GetTotalTournamentStagesForParticipants(std::int32_t participants);
std::uint8_t GetTotalStageBrackets(std::int16_t stage, std::int32_t participants);
// A final is longer than other fights.
std::uint8_t GetFightingRoundsPerBracketByTournamentStageAndType(std::int16_t stage, std::int32_t participants);
std::int32_t GetParticipantCount(std::int32_t stages);
std::int32_t GetStageCount(std::int32_t participants);
// 1 for the winner, 2 for the loser of the final, 3 for those of the semi-finals, and so on.
std::int32_t GetPlacement(std::int32_t stageEliminated, std::int32_t totalStages, bool isWinner);

// One place's share of the prizes. Throws for a place that the tier does not pay.
double GetSingularPlacementRewardAllocationPercentage(TournamentTierType tier, std::int16_t placement);

// Whether official tournaments follow their game event instead of the week.
bool UseTestTournamentTimes();

// Tournaments run in stages of equal length, counted from 0; fights begin in the middle of their stage. Official ones
// begin on Monday at midnight.
DateTime GetCurrentOfficialTournamentStart(DateTime now);
std::int32_t GetCurrentOfficialTournamentStage(DateTime now);
DateTime GetOfficialTournamentStageStart(DateTime now, std::int32_t stage);
DateTime GetOfficialTournamentFightStart(DateTime now, std::int32_t stage);
double GetOfficialTournamentStageDurationSeconds();

// Amateur ones follow their game event, and throw when the static data has none.
DateTime GetCurrentAmateurTournamentStart(DateTime now);
std::int32_t GetCurrentAmateurTournamentStage(DateTime now);
DateTime GetAmateurTournamentStageStart(DateTime now, std::int32_t stage);
DateTime GetAmateurTournamentFightStart(DateTime now, std::int32_t stage);
double GetAmateurTournamentStageDurationSeconds();

}

}
