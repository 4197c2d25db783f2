/*
 * Describes a survey reward row with its text id and rewards.
 */
#include "shared/tables/MorviskRewardGSI.h"

namespace tolvex {

DESCRIBE(MorviskRewardGRSI) {
    MEMBER(0, MorviskId);
    MEMBER(1, Reward);
}
GRID(MorviskRewardGSI);

}
