#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/Fights.h"

#include <array>

namespace tolvex {

// How often a fighter tried the moves of a group, and how often they worked.
struct ScoreGroup {
    std::int32_t Attempts = 0;
    std::int32_t Successes = 0;
    float FractionFromTotalAttempts = 0; // of the groups that are shown
    float FractionFromTotalAttemptsForTrainerTips = 0;
};

// What one fighter did in a round or in a whole fight.
class BreakdownScore {
public:
    // In the order in which they are shown, by `MoveGroup`.
    static constexpr std::array<std::uint8_t, 9> ShowGroupIds{1, 8, 3, 2, 7, 9, 4, 5, 6};
    static constexpr std::array<std::uint8_t, 7> GroupIdsForTrainerTipCalculation{1, 8, 3, 2, 7, 4, 5};

    BreakdownScore() = default;
    BreakdownScore(const FightDTO& fight, std::int64_t fighterId, const FightRoundDTO& round);
    BreakdownScore(const FightDTO& fight, std::int64_t fighterId);

    OrderedMap<std::uint8_t, ScoreGroup> ScoreGroups; // by `MoveGroup`

    // Nothing for moves that he has not tried.
    ScoreGroup Of(std::uint8_t moveGroup) const;

    // Leaves the fractions as they are.
    void AddRound(const FightRoundDTO& round, bool ownerIsRed);
    void AddBreakdownScore(const BreakdownScore& other);

private:
    void CalculateFractions();
};

}
