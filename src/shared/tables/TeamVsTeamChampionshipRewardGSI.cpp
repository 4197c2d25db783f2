/*
 * Describes the championship reward rows by position and registers their grid.
 */
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"

namespace tolvex {

DESCRIBE(TeamVsTeamChampionshipRewardGRSI) {
    MEMBER(0, Position);
    MEMBER(1, Rewards);
}
GRID(TeamVsTeamChampionshipRewardGSI);

}
