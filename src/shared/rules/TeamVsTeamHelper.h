#pragma once

#include "shared/enums/TeamVsTeamPhase.h"

namespace tolvex {

// The phases of a season follow one another, and each lasts a number of stages.
class TeamVsTeamHelper {
public:
    // None after the end of the season.
    static TeamVsTeamPhase GetPhase(std::int32_t stage);
    // For None, returns the first stage after the season.
    static std::int32_t GetPhaseStartStage(TeamVsTeamPhase phase);
    static std::int32_t GetTotalStages();
    static std::int32_t GetStagesInPhase(TeamVsTeamPhase phase);
    // True if a fighter's skills must stay as they are for the team's fights. This only affects fighters of the top
    // level.
    static bool MustKeepSkills(std::int32_t maxSumSkills, std::int32_t activityState, TeamVsTeamPhase phase);
};

}
