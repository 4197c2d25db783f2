/*
 * Picks the one season reward to show for a standing, together with its state. The checks run from
 * the strongest to the weakest: eligibility, then a reward that waits to be claimed, then taking
 * part, and only then the current phase. The two helpers look up the items for the division or for
 * the place in the tournament, and the caller chooses the state.
 */
#include "client/seasons/SeasonReward.h"

#include "client/seasons/TeamVsTeamController.h"
#include "shared/data/Storage.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"

namespace tolvex {

namespace {

using enum TVTRewardState;

SeasonReward OfDivision(const SeasonStanding& standing, TVTRewardState state) {
    const auto division = Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(standing.Division());
    // A division without a row in the table gives an empty list of items but keeps the state.
    return {.state = state, .items = division ? division->Rewards : ItemIdCounts()};
}

// nullopt for a team that doesn't play for the title.
std::optional<SeasonReward> OfTournament(const SeasonStanding& standing, TVTRewardState state) {
    if (!standing.IsInHighestDivision()) return std::nullopt;
    const auto place = Storage::GetGrid<TeamVsTeamChampionshipRewardGSI>()->First(
        &TeamVsTeamChampionshipRewardGRSI::Position, standing.Position());
    // A place without a row earns nothing in the tournament, so the caller falls back to the
    // division's reward.
    if (!place) return std::nullopt;
    return SeasonReward{.state = state, .items = place->Rewards, .isOfTournament = true};
}

}

SeasonReward SeasonReward::Of(const SeasonStanding& standing) {
    using enum TeamVsTeamPhase;
    const auto phase = SeasonClock::GetCurrentPhase();
    if (!TeamVsTeamController::IsEligibleForRewardsThisSeason()) return {};
    // Comes before the phase is looked at, so a reward left from an earlier stage stays claimable.
    // In that case the standing plays no part.
    if (const auto waiting = TeamVsTeamController::GetFirstAvailableStageReward())
        return {.state = Claimable,
                .items = waiting->second,
                .isOfTournament = TeamVsTeamHelper::GetPhase(waiting->first) == Championship,
                .stage = waiting->first};
    // During Registration a team can still join, so not taking part doesn't count against it yet.
    if (SeasonClock::IsBetaTestSeason() || (phase != Registration && !TakesPartInSeason()))
        return {.state = Unqualified};
    switch (phase) {
    case Registration:
    case Approval:
        return {.state = NotReady};
    case Qualification:
        return OfDivision(standing, Unclaimable);
    case Championship:
        // The division's reward counts as claimed here, because one still waiting would have
        // returned above.
        return OfTournament(standing, Unclaimable).value_or(OfDivision(standing, Claimed));
    case None:
        // In the break, teams below the highest division get the default result, whose state is
        // Hidden.
        if (!standing.IsInHighestDivision()) return {};
        return OfTournament(standing, Claimed).value_or(OfDivision(standing, Claimed));
    }
    return {};
}

}
