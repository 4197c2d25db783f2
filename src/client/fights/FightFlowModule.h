#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FightFlowModuleType, std::int32_t, INTRO = 0, VERSUS = 1, FIGHT = 2, BREAKDOWN_ROUND = 3,
            BREAKDOWN_FIGHT = 4, RESULT = 5, RETURN_TO_MAIN = 6, RETURN_TO_GVSG = 7, RETURN_FROM_REPLAY = 8,
            RETURN_TO_FIGHTCLUB = 9, RETURN_TO_OFFICIALTOURNAMENT = 10, ReturnToManagerJourney = 11,
            PostFightCutScene = 12, TeamChallengResult = 13, Return_To_TeamChallenge = 14, TVTVersus = 15,
            TVTResult = 16, Return_To_ArenaLobby = 17);

// One step of the sequence around a fight in the arena.
struct FightFlowModule {
    FightFlowModuleType ModuleType{};
    float Duration = 0;                    // in seconds
    bool AutoProceedAfterDuration = false; // otherwise the step reports its own end
    bool Interruptable = false;
    DESCRIBED(FightFlowModule)
};

}
