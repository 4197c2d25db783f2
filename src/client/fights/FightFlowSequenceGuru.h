#pragma once

#include "client/fights/FightFlowModule.h"

#include <vector>

namespace tolvex {

ENUMERATION(FightFlowSequenceType, std::int32_t, DEFAULT = 0, GYMVSGYM = 1, REPLAY = 2, FIGHTCLUB = 3,
            OFFICIALTOURNAMENT = 4, ManagerJourneyFight = 5, TeamChallengeFight = 6, TeamVsTeamFight = 7,
            TeamVsTeamFightOnlyVersus = 8, ArenaFight = 9);

// The sequence of steps for each kind of fight, loaded from assets/sequences.
class FightFlowSequenceGuru {
public:
    static std::vector<FightFlowModule> GetFightFlow(FightFlowSequenceType type);
};

}
