/*
 * Counts a fighter's attempts and successes by move group and turns the attempts into fractions.
 * Rounds are added first and the fractions computed afterwards, since they depend on the totals.
 */
#include "client/fights/BreakdownScore.h"

#include "base/core/EnumExtensions.h"
#include "client/fights/FightData.h"
#include "shared/data/Storage.h"
#include "shared/enums/MoveGroup.h"
#include "shared/enums/MoveOutcomeEnum.h"
#include "shared/tables/MoveGSI.h"

#include <algorithm>
#include <span>

namespace tolvex {

namespace {

void CalculateFraction(OrderedMap<std::uint8_t, ScoreGroup>& groups, std::span<const std::uint8_t> ids,
                       float ScoreGroup::* fraction) {
    std::int32_t total = 0;
    for (const auto& [id, group] : groups)
        if (std::ranges::count(ids, id)) total += group.Attempts;
    for (auto& [id, group] : groups)
        if (std::ranges::count(ids, id) && group.Attempts > 0)
            group.*fraction = static_cast<float>(group.Attempts) / static_cast<float>(total);
}

}

BreakdownScore::BreakdownScore(const FightDTO& fight, std::int64_t fighterId, const FightRoundDTO& round) {
    AddRound(round, fight.IsFighterRed(fighterId));
    CalculateFractions();
}

BreakdownScore::BreakdownScore(const FightDTO& fight, std::int64_t fighterId) {
    for (const auto& round : fight.Rounds)
        AddRound(*round, fight.IsFighterRed(fighterId));
    CalculateFractions();
}

ScoreGroup BreakdownScore::Of(std::uint8_t moveGroup) const {
    const ScoreGroup* const found = ScoreGroups.Find(moveGroup);
    return found ? *found : ScoreGroup();
}

void BreakdownScore::AddRound(const FightRoundDTO& round, bool ownerIsRed) {
    // Access creates the entry, so untried groups are present with zero attempts.
    for (std::uint8_t id = 1; id <= static_cast<std::uint8_t>(MoveGroup::Generic); ++id)
        ScoreGroups[id];
    const auto moves = Storage::GetGrid<MoveGSI>();
    for (const auto& step : round.FightSteps) {
        const FightStepStatsDTO* const stats = StatsOf(*step, ownerIsRed);
        // Steps in which the opponent had the initiative are not this fighter's attempts.
        if (!stats || !stats->Initiative) continue;
        const auto move = moves->Get(step->StorageMoveId);
        if (!move) continue;
        ScoreGroup& group = ScoreGroups[move->MoveGroupId];
        const auto outcome = static_cast<MoveOutcomeEnum>(step->MoveOutcomeTypeId);
        ++group.Attempts;
        group.Successes += outcome == MoveOutcomeEnum::Crit || outcome == MoveOutcomeEnum::Success;
    }
}

// Fractions can't be added, so they are computed again from the sums: 1 of 4 and 3 of 4 attempts
// become 4 of 8, or 0.5.
void BreakdownScore::AddBreakdownScore(const BreakdownScore& other) {
    for (const auto& [id, group] : other.ScoreGroups) {
        ScoreGroups[id].Attempts += group.Attempts;
        ScoreGroups[id].Successes += group.Successes;
    }
    CalculateFractions();
}

// The totals differ, because groups 6 and 9 are shown but do not count for the trainer tips.
void BreakdownScore::CalculateFractions() {
    CalculateFraction(ScoreGroups, ShowGroupIds, &ScoreGroup::FractionFromTotalAttempts);
    CalculateFraction(ScoreGroups, GroupIdsForTrainerTipCalculation,
                      &ScoreGroup::FractionFromTotalAttemptsForTrainerTips);
}

}
