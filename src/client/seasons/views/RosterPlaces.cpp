/*
 * Counts one weight class of the team's roster for display: how many applied, how many of them are
 * accepted and how many places there are. The numbers are a snapshot taken by Of, so a later
 * roster change needs a new call.
 */
#include "client/seasons/views/RosterPlaces.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "client/seasons/TeamVsTeamController.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

RosterPlaces RosterPlaces::Of(std::uint8_t weightClass) {
    const auto& season = TeamVsTeamController::Instance();
    const TeamFighters applied = season.UserTeamVsTeamData().GetTVTAppliedFightersWithWeightClass(weightClass);
    // The accepted fighters are a part of the applicants, as both counts come from the same list:
    // one Available and two Accepted fighters give 3 applicants and 2 accepted.
    return {
        .applicants = applied.size(),
        .accepted = static_cast<std::size_t>(std::ranges::count_if(applied, &TeamVsTeamFighterData::IsInPassiveRoster)),
        .places = static_cast<std::size_t>(TeamVsTeamController::MaxSizeOfPassiveRosterPerWeightclass()),
        .hasNews =
            std::ranges::any_of(applied, [&](const auto& fighter) { return season.HaveUnSeenStatusUpdate(*fighter); })};
}

std::string RosterPlaces::Text() const {
    return ScriptLocalization::Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(accepted),
                                                            GlobalizationServiceFormatter::NumberToString(places));
}

}
