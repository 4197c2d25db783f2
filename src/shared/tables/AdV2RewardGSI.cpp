#include "shared/tables/AdV2RewardGSI.h"

namespace tolvex {

DESCRIBE(AdV2RewardGRSI) {
    d.Member(0, "AdType", &AdV2RewardGRSI::AdType)
        .Member(1, "GymTier", &AdV2RewardGRSI::GymTier)
        .Member(2, "Weight", &AdV2RewardGRSI::Weight)
        .Member(3, "Enabled", &AdV2RewardGRSI::Enabled)
        .Member(4, "Rewards", &AdV2RewardGRSI::Rewards)
        .Member(5, "RewardString", &AdV2RewardGRSI::RewardString);
}
GRID(AdV2RewardGSI);

}
