#pragma once

#include "shared/enums/MoveGroup.h"
#include "shared/enums/MoveOutcomeEnum.h"
#include "shared/messages/Fights.h"
#include "shared/tables/MoveGSI.h"

namespace tolvex {

// Null if the record of a step lacks this fighter.
const FightStepStatsDTO* StatsOf(const FightStepDTO& step, bool isRed);

// The state of one fighter after a step.
struct FightStepStats {
    FightStepStats(const FightStepStatsDTO& record, std::int64_t fighterId, std::int32_t damage);

    std::int64_t FighterID = 0;
    float Damage = 0; // of the step, for either fighter
    bool IsRed = false;
    std::uint8_t SituationId = 0;
    bool Submission = false;
    std::uint8_t SubmissionLevel = 0;
    std::int32_t Energy = 0;
    float Health = 0;
    bool Initiative = false;
    bool InDaze = false;
    float HealthMax = 0; // the limit up to which health can recover

    bool IsAttacker() const { return Initiative; }
};

// One move and its outcome.
class FightStep {
public:
    // The record must have passed `FightData::Check`.
    FightStep(const FightStepDTO& record, std::int64_t redFighterId, std::int64_t blueFighterId);

    MoveOutcomeEnum MoveOutcome{};
    RowPointer<tolvex::MoveGRSI> MoveGRSI;
    bool IsCombo = false;
    float MoveDuration = 0; // in seconds
    float Damage = 0;       // -1 when the record contains none

    const FightStepStats& AttackerStats() const { return red.Initiative ? red : blue; }
    const FightStepStats& DefenderStats() const { return red.Initiative ? blue : red; }
    std::int64_t AttackerID() const { return AttackerStats().FighterID; }
    std::int64_t DefenderID() const { return DefenderStats().FighterID; }
    const FightStepStats& GetIndividualStats(std::int64_t fighterId) const {
        return fighterId == AttackerID() ? AttackerStats() : DefenderStats();
    }
    bool IsRedStep() const { return red.Initiative; }
    bool IsCrit() const { return MoveOutcome == MoveOutcomeEnum::Crit; }
    tolvex::MoveGroup MoveGroup() const { return static_cast<tolvex::MoveGroup>(MoveGRSI->MoveGroupId); }

private:
    FightStepStats red, blue;
};

struct FightRounds {
    FightRounds(const FightRoundDTO& record, std::int64_t redFighterId, std::int64_t blueFighterId,
                std::int32_t maxRoundDuration);

    std::vector<FightStep> FightSteps;
    std::int32_t FightLengthSeconds = 0;
};

// The data of a fight for playback.
class FightData {
public:
    FightData() = default;
    FightData(Record<FightDTO> record, tolvex::FightCategory category, std::int32_t maxRoundDuration);

    // Why a record can't be played; empty if it can.
    static std::string Check(const FightDTO& record);

    std::int64_t ID = 0;
    FightResultTypesEnum WinType{};
    std::int64_t RedFighterID = 0;
    std::int64_t BlueFighterID = 0;
    tolvex::FightCategory FightCategory{};
    std::vector<tolvex::FightRounds> FightRounds;
    Record<FightDTO> fightDTO;

    bool IsSubmissionWin() const { return WinType == FightResultTypesEnum::Submission; }
    bool IsPointsWin() const { return WinType == FightResultTypesEnum::Points; }
    bool WasKnockout() const { return WinType == FightResultTypesEnum::KO || WinType == FightResultTypesEnum::TKO; }
    bool IsPointsWinOrDraw() const { return IsPointsWin() || WinType == FightResultTypesEnum::Draw; }
    bool IsRedWinner() const { return fightDTO && fightDTO->IsFighterWinner(RedFighterID); }
    bool IsLastStep(std::size_t round, std::size_t step) const {
        return round + 1 == FightRounds.size() && step + 1 == FightRounds[round].FightSteps.size();
    }
};

}
