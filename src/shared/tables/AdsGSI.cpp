#include "shared/tables/AdsGSI.h"

namespace tolvex {

DESCRIBE(AdGRSI) {
    d.Member(0, "IronSourceId", &AdGRSI::IronSourceId)
        .Member(1, "MaxViewings", &AdGRSI::MaxViewings)
        .Member(2, "Rewards", &AdGRSI::Rewards)
        .Member(3, "PerformCustomReward", &AdGRSI::PerformCustomReward)
        .Member(4, "GymTier", &AdGRSI::GymTier)
        .Member(5, "MaxViewingsPerDay", &AdGRSI::MaxViewingsPerDay);
}
GRID(AdsGSI);

}
