/*
 * Turns the server's division status of a team into a standing that answers questions about
 * divisions and qualification, and puts places and ranks into words. Score, position and team
 * counts are copied from the response, while the division is looked up in the division grid by the
 * score. A default-constructed standing holds zeros and no team counts, so its count and share are
 * 0.
 */
#include "client/seasons/SeasonStanding.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "client/seasons/TeamVsTeamController.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "texts/Popups.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

SeasonStanding::SeasonStanding(const GetTeamVsTeamDivisionStatusResponse& status)
    : score(static_cast<std::int32_t>(status.Score)),
      division(Storage::GetGrid<TeamVsTeamDivisionGSI>()->GetDivisionId(status.Score)),
      position(status.Position),
      totalTeams(status.TotalTeams),
      teams(status.DivisionTeamCounts) {}

bool SeasonStanding::IsInHighestDivision() const {
    return TeamVsTeamController::IsHighestDivision(division);
}

bool SeasonStanding::ReachesTournament() const {
    return IsInHighestDivision() &&
           position <= ConfigHelper::GetInt(ConfigTypes::tvt_max_number_of_qualified_teams_for_championship);
}

std::int32_t SeasonStanding::DivisionOfHeadStart() const {
    // A score of 0 would match a division whose Jumpstart is 0, so it is ruled out first.
    if (score > 0)
        for (const auto& [id, division] : Storage::GetGrid<TeamVsTeamDivisionGSI>()->Values())
            if (division->Jumpstart == score) return id;
    return 0;
}

std::vector<std::int32_t> SeasonStanding::DivisionsFromBelow() {
    const auto grid = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    std::vector<std::int32_t> divisions;
    for (const auto& [id, division] : grid->Values())
        divisions.push_back(id);
    // Stable, so divisions with equal requirements keep the grid's order.
    std::ranges::stable_sort(divisions, {}, [&](std::int32_t id) { return grid->Get(id)->Requirement; });
    return divisions;
}

std::int32_t SeasonStanding::AmountOfTeamsInThisDivision(std::int32_t divisionID) const {
    const std::int32_t* const found = teams.Find(divisionID);
    return found ? *found : 0;
}

double SeasonStanding::PartOfTeamsThatReached(std::int32_t divisionID) const {
    std::int32_t reached = 0;
    // Compares ids, so a higher division must have a higher id. With 50, 30 and 20 teams in
    // divisions 1 to 3 and 100 teams in total, division 2 gives (30 + 20) / 100 = 0.5.
    for (const auto& [id, count] : teams)
        if (id >= divisionID) reached += count;
    // The lower bound of 1 avoids a division by zero when no teams were reported.
    return static_cast<double>(reached) / std::max(totalTeams, 1);
}

std::string TournamentPlaceName(std::int32_t place) {
    using namespace Screens_Popup_TvtTournamentRewards;
    switch (place) {
    case 1:
        return Winner;
    case 2:
        return Finalist;
    case 3:
        return SemiFinalists;
    case 4:
        return QuarterFinalists;
    default:
        // Place 5 gives 1 << 4 = 16 and place 6 gives 32. The clamp keeps the shift within what a
        // 32-bit int can hold.
        return Top(GlobalizationServiceFormatter::NumberToString(1 << std::clamp(place - 1, 0, 30)));
    }
}

std::string PositionName(std::int32_t position, bool hasTournamentBegun) {
    // Each round has its losers and the last one also a winner, so there is one place more than
    // there are rounds: 4 rounds give places 1 to 5.
    const std::int32_t lastPlace = TeamVsTeamHelper::GetStagesInPhase(TeamVsTeamPhase::Championship) + 1;
    if (hasTournamentBegun && position <= lastPlace) return TournamentPlaceName(position);
    return Screens_TeamRecordScreen::Rank(GlobalizationServiceFormatter::NumberToString(position));
}

bool TakesPartInSeason() {
    TeamVsTeamController& controller = TeamVsTeamController::Instance();
    // A match already played counts even if the roster no longer qualifies.
    return controller.LastMatchupID() || controller.UserTeamVsTeamData().IsTeamRegistrationQualified();
}

}
