/*
 * Converts between the stages of a season and its phases. One table lists the phases in order with
 * the setting for each length, and the lookups add these lengths up from the top, so no phase
 * borders are stored. A separate check combines a fighter's activity state with their skill total.
 */
#include "shared/rules/TeamVsTeamHelper.h"

#include "base/core/Numbers.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

struct PhaseLength {
    TeamVsTeamPhase phase;
    ConfigTypes stages;
};
// The row order is the order of the season. None has no row, so a search for it runs through the
// whole table and yields the total length.
constexpr PhaseLength phases[] = {{TeamVsTeamPhase::Registration, ConfigTypes::tvt_registration_time},
                                  {TeamVsTeamPhase::Approval, ConfigTypes::tvt_approval_time},
                                  {TeamVsTeamPhase::Qualification, ConfigTypes::tvt_qualification_time},
                                  {TeamVsTeamPhase::Championship, ConfigTypes::tvt_championship_time}};

}

TeamVsTeamPhase TeamVsTeamHelper::GetPhase(std::int32_t stage) {
    float end = 0;
    for (const auto& [phase, stages] : phases) {
        end += ConfigHelper::Get(stages);
        // The end is exclusive: with lengths of 2 and 3, stage 1 is in the first phase and stage 2
        // in the second.
        if (static_cast<float>(stage) < end) return phase;
    }
    return TeamVsTeamPhase::None;
}

std::int32_t TeamVsTeamHelper::GetPhaseStartStage(TeamVsTeamPhase wanted) {
    // An undefined value would match no row and give the end of the season, just like None.
    if (!Enumeration::IsDefined(wanted)) return 0;
    float start = 0;
    for (const auto& [phase, stages] : phases) {
        if (phase == wanted) break;
        start += ConfigHelper::Get(stages);
    }
    return Numbers::ToInt32(start);
}

std::int32_t TeamVsTeamHelper::GetTotalStages() {
    return GetPhaseStartStage(TeamVsTeamPhase::None);
}

std::int32_t TeamVsTeamHelper::GetStagesInPhase(TeamVsTeamPhase wanted) {
    const auto found = std::ranges::find(phases, wanted, &PhaseLength::phase);
    return found == std::end(phases) ? 0 : ConfigHelper::GetInt(found->stages);
}

bool TeamVsTeamHelper::MustKeepSkills(std::int32_t maxSumSkills, std::int32_t activityState, TeamVsTeamPhase phase) {
    using enum ActivityStateType;
    const bool isNeeded = phase == TeamVsTeamPhase::Championship
                              ? FighterActivityHelper::IsInActivity(activityState, TvTLockIn, TvTActive, TvTPassive)
                              : FighterActivityHelper::IsLockedInTvTFight(activityState);
    return isNeeded && FighterSkillHelper::IsMaxLevel(maxSumSkills);
}

}
