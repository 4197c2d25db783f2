#include "shared/tables/TeamVsTeamDivisionGSI.h"

namespace tolvex {

DESCRIBE(TeamVsTeamDivisionGRSI) {
    d.Member(0, "Requirement", &TeamVsTeamDivisionGRSI::Requirement)
        .Member(1, "Rewards", &TeamVsTeamDivisionGRSI::Rewards)
        .Member(2, "LocKey", &TeamVsTeamDivisionGRSI::LocKey)
        .Member(3, "Jumpstart", &TeamVsTeamDivisionGRSI::Jumpstart);
}
GRID(TeamVsTeamDivisionGSI);

}
