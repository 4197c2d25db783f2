/*
 * Works out one fighter's health and scores from the recorded steps of a fight. Maxima come from
 * the fighter first and may then be replaced by those of the record.
 */
#include "client/fights/ParticipantData.h"

#include "client/fights/FightData.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

// `FighterInfo` is the last member declared, so the pointer is moved away after both maxima have
// been read.
ParticipantData::ParticipantData(FighterPointer fighter)
    : MaxEnergy(fighter->fighterSimpleDTO()->MaxEnergy),
      MaxHp(fighter->fighterSimpleDTO()->MaxHealth),
      FighterInfo(std::move(fighter)) {}

ParticipantData::ParticipantData(const FightDTO& fight, FighterPointer fighter) : ParticipantData(std::move(fighter)) {
    const bool isRed = fight.IsFighterRed(ID());
    const FightStepDTO& first = *fight.Rounds.front()->FightSteps.front();
    const FightStepStatsDTO& start = *StatsOf(first, isRed);
    // The first step's health already includes its damage, so it is added back for the fighter
    // without the initiative: 92 left after 8 damage gives 100.
    StartingHP =
        static_cast<std::int32_t>(start.Initiative ? start.HealthMax : start.Health + first.Damage.value_or(0));
    // The highest round and step numbers mark the end, whatever the order in the lists.
    const auto& last = *std::ranges::max_element(fight.Rounds, {}, [](const auto& round) { return round->Number; });
    EndingHP =
        StatsOf(**std::ranges::max_element(last->FightSteps, {}, [](const auto& step) { return step->Step; }), isRed)
            ->Health;
    for (const auto& round : fight.Rounds)
        RoundsBreakdown.emplace_back(fight, ID(), *round);
    // A 0 means that the record holds no maximum, and the fighter's own value stays.
    if (const float told = isRed ? fight.RedMaxHp : fight.BlueMaxHp; told != 0)
        MaxHp = static_cast<std::int32_t>(std::lround(told));
}

std::string ParticipantData::FullName() const {
    const auto& info = FighterInfo->fighterSimpleDTO()->Info;
    return info ? info->FullName() : "";
}

BreakdownScore ParticipantData::GetMatchBreakdown() const {
    BreakdownScore whole;
    for (const BreakdownScore& round : RoundsBreakdown)
        whole.AddBreakdownScore(round);
    return whole;
}

}
