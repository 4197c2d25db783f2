/*
 * Picks the division with the highest Requirement that a score reaches, whatever the order of the
 * rows. With requirements 100, 500 and 900, a score of 500 gets the second row, and a score of 50
 * falls back to the first.
 */
#include "shared/tables/TeamVsTeamDivisionGSI.h"

namespace tolvex {

DESCRIBE(TeamVsTeamDivisionGRSI) {
    MEMBER(0, Requirement);
    MEMBER(1, Rewards);
    MEMBER(2, LocKey);
    MEMBER(3, Jumpstart);
}
GRID(TeamVsTeamDivisionGSI);

RowPointer<TeamVsTeamDivisionGRSI> TeamVsTeamDivisionGSI::GetDivision(double score) const {
    RowPointer<TeamVsTeamDivisionGRSI> reached;
    RowPointer<TeamVsTeamDivisionGRSI> lowest;
    for (const auto& [key, row] : Values()) {
        if (row->Requirement <= score && (!reached || row->Requirement > reached->Requirement)) reached = row;
        if (!lowest || row->Requirement < lowest->Requirement) lowest = row;
    }
    return reached ? reached : lowest;
}

std::int32_t TeamVsTeamDivisionGSI::GetDivisionId(double score) const {
    const auto division = GetDivision(score);
    // The id is the row's key in the grid.
    return division ? static_cast<std::int32_t>(division->InnerKey()) : 0;
}

}
