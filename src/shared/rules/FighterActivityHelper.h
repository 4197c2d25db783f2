#pragma once

#include "shared/enums/ActivityStateType.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <concepts>

namespace tolvex {

// Reads the flags of a fighter's activity.
namespace FighterActivityHelper {

constexpr std::int32_t Flags(std::same_as<ActivityStateType> auto... states) {
    return (static_cast<std::int32_t>(states) | ...);
}
// True if any of them is set.
constexpr bool IsInActivity(std::int32_t state, std::same_as<ActivityStateType> auto... wanted) {
    return (state & Flags(wanted...)) != 0;
}

constexpr bool IsActivityLocked(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::Locked);
}
constexpr bool IsInTraining(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::Training);
}
constexpr bool IsInFightClub(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::Fightclub);
}
constexpr bool IsInAnyActivity(std::int32_t state) {
    return IsInTraining(state) || IsInFightClub(state);
}
constexpr bool IsBlockedFromManipulatingSkills(std::int32_t state) {
    return IsActivityLocked(state) && IsInAnyActivity(state);
}
// The activity has ended, but the fighter is still locked.
constexpr bool IsSupposedToBeUnlocked(std::int32_t state) {
    return IsActivityLocked(state) && !IsInAnyActivity(state);
}
constexpr bool IsResting(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::Resting);
}
constexpr bool IsInTournament(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::Tournament);
}
// The fighter must keep the level from when they joined.
constexpr bool MustKeepLevel(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::Fightclub, ActivityStateType::OfficialTournament,
                        ActivityStateType::PrivateTournament);
}
// Not while the current activity depends on the skills.
constexpr bool MayAssignOrResetSkillpoints(std::int32_t state) {
    return !MustKeepLevel(state) && !IsInActivity(state, ActivityStateType::Training, ActivityStateType::TvTLockIn);
}
constexpr bool IsLockedInTvTFight(std::int32_t state) {
    return IsInActivity(state, ActivityStateType::TvTLockIn);
}
// From the first matches until the team is out. Before them, the team can replace the fighter.
constexpr bool IsNeededByTeam(std::int32_t state, TeamVsTeamPhase phase) {
    return IsLockedInTvTFight(state) ||
           (phase >= TeamVsTeamPhase::Qualification &&
            IsInActivity(state, ActivityStateType::TvTActive, ActivityStateType::TvTPassive));
}
constexpr bool IsInFightClubPreparation(std::int32_t state) {
    return IsActivityLocked(state) && IsInFightClub(state) && !IsInTraining(state) && !IsResting(state);
}

}

}
