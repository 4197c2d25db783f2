#include "shared/tables/PromoCodeRewardGSI.h"

namespace tolvex {

DESCRIBE(PromoCodeRewardGRSI) {
    d.Member(0, "CodeId", &PromoCodeRewardGRSI::CodeId)
        .Member(1, "GymTier", &PromoCodeRewardGRSI::GymTier)
        .Member(2, "Reward", &PromoCodeRewardGRSI::Reward);
}
GRID(PromoCodeRewardGSI);

}
