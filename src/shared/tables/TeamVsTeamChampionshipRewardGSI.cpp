#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"

namespace tolvex {

DESCRIBE(TeamVsTeamChampionshipRewardGRSI) {
    d.Member(0, "Position", &TeamVsTeamChampionshipRewardGRSI::Position)
        .Member(1, "Rewards", &TeamVsTeamChampionshipRewardGRSI::Rewards);
}
GRID(TeamVsTeamChampionshipRewardGSI);

}
