#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/fights/BreakdownScore.h"

namespace tolvex {

// One fighter's side of a fight, for the arena and its screens.
class ParticipantData {
public:
    ParticipantData() = default;
    explicit ParticipantData(FighterPointer fighter);
    // The record must have passed `FightData::Check`.
    ParticipantData(const FightDTO& fight, FighterPointer fighter);

    std::int32_t MaxEnergy = 0;
    std::int32_t MaxHp = 0;
    std::int32_t StartingHP = 100;
    float EndingHP = 0;
    std::vector<BreakdownScore> RoundsBreakdown;
    FighterPointer FighterInfo;

    std::int64_t ID() const { return FighterInfo->ID(); }
    std::string FullName() const;
    // For the whole fight.
    BreakdownScore GetMatchBreakdown() const;
};

}
