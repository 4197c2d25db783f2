#include "shared/tables/ArenaEloMilestoneRewardsGSI.h"

namespace tolvex {

DESCRIBE(ArenaEloMilestoneRewardsGRSI) {
    d.Member(0, "Requirement", &ArenaEloMilestoneRewardsGRSI::Requirement)
        .Member(1, "Reward", &ArenaEloMilestoneRewardsGRSI::Reward);
}
GRID(ArenaEloMilestoneRewardsGSI);

}
