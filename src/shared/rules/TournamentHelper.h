#pragma once

#include "base/core/DateTime.h"
#include "shared/enums/TournamentTierType.h"

#include <memory>
#include <vector>

namespace tolvex {

// Single-elimination brackets, and the schedule of tournaments. Rounds start at 1; brackets are numbered across all
// rounds.
namespace TournamentHelper {

// A fight in the tree. The participant 0 means an empty corner.
struct Bracket {
    std::int64_t Red = 0;
    std::int64_t Blue = 0;
    std::int32_t Round = 0;
    std::int32_t Seed = 0;               // its number in the tournament, starting at 1
    Bracket* ChildBracket = nullptr;     // the winner's next bracket; null for the final
    Bracket* RedParentBracket = nullptr; // the previous brackets of both corners; null in the first round
    Bracket* BlueParentBracket = nullptr;
};
using Brackets = std::vector<std::unique_ptr<Bracket>>;

// Returns the first round first. The first participants are the favorites: they meet late, and get the empty corners as
// opponents.
Brackets GenerateBrackets(const std::vector<std::int64_t>& participants, std::int32_t minBrackets);

// The number of brackets before a round.
std::int16_t GetBracketBaseSeedForRoundAndType(std::int16_t round, std::int32_t participants);
// The winner's next bracket, counted from 0.
std::int32_t GetNextBracketSeedForRoundAndType(std::int16_t oldStage, std::int32_t oldSeed, std::int32_t participants);
std::uint8_t GetTotalTournamentStagesForParticipants(std::int32_t participants);
std::uint8_t GetTotalStageBrackets(std::int16_t stage, std::int32_t participants);
// A final has more rounds than other fights.
std::uint8_t GetFightingRoundsPerBracketByTournamentStageAndType(std::int16_t stage, std::int32_t participants);
std::int32_t GetParticipantCount(std::int32_t stages);
std::int32_t GetStageCount(std::int32_t participants);
// 1 for the winner, 2 for the loser of the final, 3 for the losers of the semi-finals, and so on.
std::int32_t GetPlacement(std::int32_t stageEliminated, std::int32_t totalStages, bool isWinner);

// The prize share of one place. Throws for a place without a prize in this tier.
double GetSingularPlacementRewardAllocationPercentage(TournamentTierType tier, std::int16_t placement);

// Whether official tournaments use the dates of their game event instead of the weekly schedule.
bool UseTestTournamentTimes();

// Tournaments consist of stages of equal length, numbered from 0; fights begin in the middle of a stage. Official
// tournaments begin on Monday at midnight.
DateTime GetCurrentOfficialTournamentStart(DateTime now);
std::int32_t GetCurrentOfficialTournamentStage(DateTime now);
DateTime GetOfficialTournamentStageStart(DateTime now, std::int32_t stage);
DateTime GetOfficialTournamentFightStart(DateTime now, std::int32_t stage);
double GetOfficialTournamentStageDurationSeconds();

// Amateur tournaments use the dates of their game event; throws when there is none.
DateTime GetCurrentAmateurTournamentStart(DateTime now);
std::int32_t GetCurrentAmateurTournamentStage(DateTime now);
DateTime GetAmateurTournamentStageStart(DateTime now, std::int32_t stage);
DateTime GetAmateurTournamentFightStart(DateTime now, std::int32_t stage);
double GetAmateurTournamentStageDurationSeconds();

}

}
