/*
 * Converts the records of a fight into the objects that playback uses. Check has to accept a
 * record first, because the constructors use the move and the stats of both corners without
 * testing for null. FightData then builds its rounds, these build their steps, and a step holds
 * the state of both fighters.
 */
#include "client/fights/FightData.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/fights/MoveGSIExt.h"
#include "shared/data/Storage.h"

#include <algorithm>

namespace tolvex {

namespace {

// Drops the fraction and treats missing damage as 0, while FightStep::Damage keeps the exact value
// and marks missing damage with -1.
std::int32_t DamageOf(const FightStepDTO& step) {
    return static_cast<std::int32_t>(step.Damage.value_or(0));
}

}

const FightStepStatsDTO* StatsOf(const FightStepDTO& step, bool isRed) {
    const auto found = std::ranges::find(step.Stats, isRed, [](const auto& stats) { return stats->IsRed; });
    return found == step.Stats.end() ? nullptr : &**found;
}

FightStepStats::FightStepStats(const FightStepStatsDTO& record, std::int64_t fighterId, std::int32_t damage)
    : FighterID(fighterId),
      Damage(static_cast<float>(std::max(damage, 0))),
      IsRed(record.IsRed),
      SituationId(record.SituationId),
      Submission(record.Submission),
      SubmissionLevel(record.SubmissionLevel),
      Energy(record.Energy),
      Health(record.Health),
      Initiative(record.Initiative),
      InDaze(record.InDaze),
      HealthMax(record.HealthMax) {}

// Members are initialized in the order of their declaration, so MoveOutcome and MoveGRSI must stay
// declared before MoveDuration, which is computed from them.
FightStep::FightStep(const FightStepDTO& record, std::int64_t redFighterId, std::int64_t blueFighterId)
    : MoveOutcome(static_cast<MoveOutcomeEnum>(record.MoveOutcomeTypeId)),
      MoveGRSI(Storage::GetGrid<MoveGSI>()->Get(record.StorageMoveId)),
      IsCombo(record.IsCombo),
      MoveDuration(MoveGSIExt::GetDurationBasedOnOutcome(*MoveGRSI, MoveOutcome)),
      Damage(record.Damage.value_or(-1)),
      red(*StatsOf(record, true), redFighterId, DamageOf(record)),
      blue(*StatsOf(record, false), blueFighterId, DamageOf(record)) {}

FightRounds::FightRounds(const FightRoundDTO& record, std::int64_t redFighterId, std::int64_t blueFighterId,
                         std::int32_t maxRoundDuration)
    : FightLengthSeconds(static_cast<std::int32_t>(record.Time + 0.5F)) {
    constexpr std::int32_t late = 2; // seconds that the last move may exceed the round
    for (const auto& step : record.FightSteps)
        FightSteps.emplace_back(*step, redFighterId, blueFighterId);
    // With a limit of 300 seconds, a round of 302 keeps its length and one of 303 is cut to 300.
    // The steps themselves stay complete.
    if (FightLengthSeconds <= maxRoundDuration + late) return;
    Log::w(Format("The round time {0} is bigger then the max round time", record.Time));
    FightLengthSeconds = maxRoundDuration;
}

FightData::FightData(Record<FightDTO> record, tolvex::FightCategory category, std::int32_t maxRoundDuration)
    : ID(record->Id),
      WinType(record->WinTypeId),
      RedFighterID(record->RedId),
      BlueFighterID(record->BlueId),
      FightCategory(category),
      fightDTO(std::move(record)) {
    // Reads from the member, because the parameter has been moved from. The ids above are taken
    // before that move, as they are declared before fightDTO.
    for (const auto& round : fightDTO->Rounds)
        FightRounds.emplace_back(*round, RedFighterID, BlueFighterID, maxRoundDuration);
}

// Returns the first problem found. What it tests is what the constructors of FightStep rely on, so
// a new assumption there needs a test here.
std::string FightData::Check(const FightDTO& record) {
    if (record.Rounds.empty()) return "it has no rounds";
    const auto moves = Storage::GetGrid<MoveGSI>();
    for (const auto& round : record.Rounds) {
        if (round->FightSteps.empty()) return "a round has no steps";
        for (const auto& step : round->FightSteps) {
            if (!moves->Get(step->StorageMoveId)) return "there is no move " + std::to_string(step->StorageMoveId);
            if (!StatsOf(*step, true) || !StatsOf(*step, false)) return "a step does not tell how both are";
        }
    }
    return {};
}

}
