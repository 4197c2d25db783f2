#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/Fights.h"

#include <array>

namespace tolvex {

// How often a fighter tried the moves of a group, and how often they succeeded.
struct ScoreGroup {
    std::int32_t Attempts = 0;
    std::int32_t Successes = 0;
    float FractionFromTotalAttempts = 0; // of the groups that are shown
    float FractionFromTotalAttemptsForTrainerTips = 0;
};

// A fighter's statistics for a round or a whole fight.
class BreakdownScore {
public:
    // Values of `MoveGroup` in display order.
    static constexpr std::array<std::uint8_t, 9> ShowGroupIds{1, 8, 3, 2, 7, 9, 4, 5, 6};
    static constexpr std::array<std::uint8_t, 7> GroupIdsForTrainerTipCalculation{1, 8, 3, 2, 7, 4, 5};

    BreakdownScore() = default;
    BreakdownScore(const FightDTO& fight, std::int64_t fighterId, const FightRoundDTO& round);
    BreakdownScore(const FightDTO& fight, std::int64_t fighterId);

    OrderedMap<std::uint8_t, ScoreGroup> ScoreGroups; // by `MoveGroup`

    // Empty for moves that the fighter has not tried.
    ScoreGroup Of(std::uint8_t moveGroup) const;

    // Does not update the fractions.
    void AddRound(const FightRoundDTO& round, bool ownerIsRed);
    void AddBreakdownScore(const BreakdownScore& other);

private:
    void CalculateFractions();
};

}
