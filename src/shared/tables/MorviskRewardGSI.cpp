#include "shared/tables/MorviskRewardGSI.h"

namespace tolvex {

DESCRIBE(MorviskRewardGRSI) {
    d.Member(0, "MorviskId", &MorviskRewardGRSI::MorviskId).Member(1, "Reward", &MorviskRewardGRSI::Reward);
}
GRID(MorviskRewardGSI);

}
