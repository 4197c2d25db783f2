/*
 * Picks the columns of a move's table row that belong to an outcome: how long the move takes and
 * which situation it leaves each fighter in.
 */
#include "client/fights/MoveGSIExt.h"

namespace tolvex::MoveGSIExt {

float GetDurationBasedOnOutcome(const MoveGRSI& move, MoveOutcomeEnum outcome) {
    // Crit and Success, like any outcome other than Block and Miss, use the normal duration.
    return outcome == MoveOutcomeEnum::Block  ? move.MoveBlockDuration
           : outcome == MoveOutcomeEnum::Miss ? move.MoveMissDuration
                                              : move.MoveDuration;
}

std::optional<std::uint8_t> GetEndSituation(const MoveGRSI& move, MoveOutcomeEnum outcome, MoveRole role) {
    const bool attacks = role == MoveRole::Attacker;
    switch (outcome) {
    case MoveOutcomeEnum::Miss:
        return attacks ? move.SituationChangeMissAttackerId : move.SituationChangeMissDefenderId;
    case MoveOutcomeEnum::Block:
        return attacks ? move.SituationChangeBlockAttackerId : move.SituationChangeBlockDefenderId;
    // A critical hit shares the columns of a normal success; the table row is not asked for a
    // separate end.
    case MoveOutcomeEnum::Crit:
    case MoveOutcomeEnum::Success:
        return attacks ? move.SituationChangeSuccessAttackerId : move.SituationChangeSuccessDefenderId;
    default:
        return std::nullopt;
    }
}

bool IsStrike(MoveGroup group) {
    using enum MoveGroup;
    return group == Punches || group == LowKicks || group == Knees || group == HighKicks || group == Elbows;
}

}
