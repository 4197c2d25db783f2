#include "shared/tables/FightClubRewardsGSI.h"

namespace tolvex {

DESCRIBE(FightClubRewardsGRSI) {
    d.Member(0, "FighterLevel", &FightClubRewardsGRSI::FighterLevel)
        .Member(1, "Position", &FightClubRewardsGRSI::Position)
        .Member(2, "Rewards", &FightClubRewardsGRSI::Rewards);
}
GRID(FightClubRewardsGSI);

}
